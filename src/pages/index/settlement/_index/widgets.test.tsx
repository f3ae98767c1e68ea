import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { AccessibilityInfo } from 'react-native';
import type { DeliveryAddress } from '#/api/records/address';
import { getClosetStore } from '#/api/shop';
import { WalletPasswordSheet } from '#/components/payment/WalletPasswordSheet';
import { routes } from '#/config/routes';
import { hideToast } from '#/framework/feedbackState';
import { LangStore } from '#/lang/langStore';
import type { TeaBagItem } from '#/rules/bag/records';
import { type ModeType, modeType } from '#/rules/checkout/records';
import { ShopState } from '#/rules/shop/shopState';
import type { CurrentShop } from '#/store/currentShop';
import type { Standing } from '#/store/payment/standing';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { drink } from '#/testing/goods';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { AppointmentBox } from './AppointmentBox';
import { AppointmentTime } from './AppointmentTime';
import { DispatchType } from './DispatchType';
import { HeaderAddress } from './HeaderAddress';
import { loadOf, OrderTime, waitOf } from './OrderTime';
import { PayGoods } from './PayGoods';
import { SettTips } from './SettTips';
import { pricesOf, ZolveaLists } from './ZolveaLists';

const { STORE, TAKEOUT, SELFOUT } = modeType;
const { shoppingBagStore: bags, user } = stores;
const noon = new Date('2026-03-05T12:00:00');
let opened: string[];

async function enter(change: Partial<CurrentShop> = {}, state = ShopState.SupportTakeaway) {
  signIn();
  standIn().world.shops.setState(1, state);
  const { data } = await getClosetStore({ location: '', shopId: 1 });
  runInAction(() => {
    bags.shop = { ...(data as CurrentShop), ...change };
    user.userLocation = { longitude: 113.9, latitude: 22.5 };
  });
}

beforeEach(() => {
  jest.setSystemTime(noon);
  opened = noteOpened();
});
afterEach(() => {
  hideToast();
  jest.restoreAllMocks();
});

const noCoupons = "Member coupons can't be used";
const contactless = 'Want contact-free delivery? Add it to your note';
test.each<[what: string, ModeType, isTea: boolean, city: string, tips: string[]]>([
  ['drinks in Hong Kong', STORE, true, '1852', [`${noCoupons} at Hong Kong shops yet`]],
  ['drinks in Macau', STORE, true, '1853', [`${noCoupons} in this region yet`]],
  ['a delivery', TAKEOUT, true, '156440300', [contactless]],
  ['goods', TAKEOUT, false, '1852', ['Store items are sent by courier']],
])('who orders %s reads what holds for them', async (_, selectMode, isTea, city_code, tips) => {
  await enter({ city_code });
  await show(<SettTips selectMode={selectMode} zolveaGoods={isTea} mallGoods={!isTea} />);
  expect(screen.getAllByText(/./).map(({ props }) => props.children)).toEqual(tips);
});

