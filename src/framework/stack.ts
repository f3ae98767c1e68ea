import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationState,
  type PartialState,
  StackActions,
  TabActions,
} from '@react-navigation/native';
import { splitAddress } from './address';
import { app, hasPage, isTabPage } from './setup';

/**
 * A page above the tab bar. The tab bar with its pages is the other kind of screen on the stack.
 */
export interface PageParams {
  path: string;
  query: string;
  /** Whether a link from outside the app opened the page. Its parameters can't be trusted then. */
  isForeign?: boolean;
}
export type TabParams = Pick<PageParams, 'query'>;
type RootParams = { tabs: object | undefined; page: PageParams };

export const navigation = createNavigationContainerRef<RootParams>();

/** Maximum number of screens; the tab bar counts as one. */
const stackLimit = 10;

export interface NavigationFailure {
  errMsg: string;
}

function fail(operation: string, reason: string): never {
  const failure: NavigationFailure = { errMsg: `${operation}:fail ${reason}` };
  throw failure;
}

let isStarted = false;
let start = () => {};
/** Resolves when the stack is mounted. */
export const started = new Promise<void>((resolve) => {
  start = resolve;
});
/**
 * Called when the stack is mounted. Pages opened earlier, as by a notification that started the
 * app, wait for this.
 */
export function stackIsReady() {
  isStarted = true;
  start();
}

/**
 * Runs synchronously once the app has started, so that an overlay which the caller opens next
 * belongs to the new page.
 */
async function open(operation: string, address: string, run: (target: PageParams) => void) {
  const target = splitAddress(address);
  if (!hasPage(target.path)) fail(operation, `page "${target.path}" is not found`);
  if (!isStarted) await started;
  run(target);
}

/** Screens on the stack, the lowest one first. */
const routes = () => (navigation.isReady() ? (navigation.getRootState()?.routes ?? []) : []);
const depth = () => routes().length;

const tabsRoute = (path: string, query: string) => {
  const paths = app().tabBar.list.map(({ pagePath }) => pagePath);
  return {
    name: 'tabs' as const,
    state: {
      index: paths.indexOf(path),
      routes: paths.map((name) => ({ name, params: { query: name === path ? query : '' } })),
    },
  };
};

/** Milliseconds within which opening the same address again counts as a double tap. */
const doubleTap = 500;
let lastOpened = { address: '', at: 0 };

/**
 * Opens a page above the current one. Like the other functions here, it rejects with `{ errMsg }`.
 */
export const navigateTo = (address: string): Promise<void> =>
  open('navigateTo', address, ({ path, query }) => {
    if (isTabPage(path)) fail('navigateTo', 'can not navigateTo a tabbar page');
    if (depth() >= stackLimit) fail('navigateTo', 'webview count limit exceed');
    const isDoubleTap = lastOpened.address === address && Date.now() - lastOpened.at < doubleTap;
    const top = currentPages().at(-1);
    if (isDoubleTap && top?.path === path && top.query === query) return;
    lastOpened = { address, at: Date.now() };
    navigation.dispatch(StackActions.push('page', { path, query }));
  });

/** Replaces the current page. A tab page is never replaced: the new page opens above it. */
export const redirectTo = (address: string, isForeign = false): Promise<void> =>
  open('redirectTo', address, ({ path, query }) => {
    if (isTabPage(path)) return showTab(path, query);
    const onTab = routes().at(-1)?.name === 'tabs';
    const put = onTab ? StackActions.push : StackActions.replace;
    navigation.dispatch(put('page', { path, query, isForeign }));
  });

/**
 * Closes all pages above the tab bar and shows a tab. The tab keeps its parameters unless new ones
 * are given.
 */
export const switchTab = (address: string): Promise<void> =>
  open('switchTab', address, ({ path, query }) => {
    if (!isTabPage(path)) fail('switchTab', 'can not switch to no-tabBar page');
    showTab(path, query);
  });

