import { observableRef, runInAction } from 'mobx';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { MenuRow } from '#/components/MenuRow';
import { colors } from '#/config/colors';
import { LangStore } from '#/lang/langStore';
import type { TextKey } from '#/lang/texts';
import { Page } from '#/pages/Page';
import { type Facts, readFacts } from '../_index/facts';

const rows: [label: TextKey<'setting'>, fact: keyof Facts][] = [
  ['info_app_name', 'appName'],
  ['info_system', 'systemName'],
  ['info_shell_version', 'shellVersion'],
  ['info_texts_version', 'textsVersion'],
  ['info_app_version', 'appVersion'],
  ['info_mini_program_version', 'miniProgramVersion'],
  ['info_api_level', 'apiLevel'],
  ['info_device_name', 'deviceName'],
  ['info_maker', 'product'],
  ['info_brand', 'brand'],
  ['info_build_number', 'buildNumber'],
  ['info_bundle_id', 'bundleId'],
  ['info_model', 'model'],
  ['info_device_id', 'deviceId'],
  ['info_location_enabled', 'isLocationEnabled'],
  ['info_time_zone', 'timeZone'],
  ['info_sim_country', 'simCountry'],
];

export default class AppInfoPage extends Page {
  static override settings = { backgroundColor: colors.ground };

  @observableRef accessor facts: Facts | undefined;

  override componentDidMount() {
    this.setTitle(() => this.texts('setting').info_title);
    void this.readFacts();
  }

  private async readFacts() {
    const facts = await readFacts();
    runInAction(() => {
      this.facts = facts;
    });
  }

  render() {
    const texts = this.texts('setting');
    return (
      <LoginWrapper>
        {rows.map(([label, fact]) => (
          <MenuRow
            key={label}
            content={LangStore.template(texts[label], { value: this.facts?.[fact] ?? '' })}
          />
        ))}
      </LoginWrapper>
    );
  }
}