describe('where the drinks go', () => {
  test.each<[what: string, Partial<CurrentShop>, tap: string, says: string]>([
    ['no delivery', { support_takeaway: false }, 'Pickup', "This shop doesn't deliver yet"],
    ['delivery only', { only_takeaway: true }, 'Pickup', 'delivery only'],
    ['a pause', { takeaway_status: 0 }, 'Delivery', 'Delivery is busy'],
    ['both ways', {}, 'Delivery', ''],
  ])('a shop with %s', async (_, shop, tap, says) => {
    await enter(shop);
    const onSelectMode = jest.fn();
    await show(<HeaderAddress onSelectMode={onSelectMode} />);
    await press(tap, 'radio');
    if (says) expect(screen.getByText(new RegExp(says))).toBeOnTheScreen();
    expect(onSelectMode.mock.calls).toEqual(says ? [] : [[TAKEOUT]]);
  });

  const station = { name: 'Bay Park', distance: 300 };
  test.each([
    [{ distance: 850, nearby_subway: station }, '850m away'],
    [{ distance: 3022196 }, '3022.2km away'],
    [{ distance: 1001, nearby_bus: station }, '300m from Bay Park'],
    [{ distance: 1000, nearby_subway: station }, 'View on map'],
    [{ distance: 5000, nearby_subway: station }, 'View on map'],
    [{ distance: 1001, nearby_subway: { name: 'Bay' }, nearby_bus: station }, '300m from Bay Park'],
    [null, 'View on map'],
  ])('the way to the shop is told from %j', async (data, text) => {
    await enter();
    const path = '/api/service-portal/vip/location/shop/traffic-station/distance';
    standIn().switches.answer({ path, data });
    await show(<HeaderAddress onSelectMode={jest.fn()} />);
    expect(screen.getByRole('link', { name: text })).toBeOnTheScreen();
  });

  test('an address leads to the address book, but not in a group order', async () => {
    await enter();
    const address = { id: 4, address: 'Bay Tower', description: '12F', name: 'Li', phone: '138' };
    const header = (isParty: boolean) => (
      <HeaderAddress
        selectMode={TAKEOUT}
        zolveaAddress={address as DeliveryAddress}
        isParty={isParty}
        onSelectMode={jest.fn()}
      />
    );
    const { rerender } = await show(header(false));
    await press('Bay Tower 12F', 'link' as never);
    expect(opened).toEqual([`to ${routes.shoppingAddress}?isShowUselessAddress=1&addressId=4`]);
    expect(screen.getByText('Mr Li 138')).toBeOnTheScreen();
    rerender(header(true));
    expect(screen.queryByRole('link')).toBeNull();
    expect(screen.queryByRole('radio')).toBeNull();
  });

  test.each([
    [1, 3],
    [0, 2],
    [undefined, 2],
  ])('a Japanese shop delivers with the status 1 only, not %s', async (takeaway_status, ways) => {
    await enter({ takeaway_status });
    await show(<DispatchType currentDispatch={SELFOUT} onChangeSelectMode={jest.fn()} />);
    expect(screen.getAllByRole('radio')).toHaveLength(ways);
  });

  test.each([
    [SELFOUT, ['Eat in', 'Take away']],
    [TAKEOUT, ['Delivery']],
  ])('a Japanese group order for %s stays that, whatever its tax', async (way, ways) => {
    await enter();
    await show(<DispatchType isParty currentDispatch={way} onChangeSelectMode={jest.fn()} />);
    expect(screen.getAllByRole('radio')).toHaveLength(ways.length);
    for (const name of ways) screen.getByRole('radio', { name });
  });
});

