import { setNavigationBarTitle } from '#/framework/frame';
import * as tabBar from '#/framework/tabBarState';
import { LogReporter } from './logReporter';

/** Resolves to true, or to the reason why the text can't be set. */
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
