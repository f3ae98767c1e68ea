import { setNavigationBarTitle } from '#/framework/frame';
import * as tabBar from '#/framework/tabBarState';
import { LogReporter } from './logReporter';

/** True, or why the item has no such text now. */
export async function setTabBarItem(options: { index: number; text: string }) {
  try {
    await tabBar.setTabBarItem(options);
    return true;
  } catch (failure) {
    void LogReporter.script(failure, 'adapter/tabBar');
    return (failure as { errMsg?: string }).errMsg ?? false;
  }
}

export const setTitle = (title = '') => setNavigationBarTitle({ title });
