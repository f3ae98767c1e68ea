import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { getSrc } from '#/adapter/imageUtil';
import { moneyOfFen } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin, atTill } from '#/api/client';
import { getUserGiftCardAndWalletInfo } from '#/api/user';
import { askWallet, WalletFuncode } from '#/api/wallet';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { MenuRow } from '#/components/MenuRow';
import { handleResetPwd } from '#/components/wallet/handleResetPwd';
import { WalletResetPasswordPop } from '#/components/wallet/WalletResetPasswordPop';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import { AskAgain } from '#/kit/AskAgain';
import { Button } from '#/kit/Button';
import { textStyles, type } from '#/kit/type';
import { GradientView } from '#/platform/GradientView';
import { walletTexts } from '#/texts/wallet';
import { Page } from '../Page';
import { CardPictures } from './_index/CardPictures';

const locked = 'AS02';
/** Known states of a wallet: usable and locked. */
const states = ['AS01', locked];
/** State of a wallet or gift card account that can be used for payments. */
const usable = 0;

export default class WalletHomePage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  readonly account = this.answerTo(async () => {
    const { id: userId, phone: phoneNo } = await this.user.identify();
    return askWallet(WalletFuncode.detail, { phoneNo, userId });
  });
  /** Top-up cards that the customer has bought. */
  private readonly cards = this.answerTo(async () => {
    const { id: userId } = await this.user.identify();
    return askWallet(WalletFuncode.rechargedCardList, { userId });
  });
  @observable accessor resetWarningPop = false;
  @observable accessor hasReSetPopStatus = false;

  override componentDidMount() {
    this.setTitle(() => walletTexts.title);
  }

  override componentDidShow() {
    void this.cards.load();
    void this.load();
  }

  /** Reloads the account. The last known balance stays in view meanwhile. */
  private load = async () => {
    await this.account.load();
    const { data, isOutOfDate } = this.account;
    const isUnclear = !!data && !states.includes(data.accStatus);
    if ((isOutOfDate || isUnclear) && this.isInView) tell(this.texts('wallet').wallet_load_error);
  };

  private get isLocked() {
    return this.account.data?.accStatus === locked;
  }

  private handleGoRecharge = () => {
    if (this.isLocked) return;
    if (this.hasReSetPopStatus) Navigator.to(routes.cardRecharge);
    else this.showPop(true);
  };

  private handleGoToMemberCode = async () => {
    const question = getUserGiftCardAndWalletInfo(atTill);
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
    if (!hasPayPassword || !this.resetWarningPop) return;
    // The customer tapped the button before this was known.
    this.resetWarningPop = false;
    if (this.isInView) this.handleGoRecharge();
  });

  render() {
    const texts = this.texts('wallet');
    const { data: account, obstacle, reason } = this.account;
    const pictures = (this.cards.data?.list ?? []).map(({ imgUrl }) => imgUrl).reverse();
    const recharge = (
      <Button
        aria-disabled={this.isLocked}
        text={texts.wallet_immediately_recharge}
        style={styles.recharge}
        onPress={() => void this.user.checkLoginPipeline({ loginCallBack: this.handleGoRecharge })}
      />
    );
    return (
      <LoginWrapper
        resMainData={asksForLogin(obstacle?.code) ? obstacle : undefined}
        onReLoad={this.load}
      >
        <WalletResetPasswordPop
          resetPopProps={this.resetWarningPop}
          closeCallBack={this.controlProductPop}
          onGetWalletReSetStatus={this.getWalletReSetStatus}
        />
        <PageScroll style={styles.page}>
          <GradientView startColor="#EBD3B4" endColor={colors.ground} style={styles.band} />
          {this.isLocked && <AlertText style={styles.lock}>{texts.wallet_lock_tip_text}</AlertText>}
          <CardPictures pictures={[...pictures, getSrc('/img/common/img_wallet_icon.png', -1)]} />
          <View style={[styles.card, styles.money]}>
            <Text style={textStyles.text}>{texts.wallet_able_balance}</Text>
            <Text style={textStyles.figure}>
              {account ? moneyOfFen(account.balance, 'cents') : '…'}
            </Text>
            <View style={styles.next}>
              {!account && <AskAgain hasFailed={!!obstacle} reason={reason} retry={this.load} />}
              {recharge}
            </View>
          </View>
          <View style={styles.card}>
            <MenuRow
              leftIcon={require('../../../assets/img/row/pay-code.png')}
              content={texts.wallet_sweep_code_payment}
              tipContent={texts.wallet_can_direct_payment}
              onClick={this.handleGoToMemberCode}
            />
            <MenuRow
              leftIcon={require('../../../assets/img/row/record.png')}
              content={texts.wallet_consume_record}
              href={routes.expensesRecord}
            />
            <MenuRow
              leftIcon={require('../../../assets/img/row/password.png')}
              content={texts.wallet_reset_trans_pwd}
              onClick={handleResetPwd}
            />
            <MenuRow
              leftIcon={require('../../../assets/img/row/question.png')}
              content={texts.wallet_common_question}
              href={routes.questionWallet}
              hasBottom={false}
            />
          </View>
        </PageScroll>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  band: { position: 'absolute', top: 0, left: 0, right: 0, height: 200 },
  lock: {
    ...type.text,
    paddingVertical: 7,
    paddingHorizontal: 16,
    textAlign: 'center',
    color: colors.ink,
    backgroundColor: '#FAEAD9',
  },
  card: {
    marginHorizontal: 16,
    marginBottom: 12,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  money: { alignItems: 'center', gap: 4, paddingTop: 20, paddingBottom: 8, paddingHorizontal: 16 },
  next: { minHeight: 98, alignItems: 'center', justifyContent: 'center', gap: 8 },
  recharge: { width: 220, alignSelf: 'center' },
});
