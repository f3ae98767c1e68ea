import { act, fireEvent, screen } from '@testing-library/react-native';
import * as ImagePicker from 'expo-image-picker';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { AppConfig } from '#/config/appConfig';
import { hideToast } from '#/framework/feedbackState';
import { setUpApp } from '#/framework/setup';
import * as stack from '#/framework/stack';
import { endSession, logInAgain, signIn } from '#/testing/customer';
import { orderMugs, placeOrder } from '#/testing/order';
import { paidParty } from '#/testing/party';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { smallApp } from '#/testing/smallApp';
import { callsTo, pass, press } from '#/testing/steps';
import type { Customer } from '../../../../server/world/customers';
import type { Refund } from '../../../../server/world/refunds/refund';
import RefundApplyPage from './index';

jest.mock('expo-image-picker');

const redirect = jest.spyOn(Navigator, 'redirect').mockImplementation(() => {});
const send = '/api/service-order/vip/order/refund';
const label = '/api/service-portal/vip/refund-label/list';

let customer: Customer;
let page: RefundApplyPage;

beforeEach(() => {
  redirect.mockClear();
  customer = signIn();
});
afterEach(() => {
  page.dispose();
  hideToast();
});
const write = (text: string) =>
  fireEvent.changeText(screen.getByPlaceholderText(/Tell us what happened/), text);

async function open(params: ConstructorParameters<typeof RefundApplyPage>[0]) {
  page = new RefundApplyPage(params);
  await showPage(page);
}

/** Opens the form for drinks that are being made. */
async function openForDrinks(change = {}) {
  const { id, no } = await placeOrder();
  const { orders, refunds } = standIn().world;
  const order = orders.find(customer, no);
  orders.bringTo(order, 'WAIT_SELLER_SEND_GOODS');
  await open({ orderId: id, orderNo: no, pagefrom: 'ZOLVEA', ...change });
  return { no, refund: () => refunds.of(order) as Refund };
}

async function addPhoto() {
  jest.mocked(ImagePicker.launchImageLibraryAsync).mockResolvedValue({
    canceled: false,
    assets: [{ uri: `${AppConfig.hosts.cdn}/lang/1/hashKey.json` } as ImagePicker.ImagePickerAsset],
  });
  await press(/^Add photo/);
  await press(/Choose a photo/);
}

test('an amount that the server doesn’t name isn’t shown as ￥0', async () => {
  const path = '/api/service-order/vip/mart/order/detail';
  const items = [{ name: 'Oolong milk tea' }];
  standIn().switches.answer({ path, data: { orderInfo: { payment: '', items } } });
  await open({ orderNo: '1', pagefrom: 'ZOLVEA' });
  expect(screen.getByText(/^Oolong milk tea/)).toBeOnTheScreen();
  expect(screen.queryByText(/￥/)).toBeNull();
});