describe('when the drinks are ready', () => {
  const timeDetailVos = [{ timeValue: '', orderFlag: true }];
  const days = [{ appointmentDay: '2026-03-05', timeDetailVos, inventoryVos: [] }];
  interface Case {
    mode?: ModeType;
    isLaterOnly?: boolean;
    chosen?: string;
    isParty?: boolean;
    appointable?: boolean;
  }
  test.each<[Case, title: string, choice: string]>([
    [{}, 'As soon as possible', 'Or book a time'],
    [{ isLaterOnly: true }, 'Order ahead', 'Choose a time'],
    [{ chosen: '2026-03-05' }, 'Order ahead', '12:30 pickup'],
    [{ mode: TAKEOUT, chosen: '2026-03-06' }, 'Order ahead', 'Mar 6, 12:30 delivery'],
    [{ isParty: true, chosen: '2026-03-06' }, 'Estimated time', ''],
    [{ appointable: false }, 'Estimated time', 'Or book a time'],
  ])('%j', async (given, title, choice) => {
    const { mode = STORE, chosen = '', isLaterOnly, isParty, appointable = true } = given;
    await enter({ appointable });
    await show(
      <AppointmentBox
        selectMode={mode}
        pickupTimePeriod={{ date: chosen, timeValue: chosen && '12:30' }}
        periodTimeInfo={days}
        isParty={isParty}
        isCanShowAppointBtn
        isLaterOnly={isLaterOnly}
        appointmentClick={jest.fn()}
      />,
    );
    expect(screen.getByText(title)).toBeOnTheScreen();
    if (choice) expect(screen.getByRole('button', { name: choice })).toBeOnTheScreen();
    else expect(screen.queryByRole('button')).toBeNull();
  });

  test('no wait is longer than the shop’s kind of estimate allows', () => {
    const cases: [ModeType, minutes: number, type: number | undefined, wait: number][] = [
      [STORE, 120, undefined, 120],
      [STORE, 200, 0, 180],
      [STORE, 120, 1, 90],
      [TAKEOUT, 200, 1, 150],
    ];
    for (const [mode, minutes, type, wait] of cases) expect(waitOf(mode, minutes, type)).toBe(wait);
  });

  test('the bar turns red at the shop’s own limit', () => {
    const own = { busy_max_cup_status: true, busy_max_cup_limit: 20 };
    const cases: [CurrentShop, cups: number, ratio: number, fill: string][] = [
      [{}, 10, 0.1, '#A5D785'],
      [{}, 100, 0.68, '#F0CA82'],
      [{}, 140, 0.9, '#E25E5C'],
      [own, 20, 0.9, '#E25E5C'],
      [{ ...own, busy_max_cup_status: false }, 20, 0.14, '#A5D785'],
    ];
    for (const [shop, cups, ratio, fill] of cases) {
      const load = loadOf(shop, cups);
      expect([Number(load.ratio.toFixed(2)), load.fill]).toEqual([ratio, fill]);
    }
  });

  test.each([
    [STORE, 'zh-CN', '前面还有1单/3杯正在制作，预计12:25可取餐'],
    [TAKEOUT, 'zh-HK', '前面還有1張單/3杯正在製作，預計12:40送達'],
    [STORE, 'en-US', '1 order/3 cups ahead of you, ready at about 12:25'],
    [TAKEOUT, 'ja-JP', 'ただいま1件/3杯をお作り中、12:40頃お届け'],
  ])('the time is counted from now: %s, %s', async (selectMode, language, sentence) => {
    await enter();
    const estimate = { total: 1, totalCups: 3, waitTime: 25, takeawayMins: 40 };
    const estimatedAt = noon.getTime();
    await show(<OrderTime makeQueue {...{ selectMode, ...estimate, estimatedAt }} />, language);
    expect(screen.getByText(sentence)).toBeOnTheScreen();
    // The texts may still be loading when the app starts on a slow connection.
    act(() =>
      runInAction(() => {
        LangStore.langPack = {};
      }),
    );
    expect(screen.queryByText(/undefined/)).toBeNull();
  });
});

