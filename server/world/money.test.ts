/*
 * Checks the server's bookkeeping by letting a made-up customer and a friend order, pay, cancel,
 * refund, give cards, queue in sales and ask for invoices in random order. A seed determines the
 * choices. The steps act through the app's API or directly on the world, and note the payment
 * references, links and till amounts they meet. After each step, the amounts are worked out again
 * from the world's records and those notes, and compared. Steps may be refused; what counts is
 * that the money still adds up afterwards.
 */
import { getSenderCode, postGiftCardActive, postSenderCodeCancel } from '#/api/giftCard';
import { applyInvoice, reapply, requestOpenInvoice } from '#/api/invoice';
import { computerMallMerchandise } from '#/api/mallOrder';
import { postCancelOrder, postCreateOrder } from '#/api/order';
import { postAgainOrderPayment, postOrderpayment, postTradeConfirm } from '#/api/payment';
import { requestType, titleKind } from '#/api/records/invoice';
import type { PrepayEntry } from '#/api/records/payment';
import { postMallOrderRefund, postOrderRefund } from '#/api/refund';
import { checkPaymentNo, getSeckillLineUpCheck, postCancelSeckillOrder } from '#/api/seckill';
import { signIn } from '#/testing/customer';
import { numbers } from '#/testing/numbers';
import { ordered, orderForm } from '#/testing/order';
import { standIn } from '#/testing/setup';
import { Refusal } from '../routes';
import { aroundTheCorner } from './addresses';
import type { Customer } from './customers';
import { cardPassword } from './exchangeCodes';
import { stateOf } from './flashSales/sale';
import { type Card, mostActive, printedCard } from './giftCards/cards';
import { designs } from './giftCards/catalogue';
import { cents } from './orders/lines';
import type { Order } from './orders/order';
import { isRefunded } from './refunds/refund';
import { sumOf } from './sums';

const minute = 60_000;
/**
 * Set on the wallet, and typed for wallet payments as well as at tills.
 */
const password = '112233';
/** Balances of the customer's first gift card and wallet. */
const gift = 1000;
/**
 * In cents, like the other sums compared below. `faultsOf` starts its calculation from this
 * amount.
 */
const cash = 2000;

const invoiceTitle = {
  address: '',
  bank: '',
  bankCardNumber: '',
  invoiceTitle: '李梅',
  openType: 3,
  taxNumber: '',
  userInvoiceType: titleKind.person,
  userTakeMobile: '',
} as const;
/** Mail to the second address can't be delivered. */
const emails = ['mei@mail.example', 'mei@mail.invalid'];

/** Ignores refusals by the server. */
function trying(act: () => unknown) {
  // A random step is often not allowed at the moment, which is fine. Any other error is a failure
  // of the code and must end the test.
  try {
    act();
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
  }
}

