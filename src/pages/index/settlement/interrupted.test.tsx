import { routes } from '#/config/routes';
import { numbers } from '#/testing/numbers';
import { loseAnswerOf, standIn } from '#/testing/setup';
import { type Habits, Shopper } from '#/testing/shopper';

const order = '/api/service-order/vip/mart/order';
const submit = '/api/service-order/vip/mart/combine/submit';
const prepay = '/api/service-order/vip/combination/prepay';
const minute = 60_000;

const customers = {
  'in the mainland': { shopId: 1 },
  'in Japan': { shopId: 101 },
  'in Hong Kong, paying by card': { shopId: 61, hasCard: true },
  'of the department store': { shopId: 1, isDirect: true },
  'with a gift card and a coupon': { shopId: 1, gift: 500, hasCoupon: true },
  'in Macau, who likes what members get cheaper in twos': { shopId: 71, likes: [1023, 1012] },
  'in Singapore who orders for a friend, too': { shopId: 81, hasFriend: true },
} satisfies Record<string, Habits>;
type Who = keyof typeof customers;

/** What a customer can do, and what can happen to them. A step returns false if it can't happen now. */
const steps = {
  'chooses something': (me) => me.isFree && me.choose(),
  'chooses another drink, and orders only that': (me) =>
    me.isFree && me.choose(1, { isOnly: true }),
  'taps on “pay”': (me) => me.isFree && me.pay(),
  'taps on “pay”, and the response to the order is lost': (me) =>
    me.isFree && me.pay(() => loseAnswerOf(submit)),
  'taps on “pay”, and the order never arrives': (me) =>
    me.isFree && me.pay(() => standIn().switches.answer({ path: submit, none: true })),
  'taps on “pay”, and the response to the payment is lost': (me) =>
    me.isFree && me.pay(() => loseAnswerOf(prepay)),
  'taps on “pay”, and the server takes 20 s for the order': (me) =>
    me.isFree && me.pay(() => me.slowDown(submit, 20_000)),
  'taps on “pay”, and the server takes 25 s for the payment': (me) =>
    me.isFree && me.pay(() => me.slowDown(prepay, 25_000)),
  'taps on “先离开” after 10 s': (me) => me.leave(),

  pays: (me) => me.isPaying && me.press('确认支付'),
  'fails to pay': (me) => me.isPaying && me.press('支付失败'),
  'cancels the payment': (me) => me.isPaying && me.press('取消'),
  'pays in the other app, and this one hears nothing': (me) => me.payElsewhere(),

  'closes the app': (me) => me.reopen(),
  'closes the app, and the money arrives 8 s later': (me) => me.payElsewhere(8000) && me.reopen(),
  'closes the app, and the money arrives 12 s later': (me) =>
    me.payElsewhere(12_000) && me.reopen(),
  'reloads the page': (me) => me.reload(),
  'reloads the page, and the money arrives 12 s later': (me) =>
    me.payElsewhere(12_000) && me.reload(),

  'can’t load the list of orders any more': (me) => me.block(`${order}/orderLists`),
  'can’t load single orders any more': (me) => me.block(`${order}/detail`),
  'has a good connection again': (me) => me.unblock(),
  'finds the shop closed': (me) => me.closeShop(),
  'finds the shop open again': (me) => me.closeShop(false),

  'opens the menu': (me) => me.isFree && me.visit(routes.menu),
  'taps on “去付款” in the orders': (me) => me.payListed(),
  'looks at the orders': (me) => me.isFree && me.visit(routes.code),
  'waits 5 s': (me) => me.pass(5000),
  'waits a minute': (me) => me.pass(minute),
  'waits until orders expire': (me) => me.pass(16 * minute),
  'waits 40 minutes': (me) => me.pass(40 * minute),

  'answers “去支付”': (me) => me.answer('去支付'),
  'answers “取消订单”': (me) => me.answer('取消订单'),
  'answers “继续支付”': (me) => me.answer('继续支付'),
  'answers “再下一单”': (me) => me.answer('再下一单'),
  'answers “查看订单”': (me) => me.answer('查看订单'),
  'closes the question': (me) => me.close(),
  'taps on a way to pay': (me) => me.takeWay(),
} satisfies Record<string, (me: Shopper) => unknown>;

