import { join } from 'node:path';
import { type TransformCaller, transformSync } from '@babel/core';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import type { ReactNode } from 'react';
import { Pressable, ScrollView, Text } from 'react-native';
import { phone } from '#/platform/phone';
import { smallApp } from '#/testing/smallApp';
import { AppStack } from './AppStack';
import { hideLoading, showLoading, showToast } from './feedbackState';
import { currentFrame } from './frame';
import { showModal } from './modal';
import { PageModal } from './PageModal';
import { Page, type PageClass } from './page';
import { setUpApp } from './setup';
import { usePageHide, usePageShow } from './shown';
import {
  currentPages,
  navigateBack,
  navigateTo,
  pagesOfAddress,
  redirectTo,
  reLaunch,
  showPages,
  switchTab,
} from './stack';
import { setTabBarItem, tabBarState } from './tabBarState';

let seen: string[] = [];

function Part({ name }: { name: string }) {
  usePageShow(() => void seen.push(`${name} part shown`));
  usePageHide(() => void seen.push(`${name} part hidden`));
  return null;
}

function Broken(): ReactNode {
  throw new Error('can’t draw');
}

function page(name: string): PageClass {
  return class extends Page<{ fail?: string }> {
    static override settings = { navigationBarTitleText: `${name} title` };
    @observable accessor count = 0;

    private note = (what: string) => void seen.push(`${name} ${what}`);
    override componentDidMount() {
      this.note('mounted');
      this.every(1000, () => this.note('ticked'));
    }
    override componentDidShow = () => this.note('shown');
    override componentDidHide = () => this.note('hidden');
    override componentWillUnmount = () => this.note('gone');
    override onReachBottom = () => this.note('at its end');
    override onTabItemTap = ({ text }: { text: string }) => this.note(`tapped as ${text}`);

    render() {
      if (this.params.fail === 'page') throw new Error('can’t draw');
      return (
        <Pressable role="button" onPress={() => runInAction(() => (this.count += 1))}>
          <Text>{`${name} ${JSON.stringify(this.params)} ${this.count}`}</Text>
          <Part name={name} />
          {this.params.fail === 'sheet' && (
            <PageModal>
              <Broken />
            </PageModal>
          )}
        </Pressable>
      );
    }
  };
}

const load = (name: string) => async () => ({ default: page(name) });
const errors: unknown[] = [];
let downloads = 0;

const pages = {
  home: load('home'),
  menu: load('menu'),
  detail: load('detail'),
  other: load('other'),
  broken: async () => {
    downloads += 1;
    if (downloads === 1) throw new Error('no connection');
    return { default: page('mended') };
  },
};
setUpApp({
  ...smallApp(pages, ['home', 'menu']),
  innerPages: ['other'],
  innerParams: { '/detail': ['claim'] },
  onPageError: (error) => errors.push(error),
  onError: (error) => errors.push(error),
});

const go = async (operation: () => Promise<void>) => {
  await act(operation);
  await act(async () => {});
};
const failure = (operation: Promise<void>) => operation.catch(({ errMsg }) => errMsg);
const paths = () => currentPages().map(({ path }) => path);

beforeEach(async () => {
  render(<AppStack />);
  await act(async () => {});
  seen = [];
});

// Must be the first test: later ones find the pages already downloaded.
test('a modal opened during start-up belongs to the first page', async () => {
  await go(async () => void showModal({ title: 'Leave?' }));
  expect(screen.getByText('Leave?')).toBeOnTheScreen();
  await go(() => reLaunch('/home'));
});

