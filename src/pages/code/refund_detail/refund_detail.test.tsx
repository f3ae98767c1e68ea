import { act, fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import type { MallRefundDetail } from '#/api/records/refund';
import { parseQuery } from '#/framework/address';
import { hideToast } from '#/framework/feedbackState';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import type { AnyPage } from '#/framework/page';
import { signIn } from '#/testing/customer';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import LogisticsWritePage from '../logistics_write/index';
import MallRefundApplyPage from '../refund_apply_mall/index';
import RefundTypePage from '../refund_type/index';
import RefundDetailPage from './index';

const mart = '/api/service-order/vip/mart/order';
const to = jest.spyOn(Navigator, 'to').mockImplementation(() => {});
const redirect = jest.spyOn(Navigator, 'redirect').mockImplementation(() => {});
const back = jest.spyOn(Navigator, 'back').mockImplementation(() => {});

const pages: AnyPage[] = [];
const open = async (page: AnyPage) => {
  pages.push(page);
  return showPage(page);
};

const item = { itemName: 'Mug', thumbnail: '', itemCount: 2 };
const mug = { ...item, id: '7', itemNo: '3003', payFee: '59.00', originalPrice: '69.00' };
const refund: MallRefundDetail = {
  refundOrderNo: 'R1',
  status: 'ACCEPTANCE',
  refund_status: 'WAIT_EXAMINE',
  refundType: 1,
  refundFee: '118.00',
  refundReason: 'It has a flaw',
  refundGist: 'A crack & a chip',
  refundOrderRequestItemDTOS: [
    { ...item, orderItemId: '8', itemNo: '3021', itemName: 'Bag', salePrice: '49.00' },
    { ...item, orderItemId: '7', itemNo: '3003', salePrice: '59.00' },
  ],
  orderStatus: 50,
  outTransactionId: 'S1',
  closeRemainTime: 0,
};

const showRefund = (change: Partial<MallRefundDetail> = {}, refundOrderNo = 'R1') => {
  standIn().switches.answer({ path: `${mart}/refundDetail`, data: { ...refund, ...change } });
  return open(new RefundDetailPage({ refundOrderNo }));
};

beforeEach(() => {
  jest.clearAllMocks();
  signIn();
  GetRoutePassParamSingleton().mallRefundGoods = { refundOrderNo: 'S1', goods: [mug] };
});
afterEach(() => {
  for (const page of pages.splice(0)) page.dispose();
  hideToast();
});

test.each<[string, Partial<MallRefundDetail>, string[]]>([
  ['in review', {}, ['Your request is in review', 'You will find our decision here']],
  [
    'to be sent back',
    { refund_status: 'AGREE_REFUND_REQUEST', closeRemainTime: 90_061_900 },
    [
      'Approved. Please return the item',
      'Send it back within 1d 1h 1m 1s and add the tracking number',
    ],
  ],
  [
    'to be sent back at any time',
    { refund_status: 'AGREE_REFUND_REQUEST' },
    ['Approved. Please return the item', 'Add the tracking number after sending it'],
  ],
  [
    'refused',
    { refund_status: 'REFUSED', rejectReason: 'It was used' },
    ['Refund not successful', 'Why it was declined: It was used'],
  ],
  ['paid back', { refund_status: 'FULL_REFUND' }, ['Refund completed']],
  ['closed', { refund_status: 'REFUND_TIME_OUT_CLOSE' }, ['Refund closed']],
  ['without its number', { refundOrderNo: undefined }, ['R1']],
])('a refund that is %s says so, for the item that was opened', async (_, change, texts) => {
  await showRefund(change);
  for (const text of [...texts, 'Mug']) expect(screen.getByText(text)).toBeOnTheScreen();
  // The price of one mug, and the refund.
  for (const amount of ['￥59.00', '￥118.00']) expect(screen.getByText(amount)).toBeOnTheScreen();
  expect(screen.queryByText('Bag')).toBeNull();
});

test.each([undefined, '', 0, '0.00'])(
  'a refund whose amount is %p, because nobody knows it yet, names none',
  async (refundFee) => {
    await showRefund({ refundFee });
    expect(screen.getAllByText(/￥/)).toHaveLength(1);
    expect(screen.queryByText('Refund amount')).toBeNull();
  },
);

test.each<[MallRefundDetail['refund_status'], address: string, count: number]>([
  ['AGREE_REFUND_REQUEST', '8 Wanghai Road', 1],
  ['REFUNDED', '8 Wanghai Road', 1],
  ['WAIT_EXAMINE', '', 0],
])('%s: the return address “%s” is shown if known', async (refund_status, refundAddress, count) => {
  await showRefund({ refund_status, refundAddress });
  expect(screen.queryAllByText('8 Wanghai Road')).toHaveLength(count);
  expect(screen.queryAllByText('Return address')).toHaveLength(count);
});

test('editing a request starts with its earlier content', async () => {
  await showRefund();
  await press('Edit request');
  const address = String(to.mock.calls[0]?.[0]);
  await open(new MallRefundApplyPage(parseQuery(address.split('?')[1] ?? '')));
  expect(screen.getByDisplayValue('A crack & a chip')).toBeOnTheScreen();
  standIn().switches.answer({ path: `${mart}/refundUpdate`, data: null });
  await press('Submit');
  const call = standIn().switches.calls.find(({ path }) => path.endsWith('refundUpdate'));
  expect(JSON.parse(String(call?.body))).toMatchObject({
    refundOrderNo: 'R1',
    refundType: 1,
    goodsStatus: 1,
    refundReason: 'It has a flaw',
    requestItemDTOS: [{ itemNo: '3003', orderItemId: '7', itemCount: 2 }],
  });
  expect(back).toHaveBeenCalledTimes(1);
});

/** Order status: 30 paid, 40 shipped, 50 received, 60 completed. */
test.each<[button: string, orderStatus: number, goodsStatus: number]>([
  ['Edit request', 30, 0],
  ['Edit request', 40, 1],
  ['Edit request', 60, 1],
  ['Request again', 30, 0],
  ['Request again', 40, 1],
  ['Request again', 60, 1],
])(
  '%s at %i tells the shop whether the goods had been shipped',
  async (button, orderStatus, goodsStatus) => {
    const [, ...items] = refund.refundOrderRequestItemDTOS;
    const refundOrderRequestItemDTOS = items.map((item) => ({ ...item, refundBtnShow: true }));
    await showRefund({ orderStatus, refundOrderRequestItemDTOS });
    await press(button);
    const parse = (address: unknown) => parseQuery(String(address).split('?')[1] ?? '');
    let [address] = to.mock.calls[0] ?? [];
    if (String(address).includes('refund_type')) {
      await open(new RefundTypePage(parse(address)));
      await press('Return and refund');
      [address] = redirect.mock.calls[0] ?? [];
    }
    await open(new MallRefundApplyPage(parse(address)));
    fireEvent.changeText(screen.getByLabelText('Details'), 'A crack');
    await press(/Reason/);
    await press('It has a flaw', 'radio');
    for (const name of ['orderRefund', 'refundUpdate'])
      standIn().switches.answer({ path: `${mart}/${name}`, data: null });
    await press('Submit');
    const sent = standIn().switches.calls.find(({ path }) => /orderRefund|refundUpdate/.test(path));
    expect(JSON.parse(String(sent?.body))).toMatchObject({ goodsStatus });
    // When the earlier refund has ended, its page closes with the form.
    expect(back.mock.calls).toEqual([button === 'Request again' ? [2] : []]);
  },
);

test('a refund without return asks whether the goods have arrived', async () => {
  await open(new RefundTypePage({ orderNo: 'S1', isAgain: 'false' }));
  expect(screen.getAllByText(/￥/).map(({ props }) => props.children)).toEqual([
    '￥69.00',
    '￥59.00',
  ]);
  await press('Refund only');
  const address = String(redirect.mock.calls[0]?.[0]);
  await open(new MallRefundApplyPage(parseQuery(address.split('?')[1] ?? '')));
  const path = `${mart}/orderRefund`;
  const asked = () => standIn().switches.calls.filter((call) => call.path === path);
  fireEvent.changeText(screen.getByLabelText('Details'), 'Never came');
  await press(/Reason/);
  await press('It never arrived', 'radio');
  await press('Submit');
  expect(asked()).toHaveLength(0);
  await press(/Item received/);
  await press('Not received', 'radio');
  standIn().switches.answer({ path, data: { refundOrderNo: 'R2' } });
  await press('Submit');
  await press('Submit');
  expect(asked()).toHaveLength(1);
  expect(JSON.parse(String(asked()[0]?.body))).toMatchObject({ goodsStatus: 0, refundType: 2 });
  expect(redirect).toHaveBeenLastCalledWith('/pages/code/refund_detail/index?refundOrderNo=R2');
});

test('the tracking number is sent once, and the page closes even if another was opened meanwhile', async () => {
  const page = new LogisticsWritePage({ refundOrderNo: 'R1' });
  await open(page);
  const path = `${mart}/refundFillLogistics`;
  const told = () => standIn().switches.calls.filter((call) => call.path === path);
  await press('Submit');
  expect(screen.getByText('Choose a courier first')).toBeOnTheScreen();
  fireEvent.press(screen.getByText('Choose a courier'));
  fireEvent.press(screen.getByText('Confirm'));
  fireEvent.changeText(screen.getByLabelText('Tracking number'), 'ST1\n');
  standIn().switches.answer({ path, code: 1, msg: 'Too many requests' });
  await press('Submit');
  expect(screen.getByText('Too many requests')).toBeOnTheScreen();

  standIn().switches.answer({ path, data: null });
  fireEvent.press(screen.getByRole('button', { name: 'Submit' }));
  await act(async () => {
    setCurrentFrame(new PageFrame());
    await settled();
  });
  expect(back).not.toHaveBeenCalled();
  act(() => setCurrentFrame(page.frame));
  page.componentDidShow();
  expect(back).toHaveBeenCalledTimes(1);
  await press('Submit');
  expect(told()).toHaveLength(2);
  expect(JSON.parse(String(told()[1]?.body))).toEqual({
    refundOrderNo: 'R1',
    shippingCompany: 'shentong',
    shippingNo: 'ST1',
  });
});

test('the number of a returned parcel is shown even if the response was lost', async () => {
  await open(new LogisticsWritePage({ refundOrderNo: 'R2' }));
  fireEvent.press(screen.getByText('Choose a courier'));
  fireEvent.press(screen.getByText('Confirm'));
  fireEvent.changeText(screen.getByLabelText('Tracking number'), 'ST2');
  standIn().switches.answer({ path: `${mart}/refundFillLogistics`, none: true });
  await press('Submit');
  expect(back).not.toHaveBeenCalled();

  const { unmount } = await showRefund({ refund_status: 'AGREE_REFUND_REQUEST' }, 'R2');
  expect(screen.queryByText(/ST2$/)).toBeNull();
  unmount();
  await showRefund({ refund_status: 'REFUND_ITEM_SHIPPING' }, 'R2');
  expect(screen.getByText(/ST2$/)).toBeOnTheScreen();
});
