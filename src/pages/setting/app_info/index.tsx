import { observableRef, runInAction } from 'mobx';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { MenuRow } from '#/components/MenuRow';
import { colors } from '#/config/colors';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { settingTexts } from '#/texts/setting';
import { type Facts, readFacts } from '../_index/facts';

const rows: [label: keyof typeof settingTexts, fact: keyof Facts][] = [
  ['infoAppName', 'appName'],
  ['infoSystem', 'systemName'],
  ['infoShellVersion', 'shellVersion'],
  ['infoTextsVersion', 'textsVersion'],
  ['infoAppVersion', 'appVersion'],
  ['infoMiniProgramVersion', 'miniProgramVersion'],
  ['infoApiLevel', 'apiLevel'],
  ['infoDeviceName', 'deviceName'],
  ['infoMaker', 'product'],
  ['infoBrand', 'brand'],
  ['infoBuildNumber', 'buildNumber'],
  ['infoBundleId', 'bundleId'],
  ['infoModel', 'model'],
  ['infoDeviceId', 'deviceId'],
  ['infoLocationEnabled', 'isLocationEnabled'],
  ['infoTimeZone', 'timeZone'],
  ['infoSimCountry', 'simCountry'],
];

export default class AppInfoPage extends Page {
  static override settings = { backgroundColor: colors.ground };

  @observableRef accessor facts: Facts | undefined;

  override componentDidMount() {
    this.setTitle(() => settingTexts.infoTitle);
    void this.readFacts();
  }

  private async readFacts() {
    const facts = await readFacts();
    runInAction(() => {
      this.facts = facts;
    });
  }

  render() {
    return (
      <LoginWrapper>
        {rows.map(([label, fact]) => (
          <MenuRow
            key={label}
            content={LangStore.template(settingTexts[label], { value: this.facts?.[fact] ?? '' })}
          />
        ))}
      </LoginWrapper>
    );
  }
}
