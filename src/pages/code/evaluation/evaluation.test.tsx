import { act, fireEvent, screen, within } from '@testing-library/react-native';
import * as ImagePicker from 'expo-image-picker';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { getProductComments } from '#/api/evaluation';
import { getOrderDetail } from '#/api/order';
import type { OrderCommentForm } from '#/api/records/evaluation';
import { AppConfig } from '#/config/appConfig';
import type { AnyPage } from '#/framework/page';
import { on } from '#/framework/pageResults';
import { signIn } from '#/testing/customer';
import { placeOrder } from '#/testing/order';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import EvaluationDetailPage from './detail/index';
import EvaluationFinishPage from './finish/index';
import EvaluationPage from './index';
import SelectMoreGoodsPage from './select_more_goods/index';

jest.mock('expo-image-picker');

const comment = '/api/service-order/vip/order/comment';
const redirect = jest.spyOn(Navigator, 'redirect').mockImplementation(() => {});
jest.spyOn(Navigator, 'back').mockImplementation(() => {});

let order: { id: string; no: string };
let pages: AnyPage[];

const orderNow = () => {
  const found = standIn().world.orders.byName(order.no);
  if (!found) throw new Error('There is no order');
  return found;
};

beforeEach(async () => {
  jest.clearAllMocks();
  pages = [];
  signIn();
  order = await placeOrder();
  standIn().world.orders.bringTo(orderNow(), 'TRADE_CLOSED');
});

afterEach(() => {
  UiFeedback.hideToast();
  for (const page of pages) page.dispose();
});

const open = (PageClass: new (params: object) => AnyPage, params: object = {}) => {
  const page = new PageClass({ orderId: order.id, shopName: 'Raffles', ...params });
  pages.push(page);
  return showPage(page, 'en-US');
};
const delivered = { isTakeaway: 'true', company: '1' };

const press = async (element: ReturnType<typeof screen.getByRole>) => {
  fireEvent.press(element);
  await act(settled);
};
const rate = (what: string, grade: string) =>
  press(within(screen.getByLabelText(what)).getByRole('radio', { name: grade }));
const choose = (name: string) => press(screen.getByRole('checkbox', { name }));
const field = () => screen.getByLabelText(/^How did you like/);
const send = () => press(screen.getByRole('button', { name: 'Send review' }));

const sent = () =>
  standIn()
    .switches.calls.filter(({ method, path }) => method === 'POST' && path === comment)
    .map(({ body }): OrderCommentForm => JSON.parse(String(body)));

test('a review is sent as entered, and can be read again with the shop’s reply', async () => {
  const drawn = await open(EvaluationPage, delivered);
  await rate('Shunfeng', 'Poor');
  await choose('Spilled');
  await rate('Shunfeng', 'Good');
  await choose('Polite');
  await choose('On time');
  await rate('Raffles', 'Poor');
  await rate('Taste', 'Great');
  await choose('Refreshing');
  await rate('Taste', 'Terrible');
  await choose('Too sweet');
  await rate('Packaging', 'Great');
  fireEvent.changeText(field(), 'Cold: ');
  await choose('Jasmine milk tea');
  await send();
  expect(sent()).toMatchObject([
    {
      comment: 'Cold: #Jasmine milk tea#',
      delivery_appraise: 2,
      rider_label: { content: '22,21', label_group_id: 3 },
      order_id: Number(order.id),
      score: 2,
      selected_item_form_list: [{ order_item_id: 1041 }],
      label: [
        { order_score_item_id: 1, label_group_id: 1, score: 1, selected: true, id: 110 },
        { order_score_item_id: 1, label_group_id: 1, score: 1, selected: false },
        { order_score_item_id: 2, label_group_id: 5, score: 5, selected: false },
      ],
    },
  ]);
  expect(redirect).toHaveBeenCalledWith('/pages/code/evaluation/finish/index?score=2');
  drawn.unmount();

  const { world } = standIn();
  const before = await open(EvaluationDetailPage, delivered);
  for (const text of ['“On time, Polite”', '“Too sweet”', 'Cold: #Jasmine milk tea#']) {
    expect(screen.getByText(text)).toBeOnTheScreen();
  }
  expect(screen.queryByText('Reply from Zolvea')).toBeNull();
  before.unmount();
  world.clock.set(world.clock.now() + 20 * 60_000);
  await open(EvaluationDetailPage);
  expect(screen.getByText('Reply from Zolvea')).toBeOnTheScreen();
  expect(screen.getByText(/^“We’re sorry/)).toBeOnTheScreen();
  // Pickup orders have no rider.
  expect(screen.queryByText('Shunfeng')).toBeNull();
});

test('a review without pictures, labels or a reply is shown', async () => {
  const nothing = { rider_label: null, label_content: null, images: null, reply: null };
  const data = { score: 4, comment: 'Fine', is_reply: 1, ...nothing };
  standIn().switches.answer({ path: comment, data });
  await open(EvaluationDetailPage, delivered);
  expect(screen.getByText('Fine')).toBeOnTheScreen();
});