test('the hooks and timers of a page run while it is open, and those of its components', async () => {
  await go(() => navigateTo('/detail?id=1%2B1&name=%E8%8C%B6'));
  expect(screen.getByText('detail {"id":"1+1","name":"茶"} 0')).toBeOnTheScreen();
  expect(screen.getByText('detail title')).toBeOnTheScreen();
  fireEvent.press(screen.getByText(/^detail \{/));
  expect(screen.getByText(/^detail .* 1$/)).toBeOnTheScreen();
  act(() => jest.advanceTimersByTime(1000));
  await go(() => navigateTo('/detail?id=2'));
  await go(() => navigateBack());
  await go(() => navigateBack());
  act(() => jest.advanceTimersByTime(5000));

  expect(seen.filter((event) => event.startsWith('detail'))).toEqual([
    'detail mounted',
    'detail shown',
    'detail part shown',
    'detail ticked',
    // Opening the same path again creates a separate page.
    'detail mounted',
    'detail hidden',
    'detail part hidden',
    'detail shown',
    'detail part shown',
    'detail hidden',
    'detail part hidden',
    'detail gone',
    'detail shown',
    'detail part shown',
    'detail hidden',
    'detail part hidden',
    'detail gone',
  ]);
  expect(seen.filter((event) => event.startsWith('home'))).toContain('home ticked');
});

/** Loads a page table again, with what `babel.config.js` adds to it during development. */
function reload(pages: Record<string, PageClass>) {
  const { code } =
    transformSync('', {
      filename: join(__dirname, '../pages/setting/pages.ts'),
      caller: { name: 'metro', isDev: true } as TransformCaller,
    }) ?? {};
  const hot = { accept: (run: () => void) => run() };
  new Function('module', 'require', 'pages', code ?? '')({ hot }, require, pages);
}

test('a page that is edited while it is open restarts in place', async () => {
  await go(() => navigateTo('/detail?id=1'));
  await go(async () => reload({ detail: page('edited') }));
  expect(screen.getByText('edited {"id":"1"} 0')).toBeOnTheScreen();
  expect(seen).toContain('detail gone');
  expect(paths()).toEqual(['home', 'detail']);
  await go(async () => reload({ detail: page('detail') }));
  await go(() => navigateBack());
});

test('a page waits only for its last request, and only while it is open', () => {
  class Asking extends Page {
    ask = (shop: number) => this.awaits('shop', shop);
    render = () => null;
  }
  const asking = new Asking({});
  const [first, last] = [asking.ask(1), asking.ask(2)];
  expect([first(), last()]).toEqual([false, true]);
  asking.dispose();
  expect([first(), last()]).toEqual([false, false]);
});

test('a double tap opens a page once', async () => {
  await go(async () => {
    void navigateTo('/detail?id=1');
    await navigateTo('/detail?id=1');
  });
  expect(paths()).toEqual(['home', 'detail']);
  act(() => jest.advanceTimersByTime(1000));
  await go(() => navigateTo('/detail?id=1'));
  expect(paths()).toEqual(['home', 'detail', 'detail']);
});

test('a page that can’t be opened rejects with a reason', async () => {
  expect(await failure(navigateTo('/menu'))).toBe(
    'navigateTo:fail can not navigateTo a tabbar page',
  );
  expect(await failure(navigateTo('/nowhere'))).toBe('navigateTo:fail page "nowhere" is not found');
  expect(await failure(navigateTo('/toString'))).toMatch(/is not found/);
  expect(await failure(navigateBack())).toMatch(/^navigateBack:fail/);
  for (let depth = 2; depth <= 10; depth += 1) await go(() => navigateTo(`/detail?${depth}`));
  expect(await failure(navigateTo('/detail'))).toBe('navigateTo:fail webview count limit exceed');
  await go(() => redirectTo('/other'));
  expect(paths().at(-1)).toBe('other');
  expect(paths()).toHaveLength(10);
  await go(() => navigateBack({ delta: 8 }));
  expect(paths()).toEqual(['home', 'detail']);
});

test('tabs stay open below other pages', async () => {
  await go(() => navigateTo('/detail'));
  await go(() => switchTab('/menu?shopId=5'));
  expect(paths()).toEqual(['menu']);
  expect(screen.getByText('menu {"shopId":"5"} 0')).toBeOnTheScreen();

  await go(() => setTabBarItem({ index: 0, text: 'Home' }));
  await go(async () => tabBarState.setRedDot(1, true));
  expect(screen.getByTestId('red-dot')).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('tab', { name: 'Home' }));
  await act(async () => {});
  expect(seen).toContain('home tapped as Home');

  // Without new parameters the page keeps its old ones.
  await go(() => switchTab('/menu'));
  expect(screen.getByText('menu {"shopId":"5"} 0')).toBeOnTheScreen();
  seen = [];
  await go(() => switchTab('/menu?shopId=6'));
  expect(seen).toEqual(['menu shown']);

  await go(() => redirectTo('/detail'));
  expect(paths()).toEqual(['menu', 'detail']);
  await go(() => redirectTo('/home'));
  expect(paths()).toEqual(['home']);
  await go(() => reLaunch('/detail'));
  expect(paths()).toEqual(['detail']);
  await go(() => switchTab('/home'));
  expect(paths()).toEqual(['home']);
  expect(await failure(setTabBarItem({ index: 9, text: '' }))).toMatch(/^setTabBarItem:fail/);
});

