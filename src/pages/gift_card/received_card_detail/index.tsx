import { money } from '#/adapter/money';
import { getReceiveRecordDetail } from '#/api/giftCard';
import type { ReceivedGiftDetail } from '#/api/records/giftCard';
import { Answered } from '#/components/Answered';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import type { Texts } from '#/lang/texts';
import { Page } from '#/pages/Page';
import {
  GiftCardDetailPanel,
  type GiftDetailConfig,
} from '../_gift_card/gift_detail_com/GiftCardDetailPanel';
import { giveCard } from '../_gift_card/giving';
import { receivedStates, receivedStatusConfig } from '../_gift_card/records/cardStates';

const { R_UNACTIVE, R_ACTIVED, R_EXPIRED, R_CANCELLED } = receivedStatusConfig;

type View = (gift: ReceivedGiftDetail, texts: Texts<'vopp'>) => Partial<GiftDetailConfig>;

const balanceRows = (
  label: string | undefined,
  { balance, balanceValidPeriod }: ReceivedGiftDetail,
  texts: Texts<'vopp'>,
) => [
  { label, value: money(balance, 'CNY', 'sent'), color: colors.red },
  { label: texts.vopp_card_balance_valid_time, value: balanceValidPeriod },
];

/** Additional contents of the page by the state of the card. */
const views: Partial<Record<number, View>> = {
  [R_UNACTIVE]: (gift, texts) => ({
    rows: [{ label: texts.vopp_card_active_valid_preiod, value: gift.activeValidPeriod }],
    buttons:
      gift.giftButton && gift.cardNo
        ? [{ text: texts.vopp_card_send_other, onPress: () => giveCard(gift) }]
        : undefined,
  }),
  [R_ACTIVED]: (gift, texts) => ({
    rows: balanceRows(texts.vopp_card_current_balance, gift, texts),
  }),
  [R_EXPIRED]: (gift, texts) => ({
    isLocked: true,
    rows: balanceRows(texts.vopp_card_current_frozen_money, gift, texts),
    request: texts.vopp_card_balance_unFrozen,
  }),
  [R_CANCELLED]: (_, texts) => ({
    warning: texts.vopp_card_unValid_reason,
    blessing: undefined,
  }),
};

/** A card that the customer received from a friend. */
export default class ReceivedGiftCardDetailPage extends Page<
  RouteParams['/pages/gift_card/received_card_detail/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly gift = this.answerTo(() => getReceiveRecordDetail(this.params.id ?? ''));

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_card_status_detail);
  }

  override componentDidShow() {
    void this.gift.load();
  }

  render() {
    const texts = this.texts('vopp');
    return (
      <Answered answer={this.gift}>
        {(gift) => {
          const { rows = [], ...view } = views[gift.state]?.(gift, texts) ?? {};
          return (
            <GiftCardDetailPanel
              card={gift}
              state={receivedStates[gift.state]}
              blessing={gift.remark ? gift : undefined}
              {...view}
              rows={[
                ...rows,
                { label: texts.vopp_card_gift_card_no, value: gift.cardNo },
                { label: texts.vopp_card_receive_time, value: gift.receiveTime },
              ]}
            />
          );
        }}
      </Answered>
    );
  }
}
