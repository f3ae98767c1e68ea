import { observable, observableRef, runInAction } from 'mobx';
import { LoginEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { getCountryCode } from '#/api/agreement';
import type { ZoneSection } from '#/api/records/agreement';
import { AppConfig } from '#/config/appConfig';
import { FailedPage } from '#/kit/FailedPage';
import { Page } from '#/pages/Page';
import { like } from '#/utils/shape';
import { lastZone } from '../_login/shared';
import { ZoneList } from '../_login/ZoneList';

const soundSections = like<ZoneSection[]>([{ category: '', data: [{ locale: '' }] }]);

/** Chooses a calling code for the page below. */
export default class ZoneSelectPage extends Page {
  static override settings = { disableScroll: true };

  @observableRef accessor sections: ZoneSection[] = [];
  @observable accessor hasFailed = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('home').select_country);
    void this.load();
  }

  private async load() {
    const texts = this.texts('home');
    void UiFeedback.showLoading({ title: texts.common_loading });
    const { code, data } = await getCountryCode();
    const sections = code === 0 ? soundSections(data) : undefined;
    if (sections?.length) UiFeedback.hideLoading();
    else void UiFeedback.showToast({ title: texts.common_error ?? '' });
    runInAction(() => {
      this.sections = sections ?? [];
      this.hasFailed = !sections?.length;
    });
  }

  private choose(code: number) {
    lastZone.code = String(code);
    LoginEvents.events.trigger(AppConfig.eventNames.zoneCode, code);
    Navigator.back();
  }

  render() {
    if (this.hasFailed) return <FailedPage retry={() => void this.load()} />;
    return <ZoneList data={this.sections} onSelect={(code) => this.choose(code)} />;
  }
}