/** A customer who does random things in random order. */
function wanderer(seed: number) {
  // The random choices below all draw from this one sequence. An added or removed call of `next`
  // therefore shifts the choices after it, and a seed then stands for another run.
  const next = numbers(seed);
  // Gives undefined for an empty list, although the type says otherwise. Steps that choose from
  // lists that may be empty have to check the result.
  const one = <T>(list: readonly T[]) => list[Math.floor(next() * list.length)] as T;
  const { world } = standIn();
  const customer = signIn();
  const addressId = world.addresses.add(customer, aroundTheCorner(customer)).id;
  const saleAddressId = world.saleAddresses.add(customer, aroundTheCorner(customer)).id;
  Object.assign(world.wallets.of(customer), { gift, cash, password });

  /** References of payments in channels, and numbers of payments from the wallet. */
  const references: string[] = [];
  // Filled by `read` with the wallet's trade numbers, which `typePassword` confirms later.
  const shares: string[] = [];
  /** Codes with which friends can take gift cards. */
  const links: string[] = [];
  const friend = world.customers.add({ phone: '13900000009' });
  /** Amounts that each customer has paid at tills. */
  const tills = new Map([customer, friend].map((payer) => [payer, 0]));
  const printed = world.exchangeCodes.print({ kind: 'giftCard' }).no;
  // Asks the world anew on each call, as cards change hands between the steps.
  const waitingCards = (holder = customer) => world.giftCards.listsOf(holder).waiting;
  // In half of the runs the friend already has the most active cards allowed. New ones then stay
  // inactive and can be given away again.
  for (let count = 0; seed % 2 && count < mostActive; count += 1) {
    // `seed % 2` is 0 for even seeds, which ends the loop before its first round.
    world.giftCards.add(friend, printedCard, 10, { isActive: true });
  }
  /** Ids of invoices that wait for permission in the messenger. */
  const allowances: string[] = [];
  const { flashSales } = world;
  const sales: string[] = [];
  const orders = () => world.orders.of(customer);
  // Takes the first order in four of five cases and otherwise the second, so that older orders get
  // paid or canceled, too. It is undefined if there are too few orders.
  const latest = () => orders()[next() < 0.8 ? 0 : 1];

  /** If the response asks for no further payment, the order must be paid. */
  function read({ no }: Order, { code, data }: { code?: unknown; data?: PrepayEntry[] | null }) {
    // A refusal or a response without data counts as an empty list, so no reference is noted.
    const entries = (code === 0 && data) || [];
    for (const entry of entries) {
      const { payType, centerPaymentTradeNo } = entry;
      if (payType === 'ZOLVEA') shares.push(String(centerPaymentTradeNo));
      if (payType === 'APP' && entry.preCreateData) references.push(entry.preCreateData.prepayId);
      if (payType === 'ALIPAY' && entry.preCreateData) references.push(entry.preCreateData.transNo);
    }
    // Also true for an empty list. A successful response without entries therefore claims that
    // nothing is left to pay, and the order must be paid by then.
    const isCovered = entries.every(({ payType, zeroPay }) => payType === 'GIFT' || zeroPay);
    if (code === 0 && isCovered) expect(world.orders.byName(no)?.paidAt).toBeDefined();
  }

  /** Goods of different prices, one of them with an offer, sometimes with a coupon. */
  async function parcel() {
    const activities = [{ activityNo: 'MA1', activityName: '' }];
    const items = [
      { itemNo: '3011', quantity: 2, productPrice: 88, activities },
      { itemNo: '3005', skuId: 30051, quantity: 1, productPrice: 69 },
      { itemNo: '3005', skuId: 30052, quantity: one([1, 2]), productPrice: 79 },
    ];
    const kind = one([undefined, 'mallBigOrder', 'mallNew'] as const);
    const given = kind && world.coupons.give(customer, { kind });
    const coupon = given ? [{ couponNo: given.codeId, couponName: '' }] : [];
    // Lets the server work out the price, so that the order is submitted with the total and
    // shipping fee that the server itself has quoted.
    const { data } = await computerMallMerchandise({
      items: items.map(({ quantity: itemCount, ...item }) => ({ ...item, itemCount })),
      coupon: coupon.map((chosen) => ({ ...chosen, couponId: given?.id ?? 0 })),
    });
    const { actuallyPayment: totalFee = 0, shippingFee = 0 } = data ?? {};
    return { client: 2, addressId, items, coupon, shippingFee, totalFee, remark: '' };
  }

  const steps = {
    async order() {
      const cups = one([1, 2, 3]);
      const items = [{ product_id: 1041, price: 16, quantity: cups }];
      const query = { appId: 100001, shopId: 1, isTake: 0 as const, items };
      // The leading undefined makes the customer sometimes order without a coupon even if some are
      // usable, and keeps the list from being empty.
      const chosen = one([undefined, ...world.coupons.usableFor(customer, query)]);
      const products = [ordered(10411, cups)];
      const coupon_library_id = chosen && String(chosen.coupon.id);
      // In yuan: 3 cups cost 48, and with a discount of 5 the form says 43.
      const total_fee = cups * 16 - (chosen?.discount ?? 0);
      const forms = {
        zolveaOrder: orderForm({ products, coupon_library_id, total_fee }),
        ...(next() < 0.5 && { shoppingMallOrder: await parcel() }),
      };
      // Unlike most steps, this one must succeed, as the form is built from valid choices only.
      expect((await postCreateOrder(forms)).code).toBe(0);
      // Submitting again makes a second order, unless the coupon is already in use.
      if (next() < 0.1) await postCreateOrder(forms);
    },
    async pay() {
      const order = latest();
      // The wallet is listed twice, which gives it half of the attempts. The two channels get a
      // quarter each.
      const trade_type = one(['APP', 'ALIPAY', 'CENTER', 'CENTER'] as const);
      const selectWallet = trade_type === 'CENTER';
      const request = { trade_type, selectWallet, is_app: 1 };
      if (order) read(order, await postOrderpayment({ orderNo: order.no, ...request }));
    },
    async payLater() {
      const order = latest();
      if (order) read(order, await postAgainOrderPayment(order.no));
    },
    async typePassword() {
      // Mostly the latest wallet payment, sometimes the one before it, which may be out of date.
      // Without any, the empty string is sent. The answer isn't checked here, as a refusal is
      // allowed.
      const tradeNo = shares.at(next() < 0.9 ? -1 : -2) ?? '';
      const userId = customer.record.id;
      await postTradeConfirm({ password, paymentChannel: 'ZOLVEA_ONLINE', tradeNo, userId });
    },
    /** Sometimes pays an old attempt, as in an app that was left open. */
    payInChannel() {
      // Half of the notices concern the newest reference and a quarter each the second and third
      // newest. References are never removed, so a payment can be reported again, or after its
      // order was canceled.
      world.payments.notice(
        references.at(-one([1, 1, 2, 3])) ?? '',
        one(['paid', 'paid', 'failed']),
      );
    },
    async cancel() {
      const order = latest();
      if (order) await postCancelOrder({ orderNo: order.no, reason: '' });
    },
    async refundDrinks() {
      const order = one(orders());
      const why = { reason_tag: ['Made wrong'], reason: 'It was cold', image_id: [] };
      if (order) await postOrderRefund({ order_id: String(order.id), ...why });
    },
    async refundGoods() {
      const order = one(orders().filter(({ mall }) => mall));
      if (!order) return;
      // The server numbers the lines of an order from a hundred times its id. For order 7 this
      // picks 700, 701 or 702, one for each of the three items in a parcel.
      const orderItemId = String(order.id * 100 + one([0, 1, 2]));
      await postMallOrderRefund({
        orderNo: order.no,
        refundOrderNo: order.no,
        refundType: 2,
        refundReason: 'Another reason',
        refundGist: 'Too many',
        imgRefundReason: [],
        requestItemDTOS: [{ orderItemId, itemNo: '', itemCount: 1 }],
      });
    },
    async buyCard() {
      const onSale = designs.flatMap(({ denominations }) => denominations);
      const { id: skuId, price } = one(onSale.filter(({ stock }) => stock));
      // Designs hold prices in cents, while the order takes yuan.
      const { no } = world.giftCardSales.order(customer, { skuId, price: price / 100 });
      const trade_type = one(['APP', 'ALIPAY'] as const);
      const { data } = await postOrderpayment({ orderNo: no, trade_type, is_app: 1 });
      // Only notes the reference. The purchase stays unpaid until `payInChannel` happens to report
      // it.
      for (const { payType, preCreateData } of data ?? []) {
        if (payType === 'APP') references.push(preCreateData?.prepayId ?? '');
        if (payType === 'ALIPAY') references.push(preCreateData?.transNo ?? '');
      }
    },
    async giveCard() {
      const [card] = waitingCards();
      const { data } = card ? await getSenderCode({ cardNo: card.no, remark: '' }) : {};
      if (data) links.push(data.tradeNo);
    },
    async withdrawCard() {
      const card = one(waitingCards());
      if (card) await postSenderCodeCancel(card.no);
    },
    takeCard() {
      // Half of the attempts use the newest link; the others go back to the second or fifth
      // newest, which may have been used or withdrawn since. The customer may also take a card
      // back by the customer's own link.
      const code = links.at(-one([1, 1, 2, 5]));
      if (code) trying(() => world.giftCards.take(one([friend, customer]), code));
    },
    async activateCard() {
      const card = one(waitingCards());
      if (card) await postGiftCardActive(card.no);
    },
    friendUsesCard() {
      const card = one(waitingCards(friend));
      if (!card) return;
      const { giftCards } = world;
      // These are functions, so that nothing happens before `trying` calls the chosen one and can
      // catch its refusal.
      const use = one([
        () => links.push(giftCards.offer(friend, card.no, '').code),
        () => giftCards.withdraw(friend, card.no),
        () => giftCards.activate(friend, card.no),
      ]);
      trying(use);
    },
    /** The customer or the friend adds the printed card. Only the first can. */
    addPrintedCard() {
      const owner = one([customer, friend]);
      trying(() => world.exchangeCodes.exchangeCard(owner, printed, cardPassword));
    },
    /** Lets a card expire. Its money is on hold unless an order that the card paid is refunded. */
    endCard() {
      const card = one(world.giftCards.of(customer));
      // Sets the end to the present instead of waiting, as the clock moves far less in a run than
      // a card lasts.
      if (card) card.endsAt = world.clock.now();
    },
    /** Pays with a pay code. Sometimes the friend does. */
    payAtTill() {
      // In cents. The customer pays in two of three cases.
      const [payer, amount] = [one([customer, customer, friend]), one([300, 1700, 4000])];
      const text = world.payCodes.issue(payer, true);
      // Some payments go through on scanning alone, others need the password first.
      if (world.payCodes.scan(text, amount) === 'password') {
        trying(() => world.payCodes.confirm(payer, text, password));
      }
      // Looks at the trade instead of the outcome of `confirm`, so that payments without a
      // password count and refused ones don't. `faultsOf` and `faultsOfCards` rely on these
      // totals.
      if (world.payCodes.tradeOf(payer, text)?.isPaid) {
        tills.set(payer, (tills.get(payer) ?? 0) + amount);
      }
    },
    refundCard() {
      const purchase = one(world.giftCardSales.boughtBy(customer));
      if (purchase) trying(() => world.giftCardSales.refund(purchase, next() < 0.7));
    },
    decide() {
      const refund = one(world.refunds.everyones());
      if (refund) world.refunds.bringTo(refund, one(['REFUNDED', 'REFUNDED', 'REFUSED']));
    },
    wait() {
      // Moves the clock by 6 seconds up to 10 hours, so that some deadlines pass and others don't.
      world.clock.set(world.clock.now() + one([0.1, 1, 1, 5, 16, 600]) * minute);
      // Changing the clock alone doesn't carry out what has become due.
      world.catchUp();
    },
    /** Queues for one of the few pieces in a flash sale, and waits for the result. */
    async lineUp() {
      const kind = one(['cards', 'goods'] as const);
      const isNew = !sales.length || next() < 0.5;
      // With a single piece and at most one rival, sales run out quickly. Returning to an old sale
      // in about half of the cases tests queues for pieces that are gone.
      if (isNew) sales.push(flashSales.start({ kind, pieces: 1, rivals: one([0, 1]) }));
      const activityNo = one(sales);
      const sale = flashSales.saleNamed(activityNo);
      const { productId, skuId, price, card } = one(sale.plan.articles);
      await getSeckillLineUpCheck({
        ...{ activityNo, productId, skuId, quantity: 1, addrNo: `FS${saleAddressId}` },
        productType: card ? 0 : 1,
        totalFee: (price + flashSales.shippingOf(sale, productId)) / 100,
      });
      // Six seconds, after which the result of the queue can be handled in the same step.
      world.clock.set(world.clock.now() + minute / 10);
      world.catchUp();
    },
    async payWon() {
      const won = flashSales.placesOf(customer).find(({ place }) => stateOf(place) === 'won');
      const { data } = await checkPaymentNo(won?.place.no ?? '');
      const { weChatPayUnifiedOrderDto: wechat, aliPayUnifiedOrderDto: alipay } = data ?? {};
      // Keeps the references of both channels for the same piece, so later notices may report
      // either of them, or both, as paid.
      if (wechat && alipay) references.push(wechat.prepayId, alipay.transNo);
    },
    /** Completes a paid order, the drinks as well as the parcel. */
    receive() {
      const order = one(orders().filter(({ paidAt }) => paidAt));
      for (const state of ['TRADE_CLOSED', 'ACCEPTANCE']) {
        if (order) world.orders.bringTo(order, state);
      }
    },
    /** Sometimes includes orders that already have an invoice, and sometimes asks twice at once. */
    async askForInvoice() {
      const kind = one([requestType.teaOrder, requestType.mart, requestType.giftCard]);
      const { open, done } = world.invoices.listsOf(customer, kind);
      const nos = [...open, ...done].slice(0, one([1, 2, 5])).map(({ no }) => no);
      // Sometimes leaves out the first purchase. If just one was chosen, the request goes out with
      // no orders at all.
      const orderNumbers = next() < 0.8 ? nos : nos.slice(1);
      const wish = { ...invoiceTitle, userTakeEmail: one(emails) };
      const ask = () => applyInvoice({ ...wish, invoiceOrderType: kind, orderNumbers });
      // The second request starts before the first has been answered, so the two compete for the
      // same purchases.
      await Promise.all(next() < 0.3 ? [ask(), ask()] : [ask()]);
    },
    async allowInvoice() {
      const open = world.invoices.listsOf(customer, requestType.teaOrder).open;
      const orderNumbers = open.map(({ no }) => no).join();
      const { data } = await requestOpenInvoice({ invoiceType: 0, orderNumbers });
      if (data?.invoiceId) allowances.push(data.invoiceId);
      // May pick an id that was confirmed or declined before, as ids stay in the list.
      const allowance = one(allowances);
      if (allowance) world.invoices.confirm(allowance, next() < 0.8);
    },
    async mendInvoice() {
      const invoiceOrderNo = one(world.invoices.of(customer))?.no;
      if (invoiceOrderNo) await reapply({ invoiceOrderNo, userTakeEmail: one(emails) });
    },
    async leaveWon() {
      // Takes any place in a queue that has an order number, paid or not.
      const place = one(flashSales.placesOf(customer))?.place;
      if (place?.no) await postCancelSeckillOrder(place.no, place.article.skuId);
    },
  };
  const names = Object.keys(steps) as (keyof typeof steps)[];
  const paying = ['pay', 'payLater', 'payWon', 'typePassword', 'payInChannel'] as const;
  const giving = ['buyCard', 'payInChannel', 'giveCard', 'takeCard', 'friendUsesCard'] as const;
  const buying = ['order', 'pay', 'payInChannel', 'receive'] as const;
  const invoicing = [...buying, 'askForInvoice', 'wait', 'refundDrinks', 'refundGoods'] as const;
  /** Each run often repeats the steps of one subject: giving cards, paying, or invoices. */
  const often = [giving, paying, invoicing][seed % 3] ?? paying;
  return {
    customer,
    friend,
    references,
    tills,
    sales,
    steps,
    // The 27 steps are listed once and the favored ones three more times. With the 5 steps for
    // giving cards there are 42 entries, so `giveCard` has 4 chances in 42 and `cancel` has 1.
    choose: () => one([...names, ...often, ...often, ...often]),
  };
}

