import { action, observable } from 'mobx';
import { ScrollView, Text } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { askModal, tell } from '#/adapter/feedback';
import { moneyOfFen } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin } from '#/api/client';
import type { RechargeCard, RechargeCards } from '#/api/records/walletService';
import { askWallet, WalletFuncode } from '#/api/wallet';
import { Answered } from '#/components/Answered';
import { logInAndGoOn } from '#/components/login/askLogin';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { walletTexts } from '#/texts/wallet';
import { CardChoice } from './_index/CardChoice';
import { lastRecharge, payRecharge, type RechargeEnd } from './_index/payRecharge';

type Params = RouteParams['/pages/wallet/card_recharge/index'];

/** Top-up of the wallet with a card of a fixed amount. */
export default class WalletRechargePage extends Page<Params> {
  static override settings = { disableScroll: true };

  readonly offer = this.answerTo(async () => {
    const { id } = await this.user.identify();
    return askWallet(WalletFuncode.cardList, { userId: String(id) });
  });
  @observable accessor chosenId: RechargeCard['skuId'] | undefined;
  /** True while a top-up is being paid; nothing else can be chosen or paid then. */
  @observable accessor banPay = false;

  private get chosen(): RechargeCard | undefined {
    return this.offer.data?.list.find(({ skuId }) => skuId === this.chosenId);
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('wallet').wallet_recharge);
    this.onCustomerChange(
      action(() => {
        this.chosenId = undefined;
      }),
    );
    void this.offer.load();
    void lastRecharge.announce();
  }

  private choose = action(({ skuId }: RechargeCard) => {
    if (!this.banPay) this.chosenId = skuId;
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
    if (isWanted && !this.banPay) await this.pay();
  };

  private pay = async () => {
    const texts = this.texts('wallet');
    const { chosen } = this;
    const { data: offer } = this.offer;
    if (!chosen || !offer) return tell(texts.wallet_choice_recharge_card);
    this.setBanPay(true);
    try {
      const { id, phone } = await this.user.identify();
      const ended = await payRecharge(chosen, offer, { id, phone });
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
    const { wallet_recharge_success } = this.texts('wallet');
    const { fromPage } = this.params;
    const from = fromPage === 'settlement' ? { fromPage } : {};
    if (this.isInView) Navigator.to(url(routes.rechargeResult, from));
    else tell(wallet_recharge_success);
  }

  private explain({ code, message }: Extract<RechargeEnd, { end: 'refused' }>) {
    const texts = this.texts('wallet');
    const about: Record<string, { title?: string; content?: string; confirmText?: string }> = {
      5006: { title: texts.common_hint, content: texts.wallet_error_5006 },
      5007: {
        title: walletTexts.overLimit,
        content: texts.wallet_error_5007,
        confirmText: texts.common_know,
      },
    };
    const modal = about[code];
    if (modal) void askModal({ ...modal, showCancel: false, confirmColor: colors.gold });
    else if (!asksForLogin(code)) tell(message);
    else if (this.isInView) logInAndGoOn(this.user, () => this.pay());
  }

  private renderCards = ({ list, discountEnjoy }: RechargeCards) => (
    <>
      <ScrollView role="radiogroup" style={styles.cards} contentContainerStyle={styles.column}>
        {list.map((card) => (
          <CardChoice
            key={card.skuId}
            card={card}
            isEnjoy={discountEnjoy !== 0}
            isChosen={card.skuId === this.chosenId}
            onChoose={() => this.choose(card)}
          />
        ))}
      </ScrollView>
      <Foot style={styles.bar}>
        <Text style={styles.total}>{moneyOfFen(this.chosen?.chargeAmount ?? 0)}</Text>
        <Button
          text={this.texts('wallet').wallet_recharge}
          style={styles.button}
          onPress={this.recharge}
        />
      </Foot>
    </>
  );

  render() {
    return <Answered answer={this.offer}>{this.renderCards}</Answered>;
  }
}

const styles = createStyles({
  cards: { flex: 1, backgroundColor: colors.ground },
  column: { alignItems: 'center', gap: 30, paddingVertical: 20 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  total: { ...type.title, flex: 1, fontVariant: ['tabular-nums'] },
  button: { flexShrink: 1, minWidth: 140 },
});