type Step = keyof typeof steps;

async function take(me: Shopper, step: Step) {
  me.story.push(step);
  const hasHappened = (await steps[step](me)) !== false;
  if (!hasHappened) me.story.pop();
  me.look();
  if (step === 'opens the menu' && me.isCalm) me.lookClosely();
  return hasHappened;
}

/** What leads back to the page, depending on what lies on top of it. */
const leaving: Step[] = [
  'cancels the payment',
  'closes the question',
  'taps on “先离开” after 10 s',
];

/** Returns to the page, whatever lies on top of it. */
async function returnToPage(me: Shopper) {
  for (let time = 0; time < 5 && !me.isFree; time += 1)
    for (const step of leaving) if (await take(me, step)) break;
}

/** However the story went, it ends well once the network does and the customer has opened the menu. */
async function end(me: Shopper) {
  await take(me, 'has a good connection again');
  await take(me, 'finds the shop open again');
  await returnToPage(me);
  await take(me, 'waits a minute');
  await returnToPage(me);
  await take(me, 'opens the menu');
  await returnToPage(me);
  me.lookClosely();

  await take(me, 'chooses something');
  for (let time = 0; time < 4 && !me.isPaying; time += 1) {
    await take(me, 'taps on “pay”');
    if (!(await take(me, 'answers “再下一单”'))) await take(me, 'closes the question');
  }
  if (!me.isPaying) me.complain('Nothing can be paid any more');
  await take(me, 'pays');
  await returnToPage(me);
  await take(me, 'opens the menu');
  me.lookClosely();
}

afterEach(() => {
  jest.restoreAllMocks();
});

/** Abroad, the answer to the question leads straight to the payment. */
const paysAfterRestart: Step[] = [
  'waits a minute',
  'answers “去支付”',
  'taps on a way to pay',
  'pays',
];