/** Value of all cards that the customer has activated, and what is left of it. */
function moneyOnCards(customer: Customer) {
  const { giftCards } = standIn().world;
  const active = giftCards.of(customer).filter(({ activatedAt }) => activatedAt);
  // The difference between `got` and `left` is what was spent with the cards. Cards that wait for
  // activation are left out, as they can't pay yet.
  return { got: sumOf(active, ({ amount }) => amount), left: sumOf(active, giftCards.balanceOf) };
}

/** Each card must have one holder, belong to a paid purchase, and neither lose nor gain money. */
function faultsOfCards({ customer, friend, tills }: ReturnType<typeof wanderer>, taken: Taken) {
  const { giftCards, giftCardSales } = standIn().world;
  const isOver = (card: Card) => ['void', 'expired'].includes(giftCards.stateOf(card));
  const { got, left: friendsRest } = moneyOnCards(friend);
  const purchases = giftCardSales.everyones();
  return [
    ...(got - friendsRest === tills.get(friend) ? [] : ['the friend’s cards lost or gained money']),
    ...giftCards.everyones().flatMap((card) => {
      const lists = [customer, friend].flatMap((one) => Object.values(giftCards.listsOf(one)));
      const places = lists.flat().filter((one) => one === card).length;
      const left = giftCards.balanceOf(card);
      const wrong = {
        'is in several hands, or in none': places !== (isOver(card) ? 0 : 1),
        'has lost or gained money': left < 0 || left > card.amount,
        'could be spent by two': !!card.activatedAt && !!giftCards.openGift(card),
      };
      return Object.entries(wrong).flatMap(([fault, is]) => (is ? `card ${card.no} ${fault}` : []));
    }),
    ...purchases.flatMap(({ no, price, card, refund }) => {
      // What the channels took for this purchase, less what they gave back. It must equal the
      // price while the buyer's purchase stands. If there is no card, or the refund is done, it
      // must be 0, so a payment that came too late has to be returned.
      const paid = taken('amount', no) - taken('returned', no);
      const isRight = paid === (card && refund !== 'done' ? price : 0);
      return isRight ? [] : `${no}: ${paid} were paid for a card of ${price}`;
    }),
  ];
}

