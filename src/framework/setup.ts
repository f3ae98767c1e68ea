import type { ComponentType } from 'react';
import type { PageTable } from './page';
import { type TabBarConfig, tabBarState } from './tabBarState';

export interface AppSetup {
  pages: PageTable;
  /** Paths that a browser's address doesn't open; the app's own steps and a reload do. */
  resultPages?: readonly string[];
  window: { navigationBarBackgroundColor: string; navigationBarTextStyle: string };
  tabBar: TabBarConfig;
  /** What a screen reader says of the framework's own buttons, in the language of the moment. */
  labels: () => { back: string; close: string };
  /** Stands in for a page that could not be downloaded or drawn. */
  FailedPage: ComponentType<{ retry: () => void }>;
  /** Hears of an error that a page threw while it drew. */
  onPageError: (error: unknown, componentStack: string) => void;
  /** Hears of every other error, such as a page that could not be downloaded. */
  onError: (error: unknown) => void;
}

let setup: AppSetup | undefined;

/** Hands the framework the app that it runs; once, before the first drawing. */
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
