import type {
  GiftCardBalanceRecord,
  GiftCardMenu,
  GiftCardPurchaseDetail,
  GiftCardPurchaseRecord,
  GiftLinkDetail,
  MyGiftCard,
  ReceivedGiftDetail,
  ReceivedGiftRecord,
  ReceiveGiftResult,
  SentGiftDetail,
  SentGiftRecord,
} from '#/api/records/giftCard';
import { requestType } from '#/api/records/invoice';
import { cdnOf, type MemberCall } from '../../routes';
import { words } from '../../wording';
import type { Customer } from '../customers';
import { yuan } from '../sums';
import type { Card, CardState, Change, Gift, GiftState } from './cards';
import { type Design, themes } from './catalogue';
import type { SoldCard } from './sales';

// Records of gift cards, as the app's lists and pages read them.

/** Amount without trailing zeros: "100" or "88.5". */
const plain = (fen: number) => String(fen / 100);

const shareTitle = words(
  '送你一张礼品卡，打开就能喝',
  '送你一張禮品卡，打開就能喝',
  'A gift card for you. Open it and have a tea',
  'ギフトカードのプレゼントです。開いて一杯どうぞ',
);
const storeName = words('Zolvea百货', 'Zolvea百貨', 'Zolvea Store', 'Zolveaグッズ');

export const pictureOf = (call: Pick<MemberCall, 'origin'>, { picture }: Pick<Design, 'picture'>) =>
  `${cdnOf(call)}/img/gift-card/${picture}.png`;

const faceOf = (call: MemberCall, { no, design, amount }: Card) => ({
  cardNo: no,
  cardName: call.say(design.name),
  cardAmount: plain(amount),
  imagePath: pictureOf(call, design),
  description: call.say(design.blessing),
  label: call.say(shareTitle),
});

const friendOf = ({ record }: Customer) => ({ name: record.name, icon: record.avatar_url });

export const menuOf = (call: MemberCall): GiftCardMenu => ({
  shop_id: 1,
  category_list: themes.map(({ id, name, designs }) => ({
    id,
    name: call.say(name),
    product_list: designs.map((design) => ({
      id: design.id,
      no: design.no,
      name: call.say(design.name),
      image_url: pictureOf(call, design),
      description: call.say(design.blessing),
      label: call.say(shareTitle),
      category_id: id,
      sku_list: design.denominations.map((denomination) => ({
        id: denomination.id,
        no: denomination.no,
        price: plain(denomination.price),
        card_amount: plain(denomination.amount),
        card_discount_amount: plain(denomination.amount - denomination.price),
        left_stock: call.world.giftCardSales.leftOf(denomination),
      })),
    })),
  })),
});

const newFor = 86_400_000;

export function myCard(call: MemberCall, card: Card): MyGiftCard {
  const { giftCards, clock } = call.world;
  const state = giftCards.stateOf(card);
  const { imagePath, ...face } = faceOf(call, card);
  return {
    ...face,
    cardImage: imagePath,
    remainingAmount: yuan(card.activatedAt ? giftCards.balanceOf(card) : card.amount),
    newTab: clock.now() - card.since < newFor && card.changes.length < 2,
    state: state === 'offered' ? 2 : 0,
    giftButton: !card.activatedAt,
  };
}

// Purchases

const ownStates: Record<CardState, string> = {
  new: '0',
  active: '1',
  offered: '2',
  expired: '4',
  void: '5',
};

export function purchaseRecord(call: MemberCall, purchase: SoldCard): GiftCardPurchaseRecord {
  const { card, customer, price, paidAt } = purchase;
  const isGiven = card.holder !== customer;
  return {
    ...faceOf(call, card),
    tradeAmount: plain(price),
    finishTime: call.localTime(paidAt),
    state: isGiven ? '3' : ownStates[call.world.giftCards.stateOf(card)],
  };
}

export function purchaseDetail(call: MemberCall, purchase: SoldCard): GiftCardPurchaseDetail {
  const { no, card, customer, refund } = purchase;
  const { giftCard: kind } = requestType;
  return {
    ...purchaseRecord(call, purchase),
    state: refund ? { asked: 4, done: 5 }[refund] : 1,
    outTradeNo: no,
    expiredTime: call.localTime(card.endsAt),
    invoiceStatus: call.world.invoices.holderOf(customer, { kind, no }) ? 1 : -1,
    alipayInvoiceButton: call.world.invoices.canBeHadFor(purchase, kind),
  };
}

