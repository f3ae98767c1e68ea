import { action, observable } from 'mobx';
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView } from 'react-native';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin } from '#/api/client';
import { askWallet, refusalOf, WalletFuncode } from '#/api/wallet';
import { logInAndGoOn } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Page } from '#/pages/Page';
import { Introduction } from './_index/Introduction';
import { OpenFooter } from './_index/OpenFooter';

const raisedFrom = 200;
const loweredUpTo = 50;

/** Introduces the wallet, and opens it for the customer. */
export default class WalletActivityPage extends Page {
  static override settings = { disableScroll: true };

  @observable accessor isCheck = false;
  @observable accessor showBottonButton = false;
  /** Whether the page is too short to be scrolled to `raisedFrom`. */
  @observable private accessor isShort = false;
  private lock = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('wallet').wallet_zolvea_wallet_open);
  }

  @action override onPageScroll({ scrollTop }: { scrollTop: number }) {
    if (scrollTop >= raisedFrom) this.showBottonButton = true;
    if (scrollTop <= loweredUpTo) this.showBottonButton = false;
  }

  private heights = { window: 0, content: 0 };

  @action private measure(known: Partial<typeof this.heights>) {
    const { window, content } = Object.assign(this.heights, known);
    this.isShort = window > 0 && content > 0 && content - window < raisedFrom;
  }

  private handleChangeCheck = action(() => {
    this.isCheck = !this.isCheck;
  });

  private handleOpenAction = () => {
    if (!this.isCheck) return;
    void this.user.checkLoginPipeline({
      triggerPath: routes.walletActivity,
      isCheckApi: false,
      loginCallBack: () => void this.open(),
    });
  };

  private async open() {
    if (this.lock) return;
    this.lock = true;
    try {
      await this.askAndOpen();
    } catch (error) {
      tell(this.texts('wallet').wallet_connect_net_error);
      void ErrorMonitor.pointScriptError({ error, page: routes.walletActivity });
    } finally {
      this.lock = false;
    }
  }

  private async askAndOpen() {
    const texts = this.texts('wallet');
    const isWanted = await askModal({
      title: texts.common_hint,
      content: texts.wallet_no_pwd_tip,
      confirmColor: colors.gold,
    });
    if (isWanted) await this.openAccount();
  }

  private async openAccount(): Promise<void> {
    const texts = this.texts('wallet');
    const { id, phone } = await waiting(texts.common_loading, this.user.identify());
    if (!this.isInView) return;
    if (this.user.loginStatus && !id) return tell(texts.common_network_error);
    const body = { phoneNo: phone, userId: String(id) };
    const answer = await waiting(texts.common_loading, askWallet(WalletFuncode.openAccount, body));
    if (!this.isInView) return;
    if (asksForLogin(answer.code)) return logInAndGoOn(this.user, () => this.openAccount());
    if (answer.code === 0) Navigator.redirect(routes.setPwd);
    else tell(refusalOf(answer));
  }

  private scroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    this.onPageScroll({ scrollTop: nativeEvent.contentOffset.y });

  render() {
    return (
      <LoginWrapper>
        <ScrollView
          style={styles.page}
          scrollEventThrottle={16}
          onScroll={this.scroll}
          onLayout={({ nativeEvent }) => this.measure({ window: nativeEvent.layout.height })}
          onContentSizeChange={(_, content) => this.measure({ content })}
        >
          <Introduction />
        </ScrollView>
        <OpenFooter
          isRaised={this.showBottonButton || this.isShort}
          isCheck={this.isCheck}
          onCheck={this.handleChangeCheck}
          onOpen={this.handleOpenAction}
        />
      </LoginWrapper>
    );
  }
}

const styles = createStyles({ page: { flex: 1, backgroundColor: '#fff' } });
