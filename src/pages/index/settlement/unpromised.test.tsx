import { act } from '@testing-library/react-native';
import { feedbackState } from '#/framework/feedbackState';
import { settled, standIn } from '#/testing/setup';
import {
  fill,
  later,
  openCheckout,
  openForNewMember,
  orderEndsOf,
  press,
  topLayer,
} from '#/testing/wholeApp';
import type { Customer } from '../../../../server/world/customers';

// Nobody promises what the server says of an earlier order. It may never keep customers from ordering.

const order = '/api/service-order/vip';
const detail = `${order}/mart/order/detail`;
const prepay = `${order}/combination/prepay`;

let customer: Customer;
beforeEach(async () => {
  customer = await openForNewMember();
  said = undefined;
});

const answer = (next: Parameters<ReturnType<typeof standIn>['switches']['answer']>[0]) =>
  standIn().switches.answer({ times: 99, ...next });

const pay = async () => {
  await later();
  await press('付款');
};

/** Pays, if the payment app has opened. */
async function confirm() {
  if (topLayer()?.texts.includes('确认支付')) await press('确认支付');
  else said = feedbackState.shown?.title;
}
let said: string | undefined;

async function open() {
  await act(() => fill(1));
  await openCheckout();
  await act(settled);
}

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
  await open();
  await pay();
  await press('支付失败');
  for (let tap = 0; tap < 5 && !topLayer()?.texts.includes('确认支付'); tap += 1) await pay();
  await confirm();
  expect([said, ...orderEndsOf(customer)]).toEqual([undefined, 'paid', 'over']);
});

test('an order whose payment a busy server turns away is kept', async () => {
  await open();
  answer({ path: prepay, code: 500_001, times: 2 });
  for (let tap = 0; tap < 5 && !topLayer()?.texts.includes('确认支付'); tap += 1) await pay();
  await confirm();
  expect([said, ...orderEndsOf(customer)]).toEqual([undefined, 'paid']);
});

test.each([{ data: null }, { code: 500 }])(
  'an order of yesterday of which the server says nothing bars no other: %o',
  async (says) => {
    await open();
    await pay();
    await press('取消');
    jest.setSystemTime(Date.now() + 24 * 60 * 60_000);
    standIn().world.catchUp();
    answer({ path: detail, ...says });
    await open();
    await pay();
    await confirm();
    expect([said, ...orderEndsOf(customer)]).toEqual([undefined, 'paid', 'over']);
  },
);