// Movements

const codes: Record<Change['kind'], string> = {
  paid: 'T00001',
  activated: 'T00002',
  returned: 'T00003',
};

/** Newest first. */
export function balanceRecords(call: MemberCall, card: Card): GiftCardBalanceRecord[] {
  const { world, say, customer, localTime } = call;
  const shopName = (id?: number) =>
    id === undefined ? say(storeName) : world.shops.find(id, { say, customer })?.name;
  const records = card.changes.map(
    (change): GiftCardBalanceRecord => ({
      transCode: codes[change.kind],
      amountSign: change.amount < 0 ? '-' : '+',
      amount: yuan(Math.abs(change.amount)),
      tradeTime: localTime(change.at),
      ...(change.orderNo && { bizRefNo: change.orderNo, shopName: shopName(change.shopId) }),
    }),
  );
  const frozen = world.giftCards.balanceOf(card);
  if (frozen && world.giftCards.stateOf(card) === 'expired') {
    const tradeTime = localTime(card.endsAt);
    records.push({ transCode: 'T00005', amountSign: '', amount: yuan(frozen), tradeTime });
  }
  return records.reverse();
}

// Gifts

const receivedStates: Record<CardState, number> = {
  new: 0,
  active: 1,
  expired: 2,
  void: 3,
  offered: 4,
};
const givenOn = 5;

export function receivedRecord(call: MemberCall, gift: Gift): ReceivedGiftRecord {
  const { card, sender, receiver, takenAt = 0 } = gift;
  const { name, icon } = friendOf(sender);
  return {
    ...faceOf(call, card),
    id: String(gift.id),
    state: card.holder === receiver ? receivedStates[call.world.giftCards.stateOf(card)] : givenOn,
    senderName: name,
    senderIcon: icon,
    receiveTime: call.localTime(takenAt),
  };
}

export function receivedDetail(call: MemberCall, gift: Gift): ReceivedGiftDetail {
  const { card, remark } = gift;
  const until = call.localTime(card.endsAt).slice(0, 10);
  const { giftCards } = call.world;
  const isKept = card.holder === gift.receiver;
  return {
    ...faceOf(call, card),
    ...receivedRecord(call, gift),
    activeValidPeriod: until,
    balance: isKept ? yuan(giftCards.balanceOf(card)) : undefined,
    balanceValidPeriod: until,
    giftButton: isKept && giftCards.stateOf(card) === 'new',
    remark,
  };
}

/** Used both in the list and on the gift's own page. */
export function sentGift(call: MemberCall, gift: Gift): SentGiftRecord & SentGiftDetail {
  const { card, receiver, sentAt } = gift;
  const friend = receiver && friendOf(receiver);
  return {
    ...faceOf(call, card),
    id: String(gift.id),
    state: linkStates[call.world.giftCards.giftState(gift)],
    sendTime: call.localTime(sentAt),
    ...(friend && { receiverName: friend.name, receiverIcon: friend.icon }),
  };
}

const linkStates: Record<GiftState, number> = { open: 0, taken: 1, withdrawn: 2, late: 3 };

export function linkDetail(call: MemberCall, gift: Gift): GiftLinkDetail {
  const { card, sender, receiver, remark } = gift;
  const { imagePath, cardAmount, ...face } = faceOf(call, card);
  const [from, to] = [friendOf(sender), receiver && friendOf(receiver)];
  return {
    ...face,
    cardAmount: (card.amount / 100).toFixed(1),
    cardPic: imagePath,
    cardStatus: linkStates[call.world.giftCards.giftState(gift)],
    isSender: sender === call.customer,
    isReceiver: receiver === call.customer,
    remark,
    senderName: from.name,
    senderIcon: from.icon,
    receiverName: to?.name ?? '',
    receiverIcon: to?.icon ?? '',
    showTab: true,
  };
}

export const takenCard = (call: MemberCall, card: Card): ReceiveGiftResult => ({
  cardName: call.say(card.design.name),
  cardAmount: plain(card.amount),
  cardPic: pictureOf(call, card.design),
  active: !!card.activatedAt,
});
