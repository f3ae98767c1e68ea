import { action, observable, observableRef, runInAction } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { type ApiResponse, asksForLogin } from '#/api/client';
import type { RechargeCard, WalletAccount } from '#/api/records/wallet';
import { getUserGiftCardAndWalletInfo } from '#/api/user';
import { request, WalletFuncode } from '#/api/wallet';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { MenuRow } from '#/components/MenuRow';
import { handleResetPwd } from '#/components/wallet/handleResetPwd';
import { WalletResetPasswordPop } from '#/components/wallet/WalletResetPasswordPop';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { GradientView } from '#/platform/GradientView';
import { Tappable } from '#/platform/Tappable';
import { moneyOfFen } from '#/utils/money';
import { like, listIn } from '#/utils/shape';
import { Page } from '../Page';
import { CardPictures } from './_index/CardPictures';

const ownPicture = () => getSrc('/img/common/img_wallet_icon.png', -1);
const soundCard = like<Pick<RechargeCard, 'imgUrl'>>({ imgUrl: '' });
/** Of an account with prepaid money. */
const usable = 0;

const isKnown = (account?: WalletAccount) =>
  account?.accStatus === 'AS01' || account?.accStatus === 'AS02';

/** The customer's money with the chain, and what they can do with it. */
export default class WalletHomePage extends Page {
  static override settings = { disableScroll: true };

  @observableRef accessor account: WalletAccount | undefined;
  @observableRef accessor imgUrls: readonly string[] = [ownPicture()];
  @observable accessor loading = false;
  @observable accessor resetWarningPop = false;
  @observable accessor hasReSetPopStatus = false;
  @observableRef private accessor obstacle: ApiResponse | undefined;

  get isDisabled() {
    return this.account?.accStatus === 'AS02';
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('wallet').wallet_title);
    this.onCustomerChange(
      action(() => {
        this.account = undefined;
        this.imgUrls = [ownPicture()];
        void this.load();
      }),
    );
  }

  override componentDidShow() {
    void this.load();
  }

  /** What is known stays in view while it is asked for anew. */
  private load = async () => {
    const isAwaited = this.awaits('wallet');
    runInAction(() => {
      this.loading = true;
    });
    const { id: userId, phone } = this.user.userInfo;
    const question = Promise.all([
      request({
        funcode: WalletFuncode.detail,
        contentData: { phoneNo: String(phone ?? ''), userId },
      }),
      request({ funcode: WalletFuncode.rechargedCardList, contentData: { userId } }),
    ]);
    const texts = this.texts('wallet');
    const answers = this.account ? question : waiting(texts.common_loading, question);
    const [{ contentData: detail }, { contentData: cards }] = await answers;
    if (!isAwaited()) return;
    const bought = listIn(cards.list, soundCard);
    const isLoginWanted = asksForLogin(detail.code);
    const hasCome = detail.code === 0 && isKnown(detail.data);
    runInAction(() => {
      this.loading = false;
      this.obstacle = isLoginWanted ? detail : undefined;
      if (hasCome) this.account = detail.data;
      if (bought) this.imgUrls = [...bought.map(({ imgUrl }) => imgUrl).reverse(), ownPicture()];
    });
    if (!hasCome && !isLoginWanted && this.isInView) tell(texts.wallet_load_error);
  };

  private handleGoRecharge = () => {
    if (this.isDisabled) return;
    if (this.hasReSetPopStatus) Navigator.to(routes.cardRecharge);
    else this.showPop(true);
  };

  private handleGoToMemberCode = async () => {
    const question = getUserGiftCardAndWalletInfo();
    const { code, data } = await waiting(this.texts('wallet').common_loading, question);
    if (!this.isInView) return;
    const accounts = [data?.cashStorage, data?.giftCard];
    const canPay = code === 0 && accounts.some((one) => one?.accountState === usable);
    const asPayCode = { type: 'walletPay', wallState: '1' };
    Navigator.to(url(routes.memberQrCode, canPay ? asPayCode : {}));
  };

  @action private showPop(isShown: boolean) {
    this.resetWarningPop = isShown;
  }

  private controlProductPop = () => this.showPop(false);

  private getWalletReSetStatus = action((hasPayPassword: boolean) => {
    this.hasReSetPopStatus = hasPayPassword;
  });

  private get balance() {
    const { account } = this;
    if (account) return moneyOfFen(account.balance || 0);
    return this.loading ? '' : '…';
  }

  render() {
    const texts = this.texts('wallet');
    const { isDisabled, account } = this;
    return (
      <LoginWrapper resMainData={this.obstacle} onReLoad={this.load}>
        <WalletResetPasswordPop
          resetPopProps={this.resetWarningPop}
          closeCallBack={this.controlProductPop}
          onGetWalletReSetStatus={this.getWalletReSetStatus}
        />
        <ScrollView style={styles.page}>
          <GradientView startColor="#EBD3B4" endColor="#FFFFFF" style={styles.band} />
          {isDisabled && (
            <Text role="alert" style={styles.lock}>
              {texts.wallet_lock_tip_text}
            </Text>
          )}
          <CardPictures pictures={this.imgUrls} />
          <View style={styles.money}>
            <Text style={styles.label}>{texts.wallet_able_balance}</Text>
            <Text style={styles.balance}>{this.balance}</Text>
            {!account && !this.loading && (
              <Tappable role="link" hitSlop={12} onPress={this.load}>
                <Text style={styles.reload}>{texts.common_reload}</Text>
              </Tappable>
            )}
            <Tappable
              aria-disabled={isDisabled}
              style={[styles.recharge, isDisabled && styles.disabled]}
              onPress={this.handleGoRecharge}
            >
              <Text style={styles.rechargeText}>{texts.wallet_immediately_recharge}</Text>
            </Tappable>
          </View>
          <MenuRow
            content={texts.wallet_sweep_code_payment}
            tipContent={texts.wallet_can_direct_payment}
            onClick={this.handleGoToMemberCode}
          />
          <MenuRow content={texts.wallet_consume_record} href={routes.expensesRecord} />
          <MenuRow content={texts.wallet_reset_trans_pwd} onClick={handleResetPwd} />
          <MenuRow
            content={texts.wallet_common_question}
            href={routes.questionWallet}
            hasBottom={false}
          />
        </ScrollView>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  band: { position: 'absolute', top: 0, left: 0, right: 0, height: 200 },
  lock: {
    minHeight: 35,
    paddingVertical: 8,
    paddingHorizontal: 16,
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'center',
    color: '#9A6A33',
    backgroundColor: '#FAEAD9',
  },
  money: { alignItems: 'center', paddingTop: 8, paddingBottom: 28 },
  label: { fontSize: 14, lineHeight: 20, color: colors.quiet },
  balance: {
    marginTop: 4,
    fontSize: 40,
    lineHeight: 52,
    fontWeight: '700',
    fontVariant: ['tabular-nums'],
    color: colors.ink,
  },
  reload: { fontSize: 14, lineHeight: 20, color: colors.link },
  recharge: {
    width: 220,
    height: 46,
    marginTop: 16,
    borderRadius: 23,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.ink,
  },
  disabled: { opacity: 0.5 },
  rechargeText: { fontSize: 16, fontWeight: '600', color: '#fff' },
});