/** Customers must have exactly the pieces that they paid for, and no sale may exceed its stock. */
function faultsOfSales({ customer, sales }: ReturnType<typeof wanderer>, taken: Taken) {
  const { flashSales, giftCardSales, orders } = standIn().world;
  const all = sales.map((no) => flashSales.saleNamed(no));
  const oversold = all.filter((sale) => sale.plan.articles.some((one) => sale.leftOf(one) < 0));
  const own = all.flatMap(({ places }) => places.filter((place) => place.customer === customer));
  return [
    ...oversold.map(({ plan }) => `${plan.no} has sold more than there was`),
    ...own.flatMap((place) => {
      const { no = '', paidAt, article } = place;
      // A card is held through its purchase, goods through an order of the same number.
      const held = article.card ? giftCardSales.find(customer, no)?.card : orders.byName(no);
      const price = paidAt ? flashSales.totalOf(place) : 0;
      // Possession and payment must go together. Uses the amount taken without subtracting
      // returns, so a refund after the purchase doesn't matter here. For an unpaid place, nothing
      // may be held or taken.
      const isRight = !!held === !!paidAt && taken('amount', no) === price;
      return isRight ? [] : `${no}: won for ${price}, ${held ? 'and held' : 'and not held'}`;
    }),
  ];
}

