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

/** The stack knows two kinds of screen: the tab bar with its pages, and a page above it. */
export interface PageParams {
  path: string;
  query: string;
}
export type TabParams = Pick<PageParams, 'query'>;
type RootParams = { tabs: object | undefined; page: PageParams };

export const navigation = createNavigationContainerRef<RootParams>();

/** The tab bar counts as one. */
const stackLimit = 10;

export interface NavigationFailure {
  errMsg: string;
}

function fail(operation: string, reason: string): never {
  const failure: NavigationFailure = { errMsg: `${operation}:fail ${reason}` };
  throw failure;
}

let start = () => {};
const started = new Promise<void>((resolve) => {
  start = resolve;
});
/** The stack is drawn: pages can be opened. A notification that started the app waits for this. */
export const stackIsReady = () => start();

async function known(operation: string, address: string) {
  const target = splitAddress(address);
  if (!hasPage(target.path)) fail(operation, `page "${target.path}" is not found`);
  await started;
  return target;
}

/** From the bottom up. */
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

/** A second tap finds the page below still there for so long. */
const doubleTap = 500;
let lastOpened = { address: '', at: 0 };

/** Opens a page above the current one. Like all of these, it rejects with {`errMsg`} when it can't. */
export async function navigateTo(address: string): Promise<void> {
  const { path, query } = await known('navigateTo', address);
  if (isTabPage(path)) fail('navigateTo', 'can not navigateTo a tabbar page');
  if (depth() >= stackLimit) fail('navigateTo', 'webview count limit exceed');
  const isDoubleTap = lastOpened.address === address && Date.now() - lastOpened.at < doubleTap;
  const top = currentPages().at(-1);
  if (isDoubleTap && top?.path === path && top.query === query) return;
  lastOpened = { address, at: Date.now() };
  navigation.dispatch(StackActions.push('page', { path, query }));
}

/** Puts a page in the place of the current one. A tab page stays below it: it lives as long as the app. */
export async function redirectTo(address: string): Promise<void> {
  const { path, query } = await known('redirectTo', address);
  if (isTabPage(path)) return switchTab(address);
  const onTab = routes().at(-1)?.name === 'tabs';
  const open = onTab ? StackActions.push : StackActions.replace;
  navigation.dispatch(open('page', { path, query }));
}

/** Closes every page above the tab bar and shows a tab. Its page keeps its parameters unless new ones come. */
export async function switchTab(address: string): Promise<void> {
  const { path, query } = await known('switchTab', address);
  if (!isTabPage(path)) fail('switchTab', 'can not switch to no-tabBar page');
  const [first] = routes();
  if (first?.name !== 'tabs' || !first.state?.key) {
    navigation.dispatch(CommonActions.reset({ index: 0, routes: [tabsRoute(path, query)] }));
    return;
  }
  if (depth() > 1) navigation.dispatch(StackActions.popToTop());
  navigation.dispatch({ ...TabActions.jumpTo(path, { query }), target: first.state.key });
}

/** Empties the stack and opens a page as its only one. */
export async function reLaunch(address: string): Promise<void> {
  const { path, query } = await known('reLaunch', address);
  const route = isTabPage(path)
    ? tabsRoute(path, query)
    : { name: 'page' as const, params: { path, query } };
  navigation.dispatch(CommonActions.reset({ index: 0, routes: [route] }));
}

/** Closes pages, but never the last one. */
export async function navigateBack({ delta = 1 } = {}): Promise<void> {
  const below = depth() - 1;
  if (below < 1) fail('navigateBack', 'cannot navigate back at first page.');
  navigation.dispatch(StackActions.pop(Math.min(delta, below)));
}

/** The pages on the stack, the tab in view first. */
export function currentPages(): PageParams[] {
  return routes().map((route) => {
    if (route.name === 'page') return route.params as PageParams;
    const tab = route.state?.routes[route.state.index ?? 0];
    const first = app().tabBar.list[0]?.pagePath ?? '';
    return {
      path: tab?.name ?? first,
      query: (tab?.params as TabParams | undefined)?.query ?? '',
    };
  });
}

type AnyState = NavigationState | PartialState<NavigationState>;

/** The browser's address of what is in view. */
export function addressOfState(state: AnyState): string {
  const route = state.routes[state.index ?? state.routes.length - 1];
  const inner = route?.name === 'tabs' && route.state;
  if (inner) return addressOfState(inner);
  const params = route?.params as Partial<PageParams> | undefined;
  const path =
    route?.name === 'tabs' ? app().tabBar.list[0]?.pagePath : (params?.path ?? route?.name);
  return `/${path}${params?.query ? `?${params.query}` : ''}`;
}

/** What a browser's address opens: a page lies above the first tab, an unknown address is the first tab. */
export function stateOfAddress(address: string): PartialState<NavigationState> {
  const { path, query } = splitAddress(address);
  const first = app().tabBar.list[0]?.pagePath ?? '';
  if (isTabPage(path)) return { routes: [tabsRoute(path, query)] };
  if (!hasPage(path)) return { routes: [tabsRoute(first, '')] };
  return {
    index: 1,
    routes: [tabsRoute(first, ''), { name: 'page', params: { path, query } }],
  };
}
