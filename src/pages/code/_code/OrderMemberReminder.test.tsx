import { fireEvent, screen } from '@testing-library/react-native';
import type { OrderReward } from '#/api/records/order';
import { routes } from '#/config/routes';
import * as stack from '#/framework/stack';
import { show } from '#/testing/render';
import { OrderMemberReminder } from './OrderMemberReminder';

const reward: OrderReward = {
  is_star_member: true,
  level: 11,
  upgrade_level: 11,
  star_level: 2,
  upgrade_star_level: 2,
  vy_exp: 10,
  star_exp: 20,
};
const close = jest.fn();
const opened = jest.spyOn(stack, 'navigateTo').mockResolvedValue(undefined as never);
beforeEach(() => jest.clearAllMocks());

const remind = (change: Partial<OrderReward>, upgrade = false) =>
  show(
    <OrderMemberReminder
      data={{ ...reward, ...change }}
      userInfo={{ name: 'Ann', upgrade }}
      handleCloseReminder={close}
    />,
    'zh-CN',
  );
const texts = () => screen.getAllByText(/./).map(({ props }) => [props.children].flat().join(''));

test('tells which levels the order raised, and by how much', async () => {
  const free = { is_star_member: false, star_level: 0, upgrade_star_level: 0 };
  const cases: [Partial<OrderReward>, seen: string[], unseen: string[]][] = [
    [{}, ['您好，Ann', '黄金', '+ 20', '+ 10'], ['Lv11']],
    [free, ['这笔订单为您累积了会员经验值', '+ 10'], ['+ 20']],
    [{ upgrade_level: 12 }, ['Lv12', '单笔满110元减15元券', '买四赠一券', 'x3'], ['去开通']],
    [{ ...free, upgrade_level: 12 }, ['Lv12', '去开通'], ['Nebbix经验值 ']],
    [{ ...free, upgrade_level: 31 }, ['Lv31', '去开通'], ['x3', 'x2']],
    [{ upgrade_star_level: 3 }, ['铂金', '300积分', '每月优先券'], ['买赠券', 'Lv11']],
    [{ upgrade_level: 12, upgrade_star_level: 3 }, ['Lv12', '铂金'], ['300积分', 'x3']],
  ];
  for (const [change, seen, unseen] of cases) {
    const drawn = await remind(change);
    expect(texts()).toEqual(expect.arrayContaining(seen));
    expect(texts().filter((text) => unseen.includes(text))).toEqual([]);
    drawn.unmount();
  }
});

test('benefits of the newer scheme start at other levels, with other names', async () => {
  await remind({ upgrade_star_level: 3 }, true);
  expect(screen.getByText('整单折扣券')).toBeOnTheScreen();
  expect(screen.queryByText('每月优先券')).toBeNull();
});

test('every button closes it, and some open a page', async () => {
  const both = { upgrade_level: 12, upgrade_star_level: 3 };
  const ways: [Partial<OrderReward>, role: 'button' | 'link', name: string, page?: string][] = [
    [{}, 'button', '好的'],
    [both, 'button', '关闭', routes.memberBenefits],
    [both, 'button', '查看会员权益', routes.memberBenefits],
    [{ is_star_member: false, upgrade_level: 12 }, 'link', '去开通', routes.openNebbix],
  ];
  for (const [change, role, name, page] of ways) {
    jest.clearAllMocks();
    const drawn = await remind(change);
    fireEvent.press(screen.getByRole(role, { name }));
    expect(close).toHaveBeenCalledTimes(1);
    expect(opened.mock.calls).toEqual(page ? [[page]] : []);
    drawn.unmount();
  }
});
