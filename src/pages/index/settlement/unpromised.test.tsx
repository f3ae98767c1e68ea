import { feedbackState } from '#/framework/feedbackState';
import { detail, fillCheckout, orders, pay, prepay } from '#/testing/paying';
import { standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { topLayer } from '#/testing/wholeApp';

// Nobody promises what the server says of an earlier order. It may never keep customers from ordering.

beforeEach(() => {
  said = undefined;
});

const answer = (next: Parameters<ReturnType<typeof standIn>['switches']['answer']>[0]) =>
  standIn().switches.answer({ times: 99, ...next });

/** Pays, if the payment app has opened. */
async function confirm() {
  if (topLayer()?.texts.includes('确认支付')) await press('确认支付');
  else said = feedbackState.shown?.title;
}
let said: string | undefined;

/** The server takes one request for the payment of each order. */
function prepayOnce() {
  const ask = globalThis.fetch;
  const known: string[] = [];
  globalThis.fetch = async (url, init) => {
    if (!String(url).includes(prepay)) return ask(url, init);
    const { order_no: no } = JSON.parse(String(init?.body));
    if (known.includes(no)) return Response.json({ code: 1199, msg: 'Already begun' });
    known.push(no);
    return ask(url, init);
  };
}

test('an order whose payment can’t be requested again is replaced by another', async () => {
  prepayOnce();
  await fillCheckout();
  await pay();
  await press('支付失败');
  for (let tap = 0; tap < 5 && !topLayer()?.texts.includes('确认支付'); tap += 1) await pay();
  await confirm();
  expect([said, ...orders()]).toEqual([undefined, 'paid', 'over']);
});

test('an order whose payment a busy server turns away is kept', async () => {
  await fillCheckout();
  answer({ path: prepay, code: 500_001, times: 2 });
  for (let tap = 0; tap < 5 && !topLayer()?.texts.includes('确认支付'); tap += 1) await pay();
  await confirm();
  expect([said, ...orders()]).toEqual([undefined, 'paid']);
});

test.each([{ data: null }, { code: 500 }])(
  'an order of yesterday of which the server says nothing bars no other: %o',
  async (says) => {
    await fillCheckout();
    await pay();
    await press('取消');
    jest.setSystemTime(Date.now() + 24 * 60 * 60_000);
    standIn().world.catchUp();
    answer({ path: detail, ...says });
    await fillCheckout();
    await pay();
    await confirm();
    expect([said, ...orders()]).toEqual([undefined, 'paid', 'over']);
  },
);