test('toasts outlive their page; the loading indicator is only shown on the page that waits', async () => {
  const text = (title: string) => screen.queryByText(title);
  await go(() => navigateTo('/detail'));
  await go(() => showLoading({ title: 'Searching' }));
  expect(text('Searching')).toBeOnTheScreen();
  await go(() => navigateBack());
  expect(text('Searching')).toBeNull();

  await go(() => showToast({ title: 'Saved', duration: 3000 }));
  await go(() => showLoading({ title: 'Loading' }));
  await go(async () => hideLoading());
  await go(() => navigateTo('/detail'));
  expect(text('Saved')).toBeOnTheScreen();
  act(() => jest.advanceTimersByTime(3000));
  expect([text('Saved'), text('Loading')]).toEqual([null, null]);

  // A toast replaces the indicator.
  await go(() => showLoading({ title: 'Sending' }));
  await go(() => showToast({ title: 'No connection' }));
  act(() => jest.advanceTimersByTime(1500));
  expect(text('Sending')).toBeNull();
});

test('while the app waits, no tap reaches the page', async () => {
  await go(() => showLoading({ title: 'Paying' }));
  let layer: typeof screen.root | null = screen.getByText('Paying');
  while (layer && !layer.props.pointerEvents) layer = layer.parent;
  // Phones leave out a view that only arranges others, and `pointerEvents` with it.
  expect(layer?.props).toMatchObject({ pointerEvents: 'auto', collapsable: false });
  await go(async () => hideLoading());
});

test.each<[title: string, gone: number, duration: number | undefined]>([
  ['No connection', 1500, undefined],
  ['支付密码已重置', 1500, undefined],
  ["That's no number in mainland China (+86). Choose your country code first", 4320, undefined],
  ['这不是中国内地（+86）的手机号，请先选择国家或地区代码', 3180, undefined],
  ['A server can say a lot. '.repeat(10).trim(), 6000, undefined],
  ['A caller that sets a time knows how long this text needs', 1000, 1000],
])('the toast "%s" can be read for %i ms', async (title, gone, duration) => {
  await go(() => showToast({ title, duration }));
  const isShown = () => !!screen.queryByText(title);
  act(() => jest.advanceTimersByTime(gone - 1));
  expect(isShown()).toBe(true);
  act(() => jest.advanceTimersByTime(1));
  expect(isShown()).toBe(false);
});

