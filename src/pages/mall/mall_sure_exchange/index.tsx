import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { isStill } from '#/adapter/session';
import { UiFeedback } from '#/adapter/uiFeedback';
import { track } from '#/api/analytics';
import { type ApiResponse, asksForLogin, isBusy } from '#/api/client';
import type { ExchangeLock } from '#/api/records/pointsMall';
import { serverTime } from '#/api/serverTime';
import { Answered } from '#/components/Answered';
import { logInAndGoOn } from '#/components/login/askLogin';
import { UserAddress } from '#/components/UserAddress';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { currentPages, leavePage } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { Button } from '#/kit/Button';
import { EmptyList } from '#/kit/EmptyList';
import { Foot } from '#/kit/Foot';
import { textStyles, type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { mallTexts } from '#/texts/mall';
import { getDateObject } from '#/utils/timeUtils';
import { chosenGift, forgetChosenGift, noteLeftGift } from '../_mall/chosenGift';
import { GiftExchange, hasArrived } from '../_mall/GiftExchange';
import { GiftLine } from '../_mall/GiftLine';
import { refusals, refusalText } from '../_mall/refusals';
import type { ChooseProduct } from '../params';
import { lockWarning } from './_parts/lockWarning';
import { TimeLeft } from './_parts/TimeLeft';
import { Warning } from './_parts/Warning';

/** Longest reservation in milliseconds, in case the phone's clock is wrong. */
const longest = 600_000;
/** Milliseconds for the customer to read the success message. */
const readingTime = 1000;

/** The reserved gift. Empty if the customer hasn't chosen one. */
interface Kept {
  gift?: ChooseProduct;
  /** End of the reservation in milliseconds, by the phone's clock; undefined if unknown. */
  until?: number;
  refusal?: ApiResponse;
}

function endOf({ data }: ApiResponse<ExchangeLock>) {
  const left = getDateObject(data?.expire_at ?? '').getTime() - serverTime();
  return left > 0 ? Date.now() + Math.min(left, longest) : undefined;
}

/**
 * Confirms the exchange of a physical gift, which is reserved while the customer chooses the
 * address.
 */
export default class PointsMallConfirmExchangePage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly exchange = new GiftExchange();
  private readonly kept = this.answerTo(() => this.reserve());
  /** Stays true after a success, so that the gift can't be paid again. */
  @observable private accessor isPaying = false;
  private isTheirs = false;
  /** Id of the address for this gift. The last address isn't reused without asking. */
  @observable private accessor addressId: number | undefined;

  /** Read from the store, because the address may have been edited since. */
  private get address() {
    const { departmentAddress } = this.shoppingBagStore;
    return departmentAddress?.id === this.addressId ? departmentAddress : undefined;
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('mall').mall_sure_order_confirm);
    this.takes(eventNames.takeawayAddress, ({ id }) => this.sendTo(id));
    void this.kept.load();
  }

  override componentDidShow() {
    if (this.isTheirs) this.leave();
  }

  override componentWillUnmount() {
    const gift = this.kept.data?.gift;
    if (gift && !this.isTheirs) void noteLeftGift(gift);
  }

  @action private sendTo(addressId: number) {
    this.addressId = addressId;
  }

  /** Unlike goods of the department store, gifts can be sent to any address. */
  private chooseAddress = () =>
    Navigator.to(url(routes.shoppingAddress, { mall: 1, addressId: this.address?.id }));

  /** A refusal counts as a response, because it is shown on top of the gift. */
  private async reserve(): Promise<ApiResponse<Kept>> {
    const gift = await chosenGift();
    if (!gift) return { code: 0, data: {} };
    // The exchange may have been completed during a reload.
    if (await hasArrived(gift.id)) {
      this.finish(gift);
      return { code: 0, data: { gift } };
    }
    const answer = await this.exchange.lock(gift.id, gift.skuId);
    if (isBusy(answer.code) || asksForLogin(answer.code)) return { ...answer, data: undefined };
    if (answer.code !== 0) return { code: 0, data: { gift, refusal: answer } };
    return { code: 0, data: { gift, until: endOf(answer) } };
  }

  @action private setPaying(isPaying: boolean) {
    this.isPaying = isPaying;
  }

  private async pay(gift: ChooseProduct): Promise<void> {
    const texts = this.texts('mall');
    const { address } = this;
    if (this.isPaying) return;
    if (!address) return tell(texts.sett_head_select_address);
    const { id, skuId: sku_id } = gift;
    const form = { id, address_id: address.id, sku_id, origin_from: 'MINI' } as const;
    const { customerId } = this.user;
    this.setPaying(true);
    const end = await waiting(texts.exchange_exchanging, this.exchange.pay(form, gift));
    if (!isStill(customerId)) return;
    if (end !== 'unknown' && end.code !== 0) return this.refuse(end, gift);
    this.finish(gift, end === 'unknown');
  }

  private async refuse(answer: ApiResponse, gift: ChooseProduct) {
    // Tries to reserve the gift again. If that fails, the page shows the reason.
    const kept = Number(answer.code) === refusals.failed ? await this.kept.reload() : undefined;
    this.setPaying(false);
    if (asksForLogin(answer.code)) return logInAndGoOn(this.user, () => this.pay(gift));
    if (!kept?.refusal) tell(refusalText(answer, this.texts('mall')));
  }

  private finish(gift: ChooseProduct, isUnknown = false) {
    void forgetChosenGift();
    this.isTheirs = true;
    this.setPaying(true);
    if (!isUnknown) {
      this.celebrate(gift);
      this.after(readingTime, () => this.isInView && this.leave());
      return;
    }
    tell(mallTexts.exchangeUnknown, 4000);
    if (!this.isInView) return;
    this.leave();
    Navigator.to(routes.myExchange);
  }

  private celebrate({ name, productUserType, score }: ChooseProduct) {
    const { exchange_success } = this.texts('mall');
    void UiFeedback.showToast({
      title: exchange_success ?? '',
      icon: 'success',
      duration: readingTime,
    });
    track(IEventName.EXCHANGE_SUCCESS, '兑换成功', {
      giftName_var: name,
      exchange_var: productUserType,
      point_var: score,
    });
  }

  /** Closes the page of the gift, too. */
  private leave() {
    const below = currentPages().at(-2)?.path;
    if (`/${below}` === routes.mallDetail) Navigator.back(2);
    else leavePage();
  }

  render() {
    return (
      <Answered isFinal answer={this.kept}>
        {this.content}
      </Answered>
    );
  }

  private content = ({ gift, until, refusal }: Kept) => {
    const texts = this.texts('mall');
    if (!gift) {
      return (
        <EmptyList picture="/img/my/coupons-empty.png" text={mallTexts.nothingChosen}>
          <Button
            kind="second"
            size="medium"
            text={texts.mall_page_title}
            onPress={() => Navigator.redirect(routes.mall)}
          />
        </EmptyList>
      );
    }
    const score = together(gift.score, texts.common_points);
    return (
      <>
        {!!until && <TimeLeft until={until} isBusy={this.isPaying} onLeave={this.goBack} />}
        {!!refusal && <Warning {...lockWarning(refusal, texts)} onLeave={this.goBack} />}
        <View style={styles.page}>
          <Blocks>
            <Block style={styles.address}>
              <UserAddress
                mallAddress={this.address ?? null}
                choose={this.chooseAddress}
                missing={texts.mall_sure_choice_address}
                receiver={texts.mall_sure_consignee}
              />
            </Block>
            <Block>
              <GiftLine gift={gift} choices={gift.chosseSkus}>
                <Text style={styles.score}>{score}</Text>
              </GiftLine>
            </Block>
          </Blocks>
        </View>
        <Foot style={styles.foot}>
          <View style={styles.total}>
            <Text style={textStyles.note}>{texts.mall_sure_need_pay}</Text>
            <Text style={textStyles.heading}>{score}</Text>
          </View>
          <Button
            style={styles.button}
            text={texts.mall_immediately_exchange}
            disabled={!!refusal}
            isAtWork={this.isPaying}
            onPress={() => void this.pay(gift)}
          />
        </Foot>
      </>
    );
  };
}

const styles = createStyles({
  page: { flex: 1 },
  address: { paddingVertical: 4 },
  score: { ...type.label, color: colors.link },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  total: { flex: 1 },
  button: { flexShrink: 1, minWidth: 140 },
});
