import { AppConfig } from '#/config/appConfig';
import { platformName } from '#/config/platformName';
import {
  type NavigationFailure,
  navigateBack,
  navigateTo,
  redirectTo,
  reLaunch,
  switchTab,
} from '#/framework/stack';
import { miniProgramLauncher, weChat } from '#/platform/wechat';
import { LogReporter } from './logReporter';

export const MINIPTOGRAM_TYPE = {
  MINIPTOGRAM_TYPE_RELEASE: 0,
  MINIPROGRAM_TYPE_TEST: 1,
  MINIPROGRAM_TYPE_PREVIEW: 2,
};

/** Error messages of the page stack. */
export const isTab = 'navigateTo:fail can not navigateTo a tabbar page';
export const isFull = 'navigateTo:fail webview count limit exceed';

function open(operation: (url: string) => Promise<void>, url: string, overflow = '') {
  operation(url).catch((failure: NavigationFailure) => {
    void LogReporter.script(failure, 'adapter/navigate', { url, overflow });
    if (failure.errMsg === isTab) return tab(url);
    if (failure.errMsg !== isFull) return;
    if (overflow === '' || overflow === 'redirect') redirect(url);
    if (overflow === 'reset') reset(url);
  });
}

/** Opens a page: a tab page by its tab, and on a full stack in place of the current page. */
export const to = (url: string, overflow = 'redirect') => open(navigateTo, url, overflow);
export const redirect = (url: string) => open(redirectTo, url);
export const tab = (url: string) => open(switchTab, url);
export const reset = (url: string) => open(reLaunch, url);

export const back = (delta = 1) => void navigateBack({ delta }).catch(() => {});

export function navigateToMiniProgram(userName: string, path: string): Promise<unknown> {
  const miniProgramType = MINIPTOGRAM_TYPE.MINIPTOGRAM_TYPE_RELEASE;
  return platformName() === 'ios'
    ? weChat.launchMiniProgram({ userName, path, miniProgramType })
    : miniProgramLauncher.launchWXMiniProgram(
        AppConfig.WeChat_AppID,
        userName,
        path,
        miniProgramType,
      );
}

export const openWXAuthPage = (url: string): Promise<unknown> =>
  platformName() === 'ios'
    ? weChat.openAuthPage(url)
    : miniProgramLauncher.openAuthPage(AppConfig.WeChat_AppID, url);

export const Navigator = {
  to,
  redirect,
  tab,
  reset,
  back,
  navigateToMiniProgram,
  openWXAuthPage,
};
