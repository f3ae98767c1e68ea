import { act, fireEvent, screen } from '@testing-library/react-native';
import { type ComponentProps, useState } from 'react';
import { Text } from 'react-native';
import { tell } from '#/adapter/feedback';
import {
  AdderSubtracter,
  DataHandler,
  GoodsItem,
  GoodsSetMeal,
  SquareTag,
  ZvCommonBtn,
  ZvLink,
  ZvSwitch,
} from '#/components/ComponentKit';
import { AppStack } from '#/framework/AppStack';
import { Page } from '#/framework/page';
import { setUpApp } from '#/framework/setup';
import { currentPages, navigateTo, reLaunch } from '#/framework/stack';
import { marked, together } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { show } from '#/testing/render';
import { settled } from '#/testing/setup';
import { smallApp } from '#/testing/smallApp';
import { AgreementTick } from './AgreementTick';
import { Box } from './Box';
import { getRnShadowStyle } from './ShadowStyle';
import { Sheet } from './Sheet';

class Empty extends Page {
  render() {
    return null;
  }
}
const page = async () => ({ default: Empty });
const home = 'pages/home/home';
const product = 'pages/mall_fusion/product_detail/index';

setUpApp(
  smallApp({ [home]: page, [product]: page, other: page, 'pages/webview/index': page }, [home]),
);

const opened = () => currentPages().map(({ path, query }) => (query ? `${path}?${query}` : path));
const texts = () => screen.getAllByText(/./).map(({ props }) => props.children);
const press = (element: ReturnType<typeof screen.getByText>) => {
  fireEvent.press(element);
  return act(settled);
};

test.each([
  { count: 0, calls: ['add'] },
  { count: -1, calls: ['add'] },
  { count: 1, calls: ['minus', 'add'] },
  { count: 1, invalid: true, calls: [] },
])('a quantity of $count, invalid: $invalid, can do $calls', async ({ calls, ...props }) => {
  const done: string[] = [];
  await show(
    <AdderSubtracter
      {...props}
      onAddAction={() => done.push('add')}
      onMinusAction={() => done.push('minus')}
    />,
  );
  const buttons = screen.getAllByRole('button', { includeHiddenElements: true });
  expect(buttons).toHaveLength(2);
  for (const button of buttons) fireEvent.press(button);
  expect(done).toEqual(calls);
});

function Owner({ onChoose }: { onChoose: (index: number) => void }) {
  const [index, setIndex] = useState(0);
  const choose = (next: number) => {
    onChoose(next);
    setIndex(next);
  };
  return <ZvSwitch labels={['A', 'B', 'C']} currentIndex={index} onClickItemAction={choose} />;
}

describe('the switch', () => {
  const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

  test('a tap chooses a label or the next one, and only the last of several quick taps counts', async () => {
    const chosen: number[] = [];
    await show(<Owner onChoose={(index) => chosen.push(index)} />);
    const tap = (name: string) => fireEvent.press(screen.getByRole('radio', { name }));

    tap('A');
    expect(chosen).toEqual([1]);
    pass(100);
    tap('A');
    tap('B');
    pass(399);
    expect(chosen).toEqual([1]);
    // "B" has been selected since the first tap, so this tap chooses the next label.
    pass(1);
    expect(chosen).toEqual([1, 2]);
    expect(screen.getByRole('radio', { name: 'C' })).toBeChecked();

    pass(1000);
    tap('C');
    expect(chosen).toEqual([1, 2, 0]);
  });
});

test('a tap on the text of an agreement ticks it, and one on its name opens it', async () => {
  const [agree, read] = [jest.fn(), jest.fn(async () => {})];
  const text = together('I accept the ', marked('link', 'Terms'));
  await show(
    <AgreementTick text={text} name="Terms" hasAgreed={false} onAgree={agree} onRead={read} />,
  );
  for (const part of ['I accept the', 'Terms', 'I accept the']) {
    fireEvent.press(screen.getByText(part));
  }
  expect([agree.mock.calls, read.mock.calls.length]).toEqual([[[true], [false]], 1]);
  expect(screen.getByRole('checkbox', { name: 'Terms' })).not.toBeChecked();
});

