import { action, observable, observableRef, runInAction } from 'mobx';
import { StatusBar, Text, View } from 'react-native';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { sharedPicture } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import {
  type ApiResponse,
  askAgainIfLost,
  asksForLogin,
  atTill,
  isBusy,
  noAnswer,
} from '#/api/client';
import { postCheckTradeStatus, postTradeConfirm } from '#/api/payment';
import type { PrepaidAccounts } from '#/api/records/wallet';
import { slowAfter } from '#/api/turns';
import { getMemeberQrcode, getUserGiftCardAndWalletInfo } from '#/api/user';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { WalletResetPasswordPop } from '#/components/wallet/WalletResetPasswordPop';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { CustomNavBar } from '#/kit/CustomNavBar';
import { Icon } from '#/kit/Icon';
import { isDown } from '#/kit/reason';
import { type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { PayPasswordPop } from './_member_code/PayPasswordPop';
import { MemberCodePayType, payRowOf } from './_member_code/payRow';

const second = 1000;
const renewedEvery = 30 * second;
const askedEvery = 2 * second;
const codeLifetime = 300 * second;
/** How long an expired code stays while the server doesn't tell whether somebody has paid with it. */
const longestDoubt = 30 * second;

/** Header pictures of the paid membership, from level 1 on. Other members have a plain header. */
const levelPictures = ['baiyin', 'huangjin', 'bojin', 'zuanshi', 'heijin', 'henzuan'];

/**
 * The code that the customer shows at a shop's till. It identifies them and, if they choose so,
 * pays.
 */
export default class MemberCodePage extends Page {
  static override settings = {
    navigationStyle: 'custom' as const,
    disableScroll: true,
    backgroundColor: colors.ground,
  };

  @observable accessor image = '';
  @observable accessor isPayMode = false;
  @observableRef accessor accounts: PrepaidAccounts | undefined;
  /** Amount to pay, shown with the password. */
  @observable accessor price = 0;
  @observable accessor isPasswordWanted = false;
  /** Advises the customer to set a payment password, without which the wallet can't pay. */
  @observable accessor isResetAdvised = false;
  @observable accessor isShown = false;
  @observableRef accessor answer: ApiResponse | undefined;

  private code = '';
  /** Time in milliseconds from which another code is needed. */
  private endsAt = 0;
  /** The customer confirms only the first new pay code. Later ones are fetched automatically. */
  private hasAsked = false;
  /** The pay code that has expired, and that the customer has kept or that couldn't be replaced yet. */
  private expiredCode = '';
  private isConfirming = false;
  private stop = () => {};

  override componentDidMount() {
    this.onCustomerChange(() => {
      this.setPayMode(false);
      this.accounts = undefined;
      if (this.isShown) this.load();
    });
  }

  @action override componentDidShow() {
    this.isShown = true;
    this.load();
  }

  @action override componentDidHide() {
    this.isShown = false;
    this.stop();
  }

  private load = () => {
    void this.checkBalance();
    this.begin();
  };

  /** Renews the member code regularly, or checks whether the pay code was used. */
  private begin() {
    this.stop();
    const goOn = this.isPayMode ? this.follow : this.fetchCode;
    this.stop = this.every(this.isPayMode ? askedEvery : renewedEvery, goOn);
    // A returning customer may be in the middle of a payment, which needs the same pay code. If that has expired
    // meanwhile, it still stays until the server tells of the payment.
    if (this.isPayMode && this.code) {
      this.endsAt = this.code === this.expiredCode ? Date.now() : Math.max(this.endsAt, Date.now());
      return;
    }
    // Nobody should show yesterday's code at the till while the new one is on its way.
    if (Date.now() >= this.endsAt) this.forgetCode();
    void this.fetchCode();
  }

  @action private forgetCode() {
    this.code = '';
    this.image = '';
    this.closePassword();
  }

  @action private setPayMode(isPayMode: boolean) {
    this.isPayMode = isPayMode;
    this.isResetAdvised = isPayMode && Number(this.accounts?.cashStorage?.balance) > 0;
    this.hasAsked = false;
    this.forgetCode();
  }

  @action private closePassword = () => {
    this.price = 0;
    this.isPasswordWanted = false;
  };

  private closeResetPop = action(() => {
    this.isResetAdvised = false;
  });

  private async checkBalance() {
    const isAwaited = this.awaits('balance');
    const ask = () => getUserGiftCardAndWalletInfo(atTill);
    const { code, data } = await askAgainIfLost(ask, slowAfter);
    if (!isAwaited()) return;
    if (code === 0 && data) {
      runInAction(() => {
        this.accounts = data;
      });
    } else if (this.isInView && !asksForLogin(code)) {
      const title = this.texts('member_code').member_code_load_balance_error_toast ?? '';
      // A till may be scanning the code in the middle of the page.
      void UiFeedback.showToast({ title, isHigh: true });
    }
  }

  private fetchCode = async () => {
    const isAwaited = this.awaits('code');
    const texts = this.texts('member_code');
    const request = getMemeberQrcode({ type: 'json', is_pay: this.isPayMode ? 1 : 0 });
    // A code that replaces another one is fetched in the background.
    const answer = this.image ? await request : await waiting(texts.common_loading, request);
    if (!isAwaited()) return true;
    const next = answer.code === 0 ? answer.data : undefined;
    runInAction(() => {
      // A visible code may still work, so a failure doesn't cover it.
      if (!this.image || next || asksForLogin(answer.code)) this.answer = answer;
      if (!next) return;
      this.closePassword();
      this.code = next.code;
      this.image = next.img;
      this.endsAt = Date.now() + codeLifetime;
    });
    if (!next && this.isInView && !asksForLogin(answer.code))
      void UiFeedback.showToast({
        title: texts.member_code_fail_toast ?? '',
        icon: 'error',
        isHigh: true,
      });
    return answer.code === 0;
  };

  private switchPayMode = async () => {
    const texts = this.texts('member_code');
    // The balance may still be on its way, or lost.
    if (!this.accounts) await waiting(texts.common_loading, this.checkBalance());
    if (!this.accounts || !this.isInView) return;
    const { type, isCanPay } = payRowOf(this.accounts, texts);
    if (type === MemberCodePayType.NOTHING) return tell(texts.member_code_notopen_gift_card);
    if (!isCanPay) return tell(texts.member_code_not_qr_pay);
    this.setPayMode(!this.isPayMode);
    this.load();
  };

  private follow = async () => {
    const askedAt = Date.now();
    const status = await this.poll();
    // The server tells only of payments with the latest code. So it is asked once more after that has expired.
    const isDue = isBusy(status)
      ? Date.now() >= this.endsAt + longestDoubt
      : askedAt >= this.endsAt;
    if (isDue && !this.isPasswordWanted) void this.replacePayCode();
    // A busy server is asked less often, but not while an expired code waits for its answer.
    return !isBusy(status) || status === noAnswer || Date.now() >= this.endsAt;
  };

  private async replacePayCode() {
    const { code } = this;
    if (!code || !this.isInView) return;
    const texts = this.texts('member_code');
    const decision = this.hasAsked || this.askForNewCode(texts);
    this.hasAsked = true;
    this.endsAt = Number.POSITIVE_INFINITY;
    const isWanted = await decision;
    if (code !== this.code) return;
    if (this.isPasswordWanted || !this.isInView) {
      // The question comes back if this payment fails, or with the page.
      this.hasAsked = false;
      this.endsAt = 0;
      return;
    }
    this.expiredCode = code;
    // A till may already have scanned the old code, so the checks continue.
    if (!isWanted) return;
    // A request that is lost or refused is repeated after this time.
    this.endsAt = Date.now() + renewedEvery;
    await this.fetchCode();
  }

  private askForNewCode = (texts: ReturnType<typeof this.texts<'member_code'>>) =>
    askModal({
      title: texts.common_tips,
      content: texts.member_code_expired,
      // The question closes if a till charges the code after all.
      isValid: () => !this.isPasswordWanted,
    });

  /** Looks whether a till has charged the pay code. Returns the status code of the response. */
  private async poll() {
    const { code: payAuthCode } = this;
    if (!payAuthCode) return 0;
    const ask = () => postCheckTradeStatus({ payAuthCode });
    const answer = await askAgainIfLost(ask, slowAfter);
    const { code, data } = answer;
    // Without a login, nobody would hear of a payment. Whoever declines isn't asked again at once.
    if (asksForLogin(code) && !asksForLogin(this.answer?.code)) this.askForLogin(answer);
    // Until a till has scanned the code, there is no trade to tell of.
    if (code !== 0 || payAuthCode !== this.code || !this.isInView) return code;
    const isPaid = data?.zolveaStatus === 'SUCCESS';
    if (this.isConfirming) {
      // The response to the confirmation may be lost.
      if (isPaid) this.finish(this.price, Navigator.redirect);
      return code;
    }
    const amount = Number(data?.amount ?? 0);
    if (isPaid) this.finish(amount);
    if (data?.zolveaStatus === 'PROCESSING')
      runInAction(() => {
        this.price = amount;
        this.isPasswordWanted = true;
      });
    return code;
  }

  @action private finish(price: number, open = Navigator.to) {
    this.stop();
    this.forgetCode();
    this.accounts = undefined;
    void this.checkBalance();
    open(url(routes.paySuccess, { price }));
  }

  private pay = async (password: string) => {
    const { code: payAuthCode, price, user } = this;
    const { common_paying, common_network_error } = this.texts('member_code');
    const { id: userId } = await waiting(common_paying, user.identify());
    if (payAuthCode !== this.code || !this.isInView) return undefined;
    if (user.loginStatus && !userId) return common_network_error;
    this.isConfirming = true;
    const answer = await waiting(
      common_paying,
      postTradeConfirm({
        password,
        payAuthCode,
        paymentChannel: 'ZOLVEA_OFFLINE',
        userId,
        tradeNo: '',
      }),
    );
    this.isConfirming = false;
    if (payAuthCode !== this.code || !this.isInView) return undefined;
    if (asksForLogin(answer.code)) return this.askForLogin(answer);
    if (answer.code !== 0) return this.explain(answer);
    this.finish(price, Navigator.redirect);
    return undefined;
  };

  /**
   * The till still waits for the payment, so the page asks for the password again after the login.
   */
  @action private askForLogin(answer: ApiResponse) {
    this.closePassword();
    this.answer = answer;
    return undefined;
  }

  private async explain({ code, msg }: ApiResponse) {
    // The payment may have worked although its response was lost.
    await this.poll();
    if (!this.isPasswordWanted || !this.isInView) return undefined;
    // The outcome is unknown, so the message must not say that the payment failed.
    if (isBusy(code)) return msg;
    const texts = this.texts('member_code');
    void UiFeedback.showModal({
      title: texts.common_pay_fail,
      content: together(texts.member_code_fail_reason, msg),
      showCancel: false,
      confirmText: texts.common_confirm,
    });
    return undefined;
  }

  private renderHeader() {
    const level = levelPictures[this.user.userInfo.star_level - 1];
    return (
      <View style={styles.header}>
        {level && (
          <Icon
            src={`/img/my/member_code/me_payment_img_${level}.png`}
            style={styles.headerImage}
          />
        )}
      </View>
    );
  }

  private renderPayRow() {
    const row = payRowOf(this.accounts, this.texts('member_code'));
    return (
      <View style={styles.payCard}>
        <Tappable
          role="switch"
          aria-checked={this.isPayMode}
          aria-disabled={!!this.accounts && !row.isCanPay}
          style={styles.payRow}
          onPress={this.switchPayMode}
        >
          <Icon
            src={`/img/common/${this.isPayMode ? 'round_black_ok' : 'gouxuankuang'}.png`}
            style={styles.tick}
          />
          <Text style={styles.payTitle}>
            {row.payTitle} <Text style={styles.balance}>{row.balanceLabel}</Text>
          </Text>
        </Tappable>
        {!!row.giftCardTipText && <Text style={styles.cardNote}>{row.giftCardTipText}</Text>}
      </View>
    );
  }

  private renderCode() {
    const texts = this.texts('member_code');
    return (
      <View style={styles.codeCard}>
        <Text role="heading" style={styles.codeTitle}>
          {this.isPayMode ? texts.member_code_points_pay : texts.member_code_points}
        </Text>
        {this.image ? (
          <PlainImage isUrgent uri={this.image} style={styles.code} />
        ) : (
          <View style={styles.code}>
            <Icon src={sharedPicture('falseQrcode')} style={styles.noCode} />
            <Button
              size="medium"
              text={texts.common_reload}
              aria-label={texts.common_reload}
              onPress={this.fetchCode}
            />
          </View>
        )}
        <Text style={styles.note}>{texts.member_code_refresh_every30_seconds}</Text>
      </View>
    );
  }

  render() {
    const { user } = this;
    return (
      <>
        {/* Stays in view without a connection, too. */}
        <CustomNavBar isPosition />
        <LoginWrapper resMainData={this.answer} onReLoad={this.load}>
          {this.isShown && !isDown(this.answer) && <StatusBar barStyle="light-content" />}
          <PageScroll contentContainerStyle={styles.page}>
            {this.renderHeader()}
            <View style={styles.avatarPlace}>
              <Icon src={user.avatar || '/img/my/me_img_head_login.png'} style={styles.avatar} />
            </View>
            <Text style={styles.name}>{user.userInfo.name}</Text>
            {this.renderPayRow()}
            {this.renderCode()}
          </PageScroll>
          {this.isPasswordWanted && (
            <PayPasswordPop price={this.price} pay={this.pay} closePassword={this.closePassword} />
          )}
          <WalletResetPasswordPop
            resetPopProps={this.isResetAdvised}
            closeCallBack={this.closeResetPop}
          />
        </LoginWrapper>
      </>
    );
  }
}

const styles = createStyles({
  page: { paddingBottom: 40 },
  header: { height: 162, backgroundColor: '#3A3634' },
  headerImage: { width: '100%', height: '100%' },
  avatarPlace: { marginTop: -36, alignItems: 'center' },
  avatar: {
    width: 72,
    height: 72,
    borderRadius: 36,
    borderWidth: 3,
    borderColor: '#fff',
    backgroundColor: '#fff',
  },
  name: {
    ...type.heading,
    marginTop: 8,
    marginHorizontal: 24,
    textAlign: 'center',
  },
  codeCard: {
    marginTop: 16,
    marginHorizontal: 16,
    padding: 20,
    alignItems: 'center',
    gap: 16,
    borderRadius: 16,
    backgroundColor: '#fff',
  },
  codeTitle: { ...type.item, textAlign: 'center' },
  code: { width: 156, height: 156, alignItems: 'center', justifyContent: 'center' },
  noCode: { position: 'absolute', width: 156, height: 156 },
  payCard: {
    marginTop: 12,
    marginHorizontal: 16,
    padding: 16,
    gap: 8,
    borderRadius: 16,
    backgroundColor: '#fff',
  },
  payRow: { minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 10 },
  tick: { width: 20, height: 20 },
  payTitle: { ...type.label, flex: 1 },
  balance: type.note,
  cardNote: { ...type.note, marginLeft: 30 },
  note: { ...type.note, textAlign: 'center' },
});