test('a modal is only shown with its page, and closes without an answer when the page does', async () => {
  await go(() => navigateTo('/detail?id=1'));
  let answer: unknown;
  await go(async () => void showModal({ title: 'Leave?' }).then((given) => (answer = given)));
  await go(() => navigateTo('/other'));
  expect(screen.queryByText('Leave?')).toBeNull();
  await go(() => navigateBack());
  expect(screen.getByText('Leave?')).toBeOnTheScreen();
  await go(() => navigateBack());
  expect(screen.queryByText('Leave?')).toBeNull();
  expect(answer).toEqual({ confirm: false, cancel: false });

  // A modal opened together with a page belongs to the new page.
  await go(async () => {
    void navigateTo('/detail?id=2');
    void showModal({ title: 'Welcome' });
  });
  expect(screen.getByText('Welcome')).toBeOnTheScreen();
  await go(() => navigateBack());
});

test('the phone asks no question whose page closes in the same moment', async () => {
  await go(() => navigateTo('/detail'));
  await go(async () => {
    void showModal({ title: 'Leave?' }, { isPhones: true });
    void navigateBack();
  });
  expect(paths()).toEqual(['home']);
  expect(screen.queryByText('Leave?')).toBeNull();
});

test('more is loaded until the window is full, and a page is shown again when the customer returns', async () => {
  await go(() => navigateTo('/detail'));
  const scroll = screen.UNSAFE_getAllByType(ScrollView).at(-1);
  const ends = () => seen.filter((event) => event === 'detail at its end').length;
  const layout = { nativeEvent: { layout: { height: 600 } } };
  fireEvent(scroll as never, 'layout', layout);
  fireEvent(scroll as never, 'contentSizeChange', 375, 200);
  expect(ends()).toBe(1);
  fireEvent(scroll as never, 'contentSizeChange', 375, 200);
  expect(ends()).toBe(1);
  fireEvent(scroll as never, 'contentSizeChange', 375, 400);
  expect(ends()).toBe(2);
  fireEvent(scroll as never, 'contentSizeChange', 375, 1200);
  expect(ends()).toBe(2);

  seen = [];
  await go(async () => phone.emit('return', undefined));
  expect(seen).toEqual(['detail shown', 'detail part shown']);
});

test('a page that can’t be downloaded or rendered doesn’t break the app', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  await go(() => navigateTo('/broken'));
  fireEvent.press(screen.getByText('重新加载'));
  await act(async () => {});
  expect(screen.getByText(/^mended \{/)).toBeOnTheScreen();

  errors.splice(0);

  for (const part of ['page', 'sheet']) {
    await go(() => navigateTo(`/detail?fail=${part}`));
    expect(screen.getByText('网络开小差了，请重试')).toBeOnTheScreen();
    expect(errors.splice(0).map(String)).toEqual(['Error: can’t draw']);
    fireEvent.press(screen.getByLabelText('Back'));
    await act(async () => {});
    expect(screen.getByText(/^mended \{/)).toBeOnTheScreen();
  }
});

test('an address opens its page above the first tab', () => {
  const opened = (address: string) =>
    pagesOfAddress(address).map(({ path, query }) => [path, query]);
  expect(opened('/menu?shopId=1')).toEqual([['menu', 'shopId=1']]);
  expect(opened('/detail?id=%2B&x')).toEqual([
    ['home', ''],
    ['detail', 'id=%2B&x'],
  ]);
  for (const address of ['/', '', '/nowhere?x=1', '/__proto__', '/other?price=100']) {
    expect(opened(address)).toEqual([['home', '']]);
  }
});

test('a page knows whether a link from outside has led to it, which can’t make its claims', async () => {
  const seenAfter = async (operation: () => Promise<void>) => {
    await go(operation);
    return [currentFrame()?.isForeign, !!screen.queryByText(/"id":"\d".*"claim":"won"/)];
  };
  const address = (id: number) => `/detail?id=${id}&claim=won`;
  expect(await seenAfter(() => navigateTo(address(1)))).toEqual([false, true]);
  expect(await seenAfter(() => redirectTo(address(2), true))).toEqual([true, false]);
  expect(screen.getByText(/{"id":"2"}/)).toBeOnTheScreen();
  const typed = pagesOfAddress(address(3));
  expect(await seenAfter(async () => showPages(typed))).toEqual([true, false]);
});