function showTab(path: string, query: string) {
  const [first] = routes();
  if (first?.name !== 'tabs' || !first.state?.key) {
    navigation.dispatch(CommonActions.reset({ index: 0, routes: [tabsRoute(path, query)] }));
    return;
  }
  if (depth() > 1) navigation.dispatch(StackActions.popToTop());
  navigation.dispatch({ ...TabActions.jumpTo(path, { query }), target: first.state.key });
}

/** Empties the stack and opens a page as its only one. */
export const reLaunch = (address: string): Promise<void> =>
  open('reLaunch', address, ({ path, query }) => {
    const route = isTabPage(path)
      ? tabsRoute(path, query)
      : { name: 'page' as const, params: { path, query } };
    navigation.dispatch(CommonActions.reset({ index: 0, routes: [route] }));
  });

/** Closes `delta` pages, but never the last one. */
export async function navigateBack({ delta = 1 } = {}): Promise<void> {
  const below = depth() - 1;
  if (below < 1) fail('navigateBack', 'cannot navigate back at first page.');
  navigation.dispatch(StackActions.pop(Math.min(delta, below)));
}

/** Goes back to the page below, or from the last page to the first tab. */
export const leavePage = () => void navigateBack().catch(() => switchTab(firstTab()));

export interface OpenPage extends PageParams {
  /** Distinguishes several openings of one address. The key of a tab page is its path. */
  key: string;
}

/** Open pages, the lowest one first. Of the tab pages, only the current one is included. */
export function currentPages(): OpenPage[] {
  return routes().map((route) => {
    if (route.name === 'page') return { ...(route.params as PageParams), key: route.key };
    const tab = route.state?.routes[route.state.index ?? 0];
    const path = tab?.name ?? firstTab();
    return { path, query: (tab?.params as TabParams | undefined)?.query ?? '', key: path };
  });
}

const firstTab = () => app().tabBar.list[0]?.pagePath ?? '';

export const keyInView = () => currentPages().at(-1)?.key;

/** Resolves when the page with this key has been closed, in whatever way. */
export const closingOf = (key: string | undefined) =>
  new Promise<void>((resolve) => {
    const stop = navigation.addListener('state', () => {
      if (currentPages().some((page) => page.key === key)) return;
      stop();
      resolve();
    });
  });

/** Navigation state with these pages on the stack. Pages that are already open keep their state. */
export function stateOf(pages: readonly OpenPage[]): PartialState<NavigationState> {
  const open = routes();
  const [first] = pages;
  const tabs = open.find(({ name }) => name === 'tabs');
  const bottom = () => {
    if (!first || !isTabPage(first.path)) return [];
    if (!tabs?.state) return [tabsRoute(first.path, first.query)];
    const index = tabs.state.routes.findIndex(({ name }) => name === first.path);
    return [{ ...tabs, state: { ...tabs.state, index } }];
  };
  const above = pages
    .filter(({ path }) => !isTabPage(path))
    .map(
      ({ key, ...params }) =>
        open.find((route) => route.key === key) ?? { key, name: 'page', params },
    );
  const all = [...bottom(), ...above] as PartialState<NavigationState>['routes'];
  return { index: all.length - 1, routes: all };
}

/**
 * Makes the stack hold exactly these pages. After a reload, the customer may go back before the app
 * has started.
 */
export async function showPages(pages: readonly OpenPage[]) {
  if (!isStarted) await started;
  navigation.dispatch(CommonActions.reset(stateOf(pages)));
}

/**
 * Pages that a browser's address opens: its page above the first tab, or the first tab alone if the
 * address is unknown.
 */
export function pagesOfAddress(address: string): OpenPage[] {
  const { path, query } = splitAddress(address);
  const first = { path: firstTab(), query: '', key: firstTab() };
  if (!hasPage(path) || app().innerPages?.includes(path)) return [first];
  if (isTabPage(path)) return [{ path, query, key: path }];
  return [first, { path, query, isForeign: true, key: `${path}?${query}` }];
}