/** Rules that chance tests too rarely, each with the shortest story that has broken it. */
const stories: [rule: string, who: Who, story: Step[]][] = [
  [
    'a lost order isn’t made again while the list of orders is out of reach',
    'in the mainland',
    [
      'chooses something',
      'can’t load the list of orders any more',
      'taps on “pay”, and the response to the order is lost',
      'taps on “pay”',
    ],
  ],
  [
    'other drinks can be ordered meanwhile',
    'in the mainland',
    [
      'chooses something',
      'can’t load the list of orders any more',
      'taps on “pay”, and the response to the order is lost',
      'opens the menu',
      'chooses another drink, and orders only that',
      'taps on “pay”',
    ],
  ],
  [
    'goods that were paid in the other app aren’t for sale after a reload',
    'of the department store',
    [
      'chooses something',
      'taps on “pay”',
      'pays in the other app, and this one hears nothing',
      'reloads the page',
      'waits 5 s',
      'taps on “pay”',
    ],
  ],
  [
    'an interrupted order can be paid in Japan',
    'in Japan',
    [
      'chooses something',
      'taps on “pay”',
      'closes the app',
      'opens the menu',
      'taps on “pay”',
      'answers “去支付”',
    ],
  ],
  [
    'an interrupted order keeps its member prices',
    'in Macau, who likes what members get cheaper in twos',
    [
      'chooses something',
      'chooses something',
      'taps on “pay”',
      'closes the app',
      'opens the menu',
      ...paysAfterRestart,
    ],
  ],
  [
    'nobody loses an order because the shop has closed',
    'in Hong Kong, paying by card',
    [
      'chooses something',
      'taps on “pay”',
      'closes the app',
      'finds the shop closed',
      ...paysAfterRestart,
    ],
  ],
  [
    'nor does a group',
    'in Singapore who orders for a friend, too',
    ['chooses something', 'taps on “pay”', 'closes the app', ...paysAfterRestart],
  ],
  [
    'a gift card and a coupon count again if the payment takes too long to begin',
    'with a gift card and a coupon',
    [
      'chooses something',
      'taps on “pay”, and the server takes 25 s for the payment',
      'taps on “先离开” after 10 s',
      'taps on “pay”',
    ],
  ],
  [
    'nobody pays twice because the order takes too long',
    'in the mainland',
    [
      'chooses something',
      'taps on “pay”, and the server takes 20 s for the order',
      'taps on “先离开” after 10 s',
      'taps on “pay”',
      'waits 5 s',
      'waits 5 s',
    ],
  ],
  [
    'nobody is asked about an order whose money is on its way',
    'in the mainland',
    ['chooses something', 'taps on “pay”', 'closes the app, and the money arrives 8 s later'],
  ],
  [
    'nor is such an order cancelled for more of the same',
    'in the mainland',
    [
      'chooses something',
      'taps on “pay”',
      'closes the app, and the money arrives 12 s later',
      'chooses something',
      'taps on “pay”',
      'waits 5 s',
      'waits 5 s',
    ],
  ],
  [
    'nor paid again for the same',
    'in the mainland',
    [
      'chooses something',
      'taps on “pay”',
      'closes the app, and the money arrives 12 s later',
      'taps on “pay”',
      'waits 5 s',
      'waits 5 s',
    ],
  ],
  [
    'nor for more of the same, however long the server can’t say that it is paid',
    'in the mainland',
    [
      'chooses something',
      'taps on “pay”',
      'can’t load single orders any more',
      'pays in the other app, and this one hears nothing',
      'closes the app',
      'waits 40 minutes',
      'can’t load the list of orders any more',
      'chooses something',
      'taps on “pay”',
    ],
  ],
  [
    'nor if it was sent from the list of orders',
    'in the mainland',
    [
      'chooses something',
      'taps on “pay”',
      'cancels the payment',
      'taps on “去付款” in the orders',
      'closes the app, and the money arrives 8 s later',
    ],
  ],
  [
    'an old question doesn’t cancel an order that is paid by now',
    'in the mainland',
    [
      'chooses something',
      'taps on “pay”',
      'closes the app, and the money arrives 12 s later',
      'waits a minute',
      'answers “取消订单”',
    ],
  ],
  [
    'an old question doesn’t take the drinks out of the bag',
    'in the mainland',
    [
      'chooses something',
      'taps on “pay”',
      'closes the app',
      'waits until orders expire',
      'answers “去支付”',
    ],
  ],
  [
    'the same drinks aren’t sold again without a question',
    'in the mainland',
    [
      'chooses something',
      'taps on “pay”',
      'cancels the payment',
      'opens the menu',
      'pays in the other app, and this one hears nothing',
      'chooses something',
      'taps on “pay”',
    ],
  ],
  [
    'a reload doesn’t cancel an order that a gift card has paid in part',
    'with a gift card and a coupon',
    ['chooses something', 'taps on “pay”', 'reloads the page', 'waits a minute'],
  ],
  [
    'nor does a question about the rest take the drinks out of the bag when the order has expired',
    'with a gift card and a coupon',
    [
      'chooses something',
      'taps on “pay”',
      'cancels the payment',
      'waits until orders expire',
      'closes the question',
    ],
  ],
];

test.each(stories)('%s (a customer %s)', async (_, who, story) => {
  const me = await Shopper.meet(customers[who]);
  for (const step of story) await take(me, step);
  await end(me);
});

const names = Object.keys(customers) as Who[];
/** More stories can be told by `STORIES=50 npx jest …`. */
const count = Number(process.env.STORIES ?? 15);

/** Steps that change nothing by themselves, so that something else must follow them. */
const isPrelude = (step: Step) => /^(waits|can’t|has|finds)/.test(step);

test.each(
  Array.from({ length: count }, (_, seed) => [seed, names[seed % names.length] as Who] as const),
)('story %i: a customer %s finds goods, money and orders where they belong', async (seed, who) => {
  const next = numbers(1 + seed * 1_000_003);
  const me = await Shopper.meet(customers[who]);
  await take(me, 'chooses something');
  await take(me, 'taps on “pay”');
  let last: Step = 'taps on “pay”';
  for (let time = 0; time < 12; ) {
    const all = Object.keys(steps) as Step[];
    const step = all[Math.floor(next() * all.length)] as Step;
    if ((isPrelude(last) && isPrelude(step)) || !(await take(me, step))) continue;
    last = step;
    time += 1;
  }
  await end(me);
});
