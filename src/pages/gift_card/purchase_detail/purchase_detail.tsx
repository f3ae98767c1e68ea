import { action, observable } from 'mobx';
import { askModal, tell } from '#/adapter/feedback';
import { LogReporter } from '#/adapter/logReporter';
import { Navigator } from '#/adapter/navigate';
import { handed } from '#/adapter/routePassParams';
import { track } from '#/api/analytics';
import { type ApiResponse, asksForLogin, isBusy, readAs } from '#/api/client';
import { getGiftCards } from '#/api/giftCard';
import { type GiftCardProduct, type GiftCardSku, soldCard } from '#/api/records/giftCard';
import { Answered } from '#/components/Answered';
import { tellOfCards } from '#/components/giftCard/tellOfCards';
import { logInAndGoOn } from '#/components/login/askLogin';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { Button } from '#/kit/Button';
import { EmptyList } from '#/kit/EmptyList';
import { Page } from '#/pages/Page';
import { giftCardTexts } from '#/texts/giftCard';
import { recordOf } from '#/utils/shape';
import { buyCard, lastCard, type Wanted } from '../_gift_card/shop/buyCard';
import { CardOffer } from '../_gift_card/shop/CardOffer';

interface Offer {
  shopId: number;
  /** Undefined if the card isn't sold any more. */
  card?: GiftCardProduct;
}

const offered = recordOf<GiftCardProduct & { shopId: number }>(
  { ...soldCard, shopId: 0 },
  'id',
  'shopId',
);

/** The card data from the previous page, to show until the server responds. */
function handedOver(id?: string): Offer | undefined {
  const card = handed('giftCardDetail', offered);
  return card && String(card.id) === id ? { card, shopId: card.shopId } : undefined;
}

const factsOf = ({ name, id, no }: GiftCardProduct, sku: GiftCardSku) => ({
  cardName_var: name,
  cardId_var: id,
  cardNo_var: no,
  skuId_var: sku.id,
  skuPrice_var: sku.price,
  skuNo_var: sku.no,
  skuStock_var: sku.left_stock,
});

/** Milliseconds without purchases after a purchase, against accidental taps. */
const pauseAfterPurchase = 1000;

export default class GiftCardPurchasePage extends Page<
  RouteParams['/pages/gift_card/purchase_detail/purchase_detail']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly offer = this.answerTo(
    () =>
      getGiftCards().then(
        readAs(({ shop_id: shopId, category_list: themes }): Offer => {
          const cards = themes.flatMap(({ product_list }) => product_list);
          return { shopId, card: cards.find(({ id }) => String(id) === this.params.id) };
        }),
      ),
    handedOver(this.params.id),
  );
  @observable accessor isBuying = false;

  override componentDidMount() {
    this.setTitle(() => giftCardTexts.buyTitle);
    void lastCard.announce();
  }

  /** Stock and prices may have changed. */
  override componentDidShow() {
    void this.offer.load();
    void this.user.checkGiftCardAB();
  }

  @action private setBuying(isBuying: boolean) {
    this.isBuying = isBuying;
  }

  private async buy(wanted: Pick<Wanted, 'card' | 'shopId' | 'sku' | 'method'>): Promise<void> {
    if (this.isBuying) return;
    this.setBuying(true);
    const facts = factsOf(wanted.card, wanted.sku);
    track(IEventName.VOPP_CARD_PURCHASE, '', facts);
    try {
      const refusal = await buyCard({
        ...wanted,
        phone: this.user.userInfo.phone,
        isWanted: () => this.isInView,
        onPaid: (orderNo) => {
          track(IEventName.VOPP_CARD_PURCHASE_SUCCESS, '', facts);
          this.finish(orderNo);
        },
      });
      if (asksForLogin(refusal?.code)) logInAndGoOn(this.user, () => this.buy(wanted));
      else if (refusal) void this.explain(refusal);
    } catch (error) {
      tell(this.texts('vopp').common_pay_error);
      void LogReporter.script(error, routes.giftCardPerchaseDetail);
    } finally {
      this.after(pauseAfterPurchase, () => this.setBuying(false));
    }
  }

  private finish(orderNo: string) {
    tellOfCards();
    if (!this.isInView) return tell(this.texts('vopp').vopp_card_active_none, 3000);
    Navigator.to(url(routes.giftCardDetail, { orderNo, from: 'cardMenu', isTradeSucc: 1 }));
  }

  /** Reloads the card if its price or stock may have changed. */
  private async explain({ code, message, msg }: ApiResponse) {
    if (!isBusy(code)) void this.offer.load();
    if (!this.isInView) return;
    const texts = this.texts('vopp');
    await askModal({
      content: message || msg || texts.common_pay_error,
      showCancel: false,
      confirmText: texts.common_know,
    });
  }

  private renderGone() {
    return (
      <EmptyList picture="/img/mall/me_pointmall_img_nogift.png" text={giftCardTexts.notSold}>
        <Button
          size="medium"
          text={giftCardTexts.seeOthers}
          onPress={() => Navigator.redirect(routes.giftCard)}
        />
      </EmptyList>
    );
  }

  render() {
    const { isBuying } = this;
    const { customerId } = this.user;
    return (
      <Answered answer={this.offer}>
        {({ card, shopId }) =>
          card ? (
            <CardOffer
              // Resets the choice for the next customer.
              key={`${customerId} ${card.id}`}
              card={card}
              isBuying={isBuying}
              onBuy={(sku, method) => {
                // The customer needs an account, or the card would be lost.
                const loginCallBack = () => void this.buy({ card, shopId, sku, method });
                void this.user.checkLoginPipeline({ loginCallBack });
              }}
            />
          ) : (
            this.renderGone()
          )
        }
      </Answered>
    );
  }
}