test('a request needs a reason and an explanation, and is sent once', async () => {
  const { no, refund } = await openForDrinks();
  await press('Submit');
  expect(screen.getByText('Choose a reason and tell us what happened')).toBeOnTheScreen();
  await press('I waited too long', 'radio');
  await press('Submit');
  expect(refund()).toBeUndefined();

  await addPhoto();
  write(' ');
  const button = screen.getByRole('button', { name: 'Submit' });
  fireEvent.press(button);
  fireEvent.press(button);
  await act(settled);
  expect(callsTo(send)).toHaveLength(1);
  expect(refund()).toMatchObject({
    reason: 'I waited too long',
    words: ' ',
    pictures: [expect.stringMatching(/^\/uploads\//)],
  });
  expect(redirect.mock.calls).toEqual([
    [`/pages/code/refund_cause/index?type=refundCause&orderNo=${no}`],
  ]);
});

test('the form says first what is refunded, how, and what else ends with it', async () => {
  await openForDrinks();
  for (const text of [
    'Full refund 2 items',
    'Jasmine milk tea x2',
    'Online payment',
    /you won't get them/,
    /Only want a part/,
  ]) {
    expect(screen.getByText(text)).toBeOnTheScreen();
  }
  expect(screen.getAllByText('￥32.00')).toHaveLength(2);
});

test('what the draw of a group order has paid back isn’t refunded again', async () => {
  const { clock, customers, orders, partyDraws: draws } = standIn().world;
  const friend = customers.add({ phone: '13800000002' });
  const cups: Parameters<typeof paidParty>[0] = [
    [customer, 1],
    [friend, 2],
  ];
  const { no, order } = paidParty(cups, { shop_id: 15 });
  draws.nextWinner = friend.record.id;
  draws.draw(customer, no);
  orders.bringTo(order, 'TRADE_CLOSED');
  const read = async () => {
    await open({ orderNo: no, pagefrom: 'ZOLVEA' });
    return screen.getAllByText(/￥/).map(({ props }) => props.children);
  };
  expect(await read()).toEqual(['￥48.00', '￥48.00']);
  clock.set(clock.now() + 2 * 60_000);
  standIn().world.catchUp();
  expect(await read()).toEqual(['￥16.00', '-￥32.00', '￥16.00']);
});

test('drinks ordered with goods are refunded alone; the form works without knowing the order', async () => {
  const { orders } = standIn().world;
  const order = await orderMugs(customer);
  orders.bringTo(order, 'WAIT_SELLER_SEND_GOODS');
  standIn().switches.answer({ path: '/api/service-order/vip/mart/order/detail', code: 500 });
  await open({ orderId: String(order.id), orderNo: order.no, pagefrom: 'ZOLVEA' });
  expect(screen.getAllByRole('radio')).not.toHaveLength(0);
  await press('Reload');
  expect(screen.getByText('Refund of all drinks 1 item')).toBeOnTheScreen();
  expect(screen.getAllByText('￥16.00')).not.toHaveLength(0);
});

test('whose session has ended logs in first and then reads what is refunded', async () => {
  const { no } = await placeOrder();
  endSession();
  await open({ orderNo: no, pagefrom: 'ZOLVEA' });
  expect(screen.getByText(/^Log in to order/)).toBeOnTheScreen();
  await act(async () => {
    logInAgain(customer);
    await settled();
  });
  expect(screen.getByText('Full refund 2 items')).toBeOnTheScreen();
});

test('whose session has ended logs in first, and the photo is uploaded then', async () => {
  const { refund } = await openForDrinks();
  await press('I waited too long', 'radio');
  write('Half an hour');
  endSession();
  await addPhoto();
  expect(screen.getByText(/^Log in to order/)).toBeOnTheScreen();
  expect(screen.queryByText(/Couldn't upload/)).toBeNull();
  await act(async () => {
    logInAgain(customer);
    await settled();
  });
  expect(screen.getByText('1/3')).toBeOnTheScreen();
  await press('Submit');
  expect(refund().pictures).toHaveLength(1);
});

test('a request is only sent without a photo that wasn’t uploaded if the customer agrees', async () => {
  const { refund } = await openForDrinks();
  await press('I waited too long', 'radio');
  write('Half an hour');
  standIn().switches.answer({ path: '/api/upload/image', code: 500 });
  await addPhoto();
  expect(screen.getByText(/Couldn't upload/)).toBeOnTheScreen();
  await press('Submit');
  expect(screen.getByText(/^A photo wasn't uploaded/)).toBeOnTheScreen();
  await press('Cancel');
  expect(refund()).toBeUndefined();

  await press('Submit');
  fireEvent.press(screen.getAllByRole('button', { name: 'Submit' }).at(-1) ?? {});
  await act(settled);
  expect(refund()).toMatchObject({ words: 'Half an hour', pictures: [] });
});

test('who doesn’t wait for a slow photo keeps the form, is asked about the photo later, and can add it again', async () => {
  const { refund } = await openForDrinks();
  setUpApp(smallApp({}, []));
  const leave = jest.spyOn(stack, 'leavePage').mockImplementation(() => {});
  const upload = '/api/upload/image';
  write('Half an hour');
  standIn().switches.answer({ path: upload, delay: 30_000 });
  await addPhoto();
  await pass(10_000);
  await press("Don't wait");
  expect(leave).not.toHaveBeenCalled();
  expect(screen.getByText(/Couldn't upload/)).toBeOnTheScreen();

  await press('I waited too long', 'radio');
  await press('Submit');
  expect(screen.getByText(/^A photo wasn't uploaded/)).toBeOnTheScreen();
  // The photo arrives after all, and the customer takes another one.
  await pass(20_000);
  expect(screen.queryByText('1/3')).toBeNull();
  await press('Cancel');
  await addPhoto();
  expect(screen.getByText('1/3')).toBeOnTheScreen();
  await press('Submit');
  expect(refund()).toMatchObject({ words: 'Half an hour', pictures: [expect.any(String)] });
  expect([callsTo(upload).length, callsTo(send).length]).toEqual([2, 1]);
});

test.each([
  ['false', '1'],
  ['true', '2'],
])('reasons depend on the kind of order (delivered: %s)', async (isTake, orderType) => {
  await openForDrinks({ isTake });
  expect(callsTo(label)).toMatchObject([{ query: { orderType, showChannel: '1' } }]);
});

test('after a refusal or a lost response the form is unchanged and can be sent again', async () => {
  const { refund } = await openForDrinks({ isTake: 'true' });
  await press('It was spilled', 'radio');
  write('All over the bag');
  standIn().switches.answer({ path: send, code: 1, msg: 'Too many requests' });
  await press('Submit');
  expect(screen.getByText('Too many requests')).toBeOnTheScreen();
  standIn().switches.answer({ path: send, none: true });
  await press('Submit');
  expect(redirect).not.toHaveBeenCalled();
  await press('Submit');
  expect(redirect).toHaveBeenCalledTimes(1);
  expect(refund().words).toBe('All over the bag');
});

test('a failure is shown even after the form was closed', async () => {
  await openForDrinks();
  await press('I waited too long', 'radio');
  write('Half an hour');
  standIn().switches.answer({ path: send, code: 1, msg: 'Too many requests' });
  fireEvent.press(screen.getByRole('button', { name: 'Submit' }));
  act(() => page.dispose());
  await act(settled);
  expect(screen.getByText('Too many requests')).toBeOnTheScreen();
});

test.each([
  ['refused', { code: 500 }],
  ['empty', { data: [] }],
  ['malformed', { data: [{ name: 'x' }] }],
])('%s reasons from the server are replaced by the app’s own', async (_, answer) => {
  standIn().switches.answer({ path: label, ...answer });
  await openForDrinks();
  expect(screen.getAllByRole('radio')).toHaveLength(6);
});

/** Passes goods to the form, as the order page does. */
const leave = (refundOrderNo: string) => {
  const goods = [
    { id: '7', itemNo: '3003', itemName: 'Mug', thumbnail: '', itemCount: 2, payFee: 1 },
  ];
  GetRoutePassParamSingleton().mallRefundGoods = { refundOrderNo, goods };
};

test('department store goods offer reasons of their own', async () => {
  leave('S1');
  await open({ pagefrom: 'SHOPPING_MALL', orderNo: 'S1' });
  await press('There is no tracking record', 'radio');
  write('Nothing came');
  const path = '/api/service-order/vip/mart/order/orderRefund';
  standIn().switches.answer({ path, data: { refundOrderNo: 'R9' } });
  await press('Submit');
  expect(JSON.parse(String(callsTo(path)[0]?.body))).toEqual({
    imgRefundReason: [],
    orderNo: 'S1',
    refundOrderNo: 'S1',
    refundGist: 'Nothing came',
    refundReason: 'There is no tracking record',
    refundType: null,
    requestItemDTOS: [{ itemCount: 2, itemNo: '3003', orderItemId: '7' }],
  });
  expect(redirect).toHaveBeenCalledWith('/pages/code/refund_detail/index?refundOrderNo=R9');
});

test('a refund whose number is unknown can be found at the order, on the page below', async () => {
  const back = jest.spyOn(Navigator, 'back').mockImplementation(() => {});
  leave('S1');
  await open({ pagefrom: 'SHOPPING_MALL', orderNo: 'S1' });
  await press('Another reason', 'radio');
  write('Cold');
  standIn().switches.answer({ path: '/api/service-order/vip/mart/order/orderRefund', data: null });
  await press('Submit');
  expect(back).toHaveBeenCalledTimes(1);
  expect(redirect).not.toHaveBeenCalled();
  back.mockRestore();
});

test('goods of another order aren’t sent, and the customer sees an error', async () => {
  leave('S1');
  await open({ pagefrom: 'SHOPPING_MALL', orderNo: 'M2' });
  await press('Another reason', 'radio');
  write('Cold');
  await press('Submit');
  expect(screen.getByText(/Something went wrong/)).toBeOnTheScreen();
  expect(callsTo('/api/service-order/vip/mart/order/orderRefund')).toEqual([]);
});

test('an earlier request fills the form and is updated', async () => {
  leave('R5');
  const back = jest.spyOn(Navigator, 'back').mockImplementation(() => {});
  const own = 'https://pictures.example/a';
  const changeStatus = JSON.stringify({
    refundReason: 'Another reason',
    refundGist: 'Too big',
    refundReasonImgPaths: [own, 'javascript:b'],
  });
  await open({ pagefrom: 'SHOPPING_MALL', isChange: 'true', refundType: '1', changeStatus });
  const path = '/api/service-order/vip/mart/order/refundUpdate';
  standIn().switches.answer({ path, data: null });
  await press('Submit');
  expect(JSON.parse(String(callsTo(path)[0]?.body))).toMatchObject({
    imgRefundReason: [own],
    refundGist: 'Too big',
    refundReason: 'Another reason',
    refundType: 1,
    refundOrderNo: 'R5',
  });
  expect(back).toHaveBeenCalledTimes(1);
});