/** A purchase may be on one valid invoice only, for no more than the channels have kept. */
function faultsOfInvoices({ customer }: ReturnType<typeof wanderer>, taken: Taken) {
  const { invoices } = standIn().world;
  // Brings invoices up to date first, so that the states read next are current.
  invoices.catchUp();
  const valid = invoices.of(customer).filter(({ state }) => state === 'issued');
  const printed = valid.flatMap(({ papers }) => papers.flatMap(({ purchases }) => purchases));
  return [...new Set(printed.map(({ no }) => no))].flatMap((no) => {
    const own = printed.filter((purchase) => purchase.no === no);
    const kept = taken('amount', no) - taken('returned', no);
    const invoiced = sumOf(own, ({ amount }) => amount);
    // One order may appear on two invoices if they cover different kinds, such as its drinks and
    // its goods. Two entries of one kind give 1 < 2 and are reported.
    const isTwice = new Set(own.map(({ kind }) => kind)).size < own.length;
    if (isTwice) return `${no} has two invoices`;
    return invoiced > kept ? `${no}: invoices for ${invoiced}, of which ${kept} are kept` : [];
  });
}

/**
 * Sum in cents over the paid trades for one order number. Open and failed trades don't count.
 */
type Taken = (name: 'amount' | 'returned', orderNo: string) => number;

