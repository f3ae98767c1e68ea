import type { PageTable } from '#/framework/page';
import type { AppSetup } from '#/framework/setup';
import { FailedPage } from '#/kit/FailedPage';

/** Options for `setUpApp` of an app that consists only of the given pages. */
export const smallApp = (pages: PageTable, tabs: string[]): AppSetup => ({
  pages,
  labels: () => ({ back: 'Back', close: 'Close' }),
  window: { navigationBarBackgroundColor: '#fff', navigationBarTextStyle: 'black' },
  tabBar: {
    color: '#999',
    selectedColor: '#000',
    borderStyle: 'black',
    backgroundColor: '#fff',
    list: tabs.map((pagePath) => ({
      pagePath,
      text: `${pagePath} tab`,
      iconPath: 1,
      selectedIconPath: 1,
    })),
  },
  FailedPage,
  onPageError: () => {},
  onError: () => {},
});
