import { act, screen } from '@testing-library/react-native';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { paidParty } from '#/testing/party';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import type { Customer } from '../../../../server/world/customers';
import type { Order } from '../../../../server/world/orders/order';
import PartyBillPage from './order';

const path = '/api/service-order/vip/spell/order/detail';

let me: Customer;
let friends: Customer[];
let opened: string[];
let page: PartyBillPage;

const open = async (id?: string) => {
  page = new PartyBillPage({ id });
  await showPage(page, 'zh-CN');
};

beforeEach(() => {
  opened = noteOpened();
  me = signIn({ phone: '13800000001', name: 'Ada' });
  friends = ['Ben', 'Cleo'].map((name) => standIn().world.customers.add({ name }));
});
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

test.each([false, true])(
  'the master sees each member’s share, their own first, and can follow the order (sparse responses: %s)',
  async (isSparse) => {
    standIn().switches.isSparse = isSparse;
    const [ben, cleo] = friends as [Customer, Customer];
    await open(
      paidParty([
        [me, 1],
        [ben, 2],
        [cleo, 3],
      ]).id,
    );
    expect(screen.queryByText('Ben')).toBeNull();
    await press('展开全部');
    const shown = screen
      .getAllByText(/^(Ada|Ben|Cleo|￥[\d.]+)$/)
      .map(({ props }) => props.children);
    expect(shown).toEqual([
      ...['Ada', '￥16.00', '￥16.00'],
      ...['Ben', '￥32.00', '￥32.00'],
      ...['Cleo', '￥48.00', '￥48.00'],
      '￥96.00',
    ]);
    await press('再拼一单');
    await press('查看订单进度', 'link');
    await press('返回首页', 'link');
    expect(opened).toEqual([
      'tab /pages/index/index',
      'tab /pages/code/code',
      'tab /pages/home/home',
    ]);
  },
);

const refund = (order: Order) => {
  const { refunds } = standIn().world;
  const asked = refunds.ask(order, { reason: 'Made wrong', words: '', pictures: [] });
  refunds.bringTo(asked, 'REFUNDED');
};
const ends: [string, (order: Order) => void][] = [
  ['a refund', refund],
  ['a cancellation', (order) => standIn().world.orders.cancel(order)],
];
test.each(ends)('after %s, nobody owes anything', async (_, end) => {
  const [ben] = friends as [Customer];
  const { id, order } = paidParty([
    [ben, 2],
    [me, 1],
  ]);
  end(order);
  await open(id);
  expect(screen.queryByText(/已付款/)).toBeNull();
  await press('展开全部');
  const shown = screen.getAllByText(/^(Ada|Ben|-?￥[\d.]+)$/).map(({ props }) => props.children);
  expect(shown).toEqual([
    ...['Ada', '￥16.00', '-￥16.00', '￥0.00'],
    ...['Ben', '￥32.00', '-￥32.00', '￥0.00'],
    ...['-￥48.00', '￥0.00'],
  ]);
});

test.each(ends)('after %s, the master reads that the money has come back', async (_, end) => {
  const { id, order } = paidParty([[me, 1]]);
  end(order);
  standIn().switches.answer({ path: '/api/service-order/vip/order/orderStatus', delay: 50 });
  await open(id);
  await screen.findByRole('heading', { name: '拼单已退款' });
  expect(screen.getByText('款项已退给您')).toBeOnTheScreen();
});

test('an order that was cancelled without a refund is neither completed nor paid back', async () => {
  const data = { order_status: 'CANCELED' };
  standIn().switches.answer({ path: '/api/service-order/vip/order/orderStatus', data });
  await open(paidParty([[me, 1]]).id);
  expect(screen.getByRole('heading', { name: '订单已取消' })).toBeOnTheScreen();
  expect(screen.queryByText(/拼单完成|已退/)).toBeNull();
});

test('a member sees their own share first, and the draw', async () => {
  const [ben] = friends as [Customer];
  const { id, no } = paidParty(
    [
      [ben, 2],
      [me, 1],
    ],
    { shop_id: 15 },
  );
  await open(id);
  expect(screen.getByText('Ada')).toBeOnTheScreen();
  expect(screen.queryByText('Ben')).toBeNull();
  expect(screen.queryByRole('button', { name: '分享账单' })).toBeNull();
  await press('免单一起拼', 'link');
  expect(opened).toEqual([`to /pages/index/party/activity?no=${no}&id=${id}`]);
});

test.each([
  ['fails', { code: 500 }],
  ['holds no bill', { code: 0, data: null }],
])('an answer that %s can be asked for again', async (_, answer) => {
  standIn().switches.answer({ path, ...answer });
  await open(paidParty([[me, 1]]).id);
  expect(screen.queryByText('Ada')).toBeNull();
  await press('重新加载');
  expect(screen.getByText('Ada')).toBeOnTheScreen();
});

test('a customer who isn’t a member is told so, and is led to the menu', async () => {
  await open(paidParty(friends.map((friend) => [friend, 1])).id);
  expect(screen.getByText('这个拼单不存在或已失效')).toBeOnTheScreen();
  expect(screen.queryByText('Ben')).toBeNull();
  await press('知道了');
  expect(opened).toEqual(['tab /pages/index/index']);
});

test('an ended session needs a login; the next customer doesn’t see the bill of the last one', async () => {
  const { id } = paidParty([[me, 1]]);
  standIn().switches.answer({ path, code: 401011 });
  await open(id);
  expect(screen.getByRole('button', { name: '手机号或邮箱登录' })).toBeOnTheScreen();
  const { customers } = standIn().world;
  await act(async () => {
    stores.user.setToken(customers.logIn(me));
    stores.user.loginHandleCallBack();
    await settled();
  });
  expect(screen.getByText('Ada')).toBeOnTheScreen();
  act(signOut);
  await act(settled);
  expect(screen.queryByText('Ada')).toBeNull();
});
