import { action, observable, observableRef, runInAction } from 'mobx';
import { Pressable } from 'react-native';
import { LocationAdapter } from '#/adapter/location';
import { LogReporter } from '#/adapter/logReporter';
import { NativeTools } from '#/adapter/nativeTools';
import { getAppVersion } from '#/adapter/nativeUtil';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { MenuRow } from '#/components/MenuRow';
import { colors } from '#/config/colors';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { packKey } from '#/lang/langPack';
import { together } from '#/lang/phrases';
import { removeStorage } from '#/platform/storageUtil';
import { walletTexts } from '#/texts/wallet';
import { Page } from '../Page';
import { Diagnostics } from './_index/Diagnostics';
import { type Facts, readFacts } from './_index/facts';

const packs = ['zh-CN', 'zh-HK', 'ja-JP', 'en-US'].map(packKey);

const megabyte = 1024 * 1024;
/**
 * Support opens the diagnostics by a series of taps. This is the longest time between two, in
 * milliseconds.
 */
const tapWithin = 1000;
const quickTapsWanted = 9;

const report = (error: unknown) => void LogReporter.script(error, 'pages/setting/index');

export default class SettingPage extends Page {
  static override settings = { disableScroll: true };

  @observable accessor isMainland = false;
  /** In megabytes; empty until measured. */
  @observable accessor cacheSize = '';
  @observableRef accessor diagnostics: Facts | undefined;

  private lastTap = 0;
  private quickTaps = 0;

  override componentDidMount() {
    this.setTitle(() => this.texts('my').setting);
    this.findRegion().catch(report);
    this.measureCache().catch(report);
  }

  private async findRegion() {
    const region = await LocationAdapter.getRegion();
    runInAction(() => {
      this.isMainland = region === 'CN';
    });
  }

  private async measureCache() {
    const { size } = await NativeTools.getImageCacheWithCallback();
    runInAction(() => {
      this.cacheSize = (size / megabyte).toFixed(1);
    });
  }

  private askToClearCache() {
    const texts = this.texts('setting');
    UiFeedback.showModal({
      title: texts.clear_cache,
      content: texts.sure_clear_cache,
      confirmText: texts.common_ensure,
      cancelText: texts.common_cancel,
      cancelColor: colors.red,
      onConfirmPress: () => void this.clearCache().catch(report),
    });
  }

  private async clearCache() {
    for (const pack of packs) void removeStorage(pack);
    const isCleared = await NativeTools.clearImageCacheWithCallback();
    if (isCleared) void UiFeedback.showToast({ title: this.texts('my').common_success ?? '' });
  }

  private countTap() {
    const now = Date.now();
    const isQuick = now - this.lastTap < tapWithin;
    this.lastTap = now;
    this.quickTaps = isQuick ? this.quickTaps + 1 : 0;
    if (this.quickTaps < quickTapsWanted) return;
    this.quickTaps = 0;
    this.diagnose().catch(report);
  }

  private async diagnose() {
    const facts = await readFacts();
    runInAction(() => {
      this.diagnostics = facts;
    });
  }

  @action private closeDiagnostics() {
    this.diagnostics = undefined;
  }

  private logOut() {
    this.user.logOut();
    void removeStorage(localStorageKeys.agreePortocol);
    Navigator.back();
  }

  /** Rows for pages that otherwise only links lead to. */
  private walletRows() {
    const texts = this.texts('wallet');
    return (
      <>
        <MenuRow content={walletTexts.title} href={routes.wallet} />
        <MenuRow content={texts.wallet_zolvea_wallet_open} href={routes.walletActivity} />
        <MenuRow content={texts.wallet_change_trans_pwd} href={routes.modifyPwd} />
      </>
    );
  }

  render() {
    const my = this.texts('my');
    const texts = this.texts('setting');
    const { about_vy_version } = this.texts('about_vy');
    return (
      <LoginWrapper>
        {!this.isMainland && <MenuRow content={texts.language} href={routes.languageSelect} />}
        <MenuRow content={my.member_menu_info} href={routes.personProfile} />
        <MenuRow
          content={my.aboutVy}
          tipContent={together(about_vy_version, `(${getAppVersion()})`)}
          href={routes.about}
        />
        <MenuRow
          content={texts.cache}
          tipContent={`${this.cacheSize}M`}
          onClick={() => this.askToClearCache()}
        />
        {__DEV__ && this.walletRows()}
        <Pressable
          testID="diagnostics"
          accessible={false}
          tabIndex={-1}
          style={styles.rest}
          onPress={() => this.countTap()}
        />
        <Foot>
          <Button kind="second" text={texts.login_logout} onPress={() => this.logOut()} />
        </Foot>
        {this.diagnostics && (
          <Diagnostics facts={this.diagnostics} close={() => this.closeDiagnostics()} />
        )}
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  rest: { flex: 1 },
});
