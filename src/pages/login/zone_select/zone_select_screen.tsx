import { observableRef, runInAction } from 'mobx';
import { LoginEvents } from '../../../adapter/appEvents';
import { Navigator } from '../../../adapter/navigate';
import { UiFeedback } from '../../../adapter/uiFeedback';
import { getCountryCode } from '../../../api/agreement';
import type { ZoneSection } from '../../../api/records/agreement';
import { AppConfig } from '../../../config/appConfig';
import { Page } from '../../Page';
import { lastZone } from '../_login/shared';
import { ZoneList } from '../_login/ZoneList';

/** Chooses a calling code for the page below. */
export default class ZoneSelectPage extends Page {
  static override settings = { disableScroll: true };

  @observableRef accessor sections: ZoneSection[] = [];

  override componentDidMount() {
    this.setTitle(() => this.texts('home').select_country);
    void this.load();
  }

  private async load() {
    const texts = this.texts('home');
    void UiFeedback.showLoading({ title: texts.common_loading });
    const { code, data = [] } = await getCountryCode();
    if (code !== 0) return UiFeedback.showToast({ title: texts.common_error ?? '' });
    UiFeedback.hideLoading();
    runInAction(() => {
      this.sections = data;
    });
  }

  private choose(code: number) {
    lastZone.code = String(code);
    LoginEvents.events.trigger(AppConfig.eventNames.zoneCode, code);
    Navigator.back();
  }

  render() {
    return <ZoneList data={this.sections} onSelect={(code) => this.choose(code)} />;
  }
}