test('pickup orders have no rider to rate; an order is rated once, and then shows its review', async () => {
  const codes = async () => {
    const { data } = await getOrderDetail(order.no);
    return data?.orderInfo?.button?.map(({ code }) => code);
  };
  expect(await codes()).toContain('comment_on');
  await open(EvaluationPage, { isTakeaway: 'false', company: '1' });
  expect(screen.queryByText('Shunfeng')).toBeNull();
  fireEvent.changeText(field(), 'Lovely');
  await send();
  expect(sent()).toMatchObject([{ delivery_appraise: null, rider_label: null }]);
  expect(await codes()).toContain('view_comment');
  expect(await codes()).not.toContain('comment_on');
  const { data } = await getProductComments(1041, 1);
  expect(data?.records[0]).toMatchObject({ comment: 'Lovely', score: 5 });

  await open(EvaluationPage);
  await send();
  expect(screen.getByText('You’ve already rated this order')).toBeOnTheScreen();
  expect(redirect).toHaveBeenCalledTimes(1);
});

test('a failure keeps the text, a double tap sends it once, and a lost response does no harm', async () => {
  await open(EvaluationPage);
  fireEvent.changeText(field(), 'Two minutes of typing');
  await rate('Taste', 'Great');
  await choose('Refreshing');
  standIn().switches.answer({ path: comment, method: 'POST', none: true });
  await send();
  expect(redirect).not.toHaveBeenCalled();
  expect(field().props.value).toBe('Two minutes of typing');
  expect(screen.getByRole('checkbox', { name: 'Refreshing' })).toBeChecked();

  const button = screen.getByRole('button', { name: 'Send review' });
  fireEvent.press(button);
  fireEvent.press(button);
  await act(settled);
  expect(sent()).toHaveLength(2);
  expect(redirect).toHaveBeenCalledTimes(1);

  const [, form] = sent();
  if (form) expect(() => standIn().world.orderComments.add(orderNow(), form)).not.toThrow();
});

test('a review is only sent without a photo that wasn’t uploaded if the customer agrees', async () => {
  jest.mocked(ImagePicker.launchImageLibraryAsync).mockResolvedValue({
    canceled: false,
    assets: [{ uri: `${AppConfig.hosts.cdn}/lang/1/hashKey.json` } as ImagePicker.ImagePickerAsset],
  });
  await open(EvaluationPage);
  standIn().switches.answer({ path: '/api/upload/image', code: 500 });
  await press(screen.getByRole('button', { name: /^Add photo/ }));
  await press(screen.getByRole('button', { name: /Choose a photo/ }));
  await send();
  expect(sent()).toEqual([]);
  await press(screen.getByRole('button', { name: 'Submit' }));
  expect(sent()).toMatchObject([{ image_id: [] }]);
});

test('chosen goods are passed to the review in the order of the taps', async () => {
  const told = jest.fn();
  const listener = on('onSelectGoods', told);
  standIn().switches.answer({ path: '/api/service-order/vip/order/item', none: true });
  await open(SelectMoreGoodsPage);
  await press(screen.getByRole('button', { name: 'Reload' }));
  await choose('Jasmine milk tea');
  await press(screen.getByRole('button', { name: 'Done' }));
  expect(told).toHaveBeenCalledWith([expect.objectContaining({ id: 1041 })]);
  listener.remove();
});

test.each([
  ['2', /let you down/],
  ['3', /helps us/],
  [undefined, /helps us/],
])('a score of %s gets suitable thanks', async (score, text) => {
  await open(EvaluationFinishPage, { score });
  expect(screen.getByText(text)).toBeOnTheScreen();
});

test.each([
  ['上午09:05', '2026-12-24 09:05:00'],
  ['下午15:30', '2026-12-24 15:30:00'],
  ['下午15:30', new Date('2026-12-24T15:30:00').getTime()],
  ['下午15:30', String(new Date('2026-12-24T15:30:00').getTime())],
])('a reply shows its time in Chinese: %s for %s', async (time, replied_at) => {
  const reply = [{ reply: '欢迎再来', replied_at }];
  standIn().switches.answer({ path: comment, data: { is_reply: 1, reply } });
  const page = new EvaluationDetailPage({ orderId: order.id });
  pages.push(page);
  await showPage(page, 'zh-CN');
  expect(screen.getByText(time)).toBeOnTheScreen();
});

test('a review with missing fields still shows the shop’s reply', async () => {
  const reply = [{ reply: 'See you soon', reply_images: null }];
  standIn().switches.answer({ path: comment, data: { is_reply: '1', reply } });
  await open(EvaluationDetailPage);
  expect(screen.getByText('“See you soon”')).toBeOnTheScreen();
  // The review has no stars.
  expect(screen.queryByRole('img', { name: /.\/5/ })).toBeNull();
});