describe('the choice of a time', () => {
  const slot = (day: number, hour: number, orderFlag = true) => ({
    timeValue: `${hour}:30`,
    timeId: `t${day}-${hour}`,
    orderFlag,
    deliverFee: 6,
  });
  const now = { timeValue: '', timeId: '', orderFlag: true, deliverFee: 0 };
  const times = {
    '2026-03-05': [now, slot(5, 13), slot(5, 14, false)],
    '2026-03-06': [slot(6, 10)],
  };
  const open = async (
    chosen: { date: string; timeValue: string; timeId: string },
    mode = TAKEOUT,
    language?: string,
  ) => {
    await enter();
    const onCancel = jest.fn();
    await show(
      <AppointmentTime
        selectMode={mode}
        pickupTimePeriod={chosen}
        transformTime={times}
        feeAt={({ deliverFee = 0 }) => deliverFee / 2}
        onCancel={onCancel}
      />,
      language,
    );
    return onCancel;
  };

  test('writes the days with two digits in Chinese', async () => {
    await open({ date: '', timeValue: '', timeId: '' }, TAKEOUT, 'zh-CN');
    const days = screen.getAllByRole('tab');
    expect(days[0]).toHaveTextContent('今天(03月05日)');
    expect(days[1]).toHaveTextContent('03月06日');
  });

  test('begins with the first day, and returns the slot with its day', async () => {
    const onCancel = await open({ date: '', timeValue: '', timeId: '' });
    expect(screen.getByRole('tab', { selected: true })).toHaveTextContent('Today, Mar 5');
    expect(screen.getByRole('radio', { checked: true })).toHaveTextContent('As soon as possible');
    expect(screen.getByRole('radio', { name: 'Full' })).toBeDisabled();
    await press('Mar 6', 'tab');
    await press('Delivery ￥3', 'radio');
    expect(onCancel.mock.calls).toEqual([[{ ...slot(6, 10), date: '2026-03-06' }]]);
  });

  test('begins with the day chosen before; a tap outside the sheet chooses nothing', async () => {
    const onCancel = await open({ date: '2026-03-06', timeValue: '10:30', timeId: 't6-10' });
    expect(screen.getByRole('radio', { checked: true })).toHaveTextContent(/^10:30/);
    fireEvent.press(screen.getAllByLabelText('Close')[0] ?? {});
    expect(onCancel.mock.calls).toEqual([[]]);
  });
});

describe('the pay bar', () => {
  const bar = async (missing: number, shoppingcart: TeaBagItem[] = [drink()]) => {
    await enter({ min_charge: 20 });
    const onPaymentOrder = jest.fn();
    await show(
      <PayGoods
        zolveaSubtotalPrice={20.1}
        zolveaGoods={{ shoppingcart, missing, deliveryPrice: 5 }}
        mallGoods={{ paymentPrice: 0.2 }}
        onPaymentOrder={onPaymentOrder}
      />,
    );
    return onPaymentOrder;
  };

  test('leads back to the menu while the order is below the minimum for a delivery', async () => {
    const onPaymentOrder = await bar(5);
    expect(screen.getByText('Minimum ￥20, add ￥5 more')).toBeOnTheScreen();
    expect(screen.getByText('Delivery fee not included')).toBeOnTheScreen();
    await press('Add more');
    expect(opened).toEqual([`tab ${routes.menu}`]);
    expect(onPaymentOrder).not.toHaveBeenCalled();
  });

  test.each([
    ['drinks', [drink()]],
    ['goods that come by courier', []],
  ])('pays for %s', async (_, drinks) => {
    const onPaymentOrder = await bar(0, drinks);
    expect(screen.getByText('Total to pay: ￥20.3')).toBeOnTheScreen();
    await press('Pay');
    expect(onPaymentOrder).toHaveBeenCalledTimes(1);
  });
});

test('the list shows three drinks until it is unfolded, with their reduced prices', async () => {
  await enter();
  const shoppingcart = ['a', 'b', 'c', 'd'].map((uniqueId) => drink({ uniqueId, name: uniqueId }));
  await show(<ZolveaLists zolveaGoods={{ shoppingcart }} selectMode={STORE} />);
  expect(screen.queryByText('d')).toBeNull();
  await press('Show all');
  expect(screen.getByText('d')).toBeOnTheScreen();
  const reduced = drink({ price: { originPrice: 18, discountPrice: 14.4 } as never });
  await show(<ZolveaLists zolveaGoods={{ shoppingcart: [reduced] }} selectMode={STORE} />);
  expect(screen.getAllByText(/￥/).map(({ props }) => props.children)).toEqual(['￥18', '￥14.4']);

  const price = { originPrice: 500, discountPrice: 400, redemptionDiscountPrice: -1 };
  const japan = { includeTakeSelfTaxPrice: 490, unIncludeDiscountPrice: 364, takeSelfRate: 0.08 };
  const prices = (change: object, mode: ModeType = STORE, redemptionNo = '') => {
    const shown = pricesOf(drink({ redemptionNo, price: { ...price, ...change } as never }), mode);
    return [shown.price, shown.discountPrice, shown.showTag];
  };
  expect(prices({})).toEqual([500, 400, 1]);
  expect(prices({ discountPrice: -1 })).toEqual([500, -1, 0]);
  expect(prices(japan, SELFOUT)).toEqual([490, 393, 1]);
  expect(prices({ redemptionDiscountPrice: 300 }, STORE, 'R1')).toEqual([500, 300, 2]);
  expect(prices({ redemptionDiscountPrice: 0 }, STORE, 'R1')).toEqual([0, 0, 2]);
});

