import type { ComponentType } from 'react';
import type { PageTable } from './page';
import { type TabBarConfig, tabBarState } from './tabBarState';

export interface AppSetup {
  pages: PageTable;
  /** Pages that can't be opened by a browser's address, only from within the app or by a reload. */
  innerPages?: readonly string[];
  /** Parameters that a page only gets from the app itself, by its path with a leading slash. */
  innerParams?: Record<string, readonly string[] | undefined>;
  window: { navigationBarBackgroundColor: string; navigationBarTextStyle: string };
  tabBar: TabBarConfig;
  /** Accessibility labels of the framework's own buttons, in the current language. */
  labels: () => { back: string; close: string };
  /** Shown instead of a page that could not be downloaded or rendered. */
  FailedPage: ComponentType<{ isMissing?: boolean; retry: () => void }>;
  /** Called when a page throws while it renders. */
  onPageError: (error: unknown, componentStack: string) => void;
  /** Called for all other errors, such as a page that could not be downloaded. */
  onError: (error: unknown) => void;
}

let setup: AppSetup | undefined;

/** Registers the app with the framework. Call it once, before the first render. */
export function setUpApp(app: AppSetup) {
  setup = app;
  tabBarState.start(app.tabBar.list);
}

export function app(): AppSetup {
  if (!setup) throw new Error('setUpApp comes first');
  return setup;
}

export const hasPage = (path: string) => Object.hasOwn(app().pages, path);
export const isTabPage = (path: string) =>
  app().tabBar.list.some(({ pagePath }) => pagePath === path);