/** Errors in anything that concerns the customer's money. */
function faultsOf(walk: ReturnType<typeof wanderer>): string[] {
  // Compares two totals: `spent`, what has left the customer's cards, wallet and channels, and
  // `owed`, what orders and tills have cost. Along the way it checks the state of each order.
  const { customer, references, tills } = walk;
  const { orders, payments, wallets, coupons, refunds } = standIn().world;
  const trades = references.flatMap((reference) => payments.find(reference) ?? []);
  const takenBy: Taken = (name, no) =>
    sumOf(
      trades.filter(({ orderNo, state }) => orderNo === no && state === 'paid'),
      (trade) => cents(trade[name]),
    );
  const wallet = wallets.of(customer);
  const { got, left } = moneyOnCards(customer);
  const begun = cash + got;
  const balance = left + (wallet.cash ?? 0);
  // So far just cards and wallet; the loop adds the channels. Say an order of 3200 takes 1000 from
  // a card, 2000 from the wallet and 200 from a channel: 3000 here and 200 in the loop make 3200,
  // which is also what is owed.
  let spent = begun - balance;
  let owed = tills.get(customer) ?? 0;
  const faults = trades
    .filter(({ amount, returned }) => cents(returned) > cents(amount))
    .map(({ orderNo }) => `${orderNo}: a payment gave back more than it took`);

  for (const order of orders.of(customer)) {
    const { no, payment, paidAt, canceledAt, tea, mall } = order;
    const paid = order.gift + order.cash + order.channel;
    const isUnpaid = orders.isUnpaid(order);
    const back = refunds.everyones().filter((refund) => refund.order === order);
    spent += takenBy('amount', no) - takenBy('returned', no);
    // A canceled order costs nothing, so everything paid for it must be back. Otherwise refunds
    // lower the cost as soon as they have an amount paid.
    owed += canceledAt ? 0 : paid - sumOf(back, (refund) => refund.paid ?? 0);
    const isTeaHeld = !canceledAt && !isRefunded(refunds.of(order));
    // Goods are refunded line by line, and their coupon stays with the order until the last line
    // is refunded.
    const isMallHeld =
      !canceledAt && mall?.lines.some((line) => !isRefunded(refunds.of(order, line)));
    const due = [
      ...(isTeaHeld ? (tea?.coupons ?? []) : []),
      ...(mall && isMallHeld ? mall.coupons : []),
    ];
    // A coupon that was given back no longer carries the order's number, so the count must match
    // what is due.
    const held = coupons.of(customer).filter(({ orderNo }) => orderNo === no);
    // An unpaid order may be paid in part, but a paid one must match exactly. A coupon must be
    // reserved but unused while the order is unpaid, and used afterwards; `isUsed === isUnpaid`
    // holds when either is violated.
    const wrong = {
      'is paid in part, or twice': paid > payment || (!!paidAt && paid < payment),
      'misses what a channel took': takenBy('amount', no) !== order.channel,
      'can be paid, and is closed':
        !isUnpaid && trades.some(({ orderNo, state }) => orderNo === no && state === 'open'),
      'has lost its coupon, or kept it': held.length !== due.length,
      'holds a coupon that is used too early or not at all': held.some(
        ({ isUsed }) => isUsed === isUnpaid,
      ),
    };
    for (const [fault, is] of Object.entries(wrong)) if (is) faults.push(`${no} ${fault}`);
  }
  const recorded = sumOf(wallet.movements, ({ amount }) => amount);
  // The opening balance isn't among the movements. With one movement of -1600, the wallet must
  // hold 2000 - 1600 = 400.
  if (cash + recorded !== wallet.cash) faults.push('the records don’t add up to the balance');
  if (spent !== owed) faults.push(`the customer has spent ${spent} on what costs ${owed}`);
  const subjects = [faultsOfCards, faultsOfSales, faultsOfInvoices];
  return [...faults, ...subjects.flatMap((faultsIn) => faultsIn(walk, takenBy))];
}

// Sixty seeds cover each combination of favored steps and the friend's full or empty set of cards
// ten times.
test.each(Array.from({ length: 60 }, (_, index) => index + 1))(
  'all amounts add up after any sequence of actions (%i)',
  async (seed) => {
    // Comes before the wanderer, so that everything the wanderer creates is dated from the same
    // moment: 10:00 in China.
    standIn().world.clock.set(Date.parse('2026-12-23T02:00:00Z'));
    const walk = wanderer(seed);
    const done: string[] = [];
    while (done.length < 200) {
      const name = walk.choose();
      await walk.steps[name]();
      done.push(name);
      // Checking after each step, not just at the end, makes the last name in `done` the step that
      // caused the fault.
      const faults = faultsOf(walk);
      // `done` is on both sides, so it can't cause a failure itself, but the message then shows
      // the steps that led there.
      expect({ done, faults }).toEqual({ done, faults: [] });
    }
  },
);
