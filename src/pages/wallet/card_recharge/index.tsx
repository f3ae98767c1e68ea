import { action, observable, observableRef, runInAction } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { type ApiResponse, asksForLogin } from '#/api/client';
import type { RechargeCard, RechargeCards } from '#/api/records/wallet';
import { request, WalletFuncode } from '#/api/wallet';
import { askLogin } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { AdapterButton } from '#/kit/AdapterButton';
import { FailedPage } from '#/kit/FailedPage';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { moneyOfFen } from '#/utils/money';
import { like, listIn } from '#/utils/shape';
import { CardChoice } from './_index/CardChoice';
import { endOfEarlier, payRecharge, type RechargeEnd } from './_index/payRecharge';

type Params = RouteParams['/pages/wallet/card_recharge/index'];

const soundCard = like<RechargeCard>({ skuId: 0, chargeAmount: 0 });

/** Puts money into the wallet: the customer chooses a card and pays for it. */
export default class WalletRechargePage extends Page<Params> {
  static override settings = { disableScroll: true };

  @observableRef accessor offer: RechargeCards | undefined;
  @observable accessor currentIndex = -1;
  /** A recharge is under way: nothing else is chosen, and nothing paid twice. */
  @observable accessor banPay = false;
  @observable private accessor hasFailed = false;
  @observableRef private accessor obstacle: ApiResponse | undefined;

  private get chosen(): RechargeCard | undefined {
    return this.offer?.list[this.currentIndex];
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('wallet').wallet_recharge);
    this.onCustomerChange(
      action(() => {
        this.offer = undefined;
        this.currentIndex = -1;
        void this.load();
      }),
    );
    void this.load();
    void this.lookForEarlier();
  }

  private load = async () => {
    const isAwaited = this.awaits('cards');
    const texts = this.texts('wallet');
    const contentData = { userId: String(this.user.userInfo.id) };
    const { contentData: answer } = await waiting(
      texts.common_loading,
      request({ funcode: WalletFuncode.cardList, contentData }),
    );
    if (!isAwaited()) return;
    const list = answer.code === 0 ? listIn(answer.data?.list, soundCard) : undefined;
    const isLoginWanted = asksForLogin(answer.code);
    runInAction(() => {
      this.obstacle = isLoginWanted ? answer : undefined;
      this.hasFailed = !list;
      this.offer = list && answer.data && { ...answer.data, list };
    });
    if (!list && !isLoginWanted && this.isInView) tell(texts.wallet_loading_err);
  };

  /** The customer paid, and the app was closed before it heard of that. */
  private async lookForEarlier() {
    const ended = await endOfEarlier();
    if (ended?.end === 'arrived') this.finish(ended);
  }

  private choose = action((index: number) => {
    if (!this.banPay) this.currentIndex = index;
  });

  @action private setBanPay(isBanned: boolean) {
    this.banPay = isBanned;
  }

  private recharge = async () => {
    const texts = this.texts('wallet');
    const isWanted = await askModal({
      title: texts.common_tips,
      content: texts.wallet_recharge_modal_text,
      cancelText: texts.wallet_recharge_modal_cancel_text,
      confirmText: texts.wallet_recharge_modal_sure_text,
      confirmColor: colors.gold,
    });
    const { chosen, offer } = this;
    if (!isWanted || this.banPay) return;
    if (!chosen || !offer) return tell(texts.wallet_choice_recharge_card);
    this.setBanPay(true);
    const { id, phone } = this.user.userInfo;
    const payment = payRecharge(chosen, offer, { id, phone: String(phone ?? '') });
    try {
      const ended = await waiting(texts.common_paying, payment);
      if (ended) this.finish(ended);
    } catch (error) {
      tell(texts.wallet_request_error);
      void ErrorMonitor.pointScriptError({ error, page: routes.cardRecharge });
    } finally {
      this.setBanPay(false);
    }
  };

  private finish(ended: RechargeEnd) {
    if (ended.end === 'refused') return this.explain(ended);
    if (ended.end === 'unpaid') return tell(ended.message, 3000);
    AppEvents.getInstance().events.trigger(eventNames.refreshCash);
    const { wallet_recharge_arrived, wallet_recharge_success } = this.texts('wallet');
    if (ended.end === 'arrived') {
      const amount = moneyOfFen(ended.amount);
      return tell(LangStore.template(wallet_recharge_arrived, { amount }), 3000);
    }
    const { fromPage } = this.params;
    const from = fromPage === 'settlement' ? { fromPage } : {};
    if (this.isInView) Navigator.to(url(routes.rechargeResult, from));
    else tell(wallet_recharge_success);
  }

  private explain({ code, message }: Extract<RechargeEnd, { end: 'refused' }>) {
    const texts = this.texts('wallet');
    if (code === '2003') return tell(message);
    const about: Record<string, { title?: string; content?: string; confirmText?: string }> = {
      5006: { title: texts.common_hint, content: texts.wallet_error_5006 },
      5007: {
        title: texts.wallet_over_limit,
        content: texts.wallet_error_5007,
        confirmText: texts.common_know,
      },
    };
    const modal = about[code];
    if (modal) void askModal({ ...modal, showCancel: false, confirmColor: colors.gold });
    else if (this.isInView) askLogin(this.user, code);
  }

  private cards({ list, discountEnjoy }: RechargeCards) {
    if (!list.length) return null;
    return (
      <>
        <ScrollView style={styles.cards} contentContainerStyle={styles.column}>
          {list.map((card, index) => (
            <CardChoice
              key={card.skuId}
              card={card}
              isEnjoy={discountEnjoy !== 0}
              isChosen={index === this.currentIndex}
              onChoose={() => this.choose(index)}
            />
          ))}
        </ScrollView>
        <View style={styles.bar}>
          <Text style={styles.total}>{moneyOfFen(this.chosen?.chargeAmount ?? 0)}</Text>
          <Tappable style={styles.button} onPress={this.recharge}>
            <Text style={styles.buttonText}>{this.texts('wallet').wallet_recharge}</Text>
          </Tappable>
        </View>
        <AdapterButton isOnlyEmpty />
      </>
    );
  }

  render() {
    const { offer, hasFailed, obstacle } = this;
    return (
      <LoginWrapper resMainData={obstacle} onReLoad={this.load}>
        {offer && this.cards(offer)}
        {hasFailed && !obstacle && <FailedPage retry={this.load} />}
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  cards: { flex: 1, backgroundColor: colors.ground },
  column: { alignItems: 'center', gap: 30, paddingVertical: 20 },
  bar: {
    height: 50,
    paddingLeft: 20,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: '#fff',
  },
  total: {
    fontSize: 24,
    fontWeight: '700',
    fontVariant: ['tabular-nums'],
    color: colors.ink,
  },
  button: {
    minWidth: 140,
    height: '100%',
    paddingHorizontal: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  buttonText: { fontSize: 17, fontWeight: '600', color: '#fff' },
});