describe('the payment password', () => {
  const path = '/api/service-order/vip/zolvea/trade/confirm';
  const open = async (
    answer: { code: number; msg?: string; delay?: number },
    standing: Standing = 'unpaid',
  ) => {
    await enter();
    standIn().switches.answer({ path, ...answer });
    const onColse = jest.fn();
    const paid = jest.fn();
    await show(
      <WalletPasswordSheet
        amount="￥18"
        rest="￥12 left to pay"
        tradeNo={77}
        lookUp={async () => standing}
        onClose={onColse}
        onPaid={paid}
      />,
    );
    return { onColse, paid };
  };
  const type = (text: string) =>
    fireEvent.changeText(screen.getAllByLabelText('Enter your payment password').at(-1), text);
  const asked = () => standIn().switches.calls.filter((call) => call.path === path);

  test('pays once, however often it is typed, and can’t be closed meanwhile', async () => {
    const { onColse, paid } = await open({ code: 0, delay: 2000 });
    expect(screen.getByText('￥12 left to pay')).toBeOnTheScreen();
    const before = asked().length;
    type('123456');
    type('12345');
    type('123456');
    fireEvent.press(screen.getAllByLabelText('Close')[0] as never);
    expect(onColse).not.toHaveBeenCalled();
    await act(() => jest.advanceTimersByTimeAsync(2500));
    expect(asked().length - before).toBe(1);
    expect(paid).toHaveBeenCalledTimes(1);
  });

  test.each([
    ['a wrong password', 500011, 'Wrong password'],
    ['a busy server', 503001, 'Too many customers'],
  ])('%s is reported, also aloud, and the password can be typed again', async (_, code, msg) => {
    const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
    const { onColse, paid } = await open({ code, msg });
    type('123456');
    await act(settled);
    expect(screen.getByText(msg)).toBeOnTheScreen();
    expect(say).toHaveBeenLastCalledWith(msg, expect.anything());
    expect(onColse).not.toHaveBeenCalled();
    expect(screen.getAllByLabelText('Enter your payment password').at(-1)).toHaveDisplayValue('');
    expect(paid).not.toHaveBeenCalled();
  });

  test('without a response, the payment isn’t reported as failed', async () => {
    const { onColse, paid } = await open({ code: 600 });
    type('123456');
    await act(settled);
    expect(screen.getByText(/Your orders show whether it went through/)).toBeOnTheScreen();
    expect([onColse.mock.calls, paid.mock.calls]).toEqual([[[]], []]);
  });

  test.each([500010, 500012])(
    'a payment made in another window isn’t reported as failed (%i)',
    async (code) => {
      const { onColse } = await open({ code, msg: 'This payment is over' }, 'paid');
      type('123456');
      await act(settled);
      expect(onColse.mock.calls).toEqual([[]]);
      expect(screen.queryByText(/This payment is over|Order again/)).toBeNull();
    },
  );

  test.each([
    [500012, /balance is too low/],
    [500013, /wallet is locked/],
  ])('a wallet that can’t pay (%i) leads to another order', async (code, reason) => {
    const { onColse } = await open({ code });
    type('123456');
    await act(settled);
    expect(onColse.mock.calls).toEqual([[false]]);
    expect(screen.getByText(reason)).toBeOnTheScreen();
    await press('Order again');
    expect(opened).toEqual([`tab ${routes.menu}`]);
  });
});