test('disabled buttons ignore taps, and empty tags aren’t shown', async () => {
  const click = jest.fn();
  await show(
    <>
      <ZvCommonBtn text="No" disabled onClick={click} />
      <ZvCommonBtn text="At work" loading onClick={click} />
      <ZvCommonBtn text="Yes" onClick={click} />
      <SquareTag word="OFF" />
      <SquareTag word="off" />
      <SquareTag word="" />
    </>,
  );
  expect(screen.getByRole('button', { name: 'No' })).toBeDisabled();
  for (const name of ['At work', 'Yes']) {
    fireEvent.press(screen.getByRole('button', { name }));
  }
  expect(click).toHaveBeenCalledTimes(1);
  expect(texts()).toEqual(['No', 'At work', 'Yes', 'off']);
  expect(screen.getByLabelText('OFF')).toBeOnTheScreen();
});

test('only enabled elements fade under the finger', async () => {
  const tap = jest.fn();
  await show(
    <>
      <Tappable testOnly_pressed aria-label="Yes" onPress={tap} />
      <Tappable
        testOnly_pressed
        aria-disabled
        disabled={false}
        aria-label="Not now"
        onPress={tap}
      />
    </>,
  );
  expect(screen.getByRole('button', { name: 'Yes' })).toHaveStyle({ opacity: 0.6 });
  const idle = screen.getByRole('button', { name: 'Not now' });
  expect(idle).not.toHaveStyle({ opacity: 0.6 });
  expect(idle).toBeDisabled();
  fireEvent.press(idle);
  expect(tap).toHaveBeenCalledTimes(1);
});

function OpensSheet() {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Tappable aria-label="Open" onPress={() => setIsOpen(true)} />
      <Sheet name="Open now" visible={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}

test('a tap above a sheet closes it, except for the second tap of a double tap that opened it', async () => {
  await show(<OpensSheet />);
  const tap = (name: string, pageX: number) =>
    fireEvent.press(screen.getByLabelText(name), { nativeEvent: { pageX, pageY: 90 } });
  tap('Open', 100);
  tap('Close', 104);
  expect(screen.getByLabelText('Open now')).toBeOnTheScreen();
  tap('Close', 200);
  expect(screen.queryByLabelText('Open now')).toBeNull();
});

test('screen readers begin with the title of a sheet, not with the area above it', async () => {
  await show(<Sheet title="Ways to pay" onClose={() => {}} />);
  expect(screen.getAllByLabelText('Close', { includeHiddenElements: false })).toHaveLength(1);
});

test('a dialog hides the toast, which would cover it', async () => {
  tell('Paid');
  await show(<Box name="Experience earned" />);
  expect(screen.queryByText('Paid')).toBeNull();
});

test('a response is awaited, shown, or requested again', async () => {
  const reload = jest.fn();
  const skeleton = <Text>skeleton</Text>;
  await show(
    <>
      <DataHandler loading code={5} renderSkeleton={skeleton}>
        <Text>early</Text>
      </DataHandler>
      <DataHandler code={0} renderSkeleton={skeleton}>
        <Text>content</Text>
      </DataHandler>
      <DataHandler code={5} msg="busy" onReLoad={reload}>
        <Text>nothing</Text>
      </DataHandler>
    </>,
    'zh-CN',
  );
  expect(texts()).toEqual(['skeleton', 'content', 'busy', '重新加载']);
  fireEvent.press(screen.getByRole('button'));
  await act(settled);
  expect(reload).toHaveBeenCalledTimes(1);
});

test.each<[ComponentProps<typeof GoodsItem>, string[]]>([
  [{ currency: 1, name: 'Tea', price: 28, discountPrice: 20 }, ['Tea', '￥28', '￥20', 'x1']],
  [{ currency: 'CNY', name: 'Tea', price: '28.00', discountPrice: 0 }, ['Tea', '￥28.00', 'x1']],
  [
    { currency: 4, name: 'Tea', desc: 'Large', price: 1280, quantity: 2, showTag: 2 },
    ['Add-on', 'Tea', '$1,280.00', 'Large', 'x2'],
  ],
  [{ currency: 1, name: '', desc: 'Large', price: 28, showTag: 1 }, []],
])('an item %j reads %j', async (props, read) => {
  await show(<GoodsItem {...props} />);
  expect(screen.queryAllByText(/./).map(({ props: { children } }) => children)).toEqual(read);
});

test.each([
  [30, 5, true],
  [30, 0, false],
  [30, undefined, false],
  [0, 5, false],
])('a set meal of %p with a discount of %p is marked: %p', async (totalPrice, discount, marked) => {
  await show(
    <GoodsSetMeal
      currency={1}
      setMealName="Set"
      totalPrice={totalPrice}
      totalDiscount={discount}
      quantity={2}
      setMealGoodsLists={[{ name: 'Tea', desc: 'Large' }, { name: 'Tea' }]}
    />,
  );
  const read = ['Set', ...(marked ? ['Deal'] : []), `￥${totalPrice}`, 'Tea', 'Large', 'Tea', 'x2'];
  expect(texts()).toEqual(read);
});

test('names in an order are never cut', async () => {
  const [drink, set] = ['Roast sweet potato milk tea', 'Afternoon tea for two'];
  await show(
    <>
      <GoodsItem currency={1} name={drink} price={28} discountPrice={20} showTag={1} />
      <GoodsSetMeal currency={1} setMealName={set} totalPrice={30} />
    </>,
  );
  for (const name of [drink, set]) {
    expect(screen.getByText(name)).not.toHaveProp('numberOfLines');
  }
});

test.each([
  [-1, {}],
  [0, { elevation: 1, shadowOpacity: 0.2, shadowRadius: 1.41 }],
  [2, { elevation: 3, shadowOpacity: 0.24, shadowRadius: 2.23 }],
])('the shadow of level %i', (level, shadow) => {
  const black = { shadowColor: '#000000', shadowOffset: { width: 0, height: 1 } };
  expect(getRnShadowStyle(level)).toEqual(level < 0 ? {} : { ...black, ...shadow });
  const own = { elevation: 10 };
  expect(getRnShadowStyle(level, true, own)).toEqual(level < 0 ? {} : own);
});

describe('links', () => {
  const told: string[] = [];
  const follow = async (props: ComponentProps<typeof ZvLink>, pagesBelow = 0) => {
    await show(
      <>
        <AppStack />
        <ZvLink
          onClick={() => told.push('click')}
          onSuccess={() => told.push('success')}
          onOverflow={() => told.push('overflow')}
          onFail={({ errMsg }) => told.push(errMsg.replace(/:.*/, ':fail'))}
          onComplete={() => told.push('complete')}
          {...props}
        >
          <Text>Go</Text>
        </ZvLink>
      </>,
    );
    await act(() => reLaunch(home));
    for (let opening = 0; opening < pagesBelow; opening += 1)
      await act(() => navigateTo(`other?${opening}`));
    await act(settled);
    told.length = 0;
    await press(screen.getByRole('link', { name: 'Go' }));
  };

  test('a web address keeps its query, a tab page opens as a tab, and back is at least one page', async () => {
    const address = 'https://example.com/?a=1&b=2';
    await follow({ href: address });
    expect(opened()).toEqual([home, `pages/webview/index?url=${encodeURIComponent(address)}`]);
    expect(told).toEqual(['click', 'success', 'complete']);

    screen.unmount();
    await follow({ href: `/${home}` }, 2);
    expect(opened()).toEqual([home]);
    expect(told).toEqual(['click', 'navigateTo:fail', 'success', 'complete']);

    screen.unmount();
    await follow({ type: 'back', backNum: 0 }, 2);
    expect(opened()).toEqual([home, 'other?0']);
  });

  test.each([
    { overflow: undefined, pages: 10, last: product },
    { overflow: 'reset' as const, pages: 1, last: product },
    { overflow: 'none' as const, pages: 10, last: 'other?8' },
  ])('on a full stack, overflow $overflow ends at $last', async ({ overflow, pages, last }) => {
    await follow({ href: `/${product}`, overflow }, 9);
    expect(opened()).toHaveLength(pages);
    expect(opened().at(-1)).toBe(last);
    expect(told.slice(0, 3)).toEqual(['click', 'overflow', 'navigateTo:fail']);
  });

  test('a bought item leads to its page only when it has a number', async () => {
    await show(
      <>
        <AppStack />
        <GoodsItem currency={1} name="Cup" desc="颜色：云白" itemNo="A1" />
        <GoodsItem currency={1} name="Tea" />
      </>,
    );
    await act(() => reLaunch(home));
    // Screen readers don't get the invisible joiners within the options.
    await press(screen.getByRole('link', { name: '颜色：云白' }));
    expect(opened()).toEqual([home, `${product}?itemNo=A1`]);
  });
});
