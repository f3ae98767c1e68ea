import { when } from 'mobx';
import { Component, type ComponentType, type ErrorInfo } from 'react';
import { consent } from '#/adapter/consent';
import { DeviceLocale } from '#/adapter/deviceLocale';
import { reopenPages } from '#/adapter/leftPages';
import { LogReporter } from '#/adapter/logReporter';
import { NativeTools } from '#/adapter/nativeTools';
import { getUniqueId } from '#/adapter/nativeUtil';
import { PushService } from '#/adapter/pushService';
import { UiFeedback } from '#/adapter/uiFeedback';
import { WeChatSdk } from '#/adapter/weChatSdk';
import { Analytics } from '#/api/analytics';
import { innerPages, innerParams } from '#/config/routes';
import { AppStack } from '#/framework/AppStack';
import { restOrReconnect } from '#/framework/reconnect';
import { setUpApp } from '#/framework/setup';
import { FailedPage } from '#/kit/FailedPage';
import { onScriptError } from '#/platform/scriptErrors';
import { StoresProvider } from '#/store/context';
import { stores } from '#/store/registry';
import { commonTexts } from '#/texts/common';
import './session';
import { appearance } from './appConfig';
import * as listeners from './appListeners';
import { silenceConsole } from './console';
import { pageTable } from './pageTable';
import { setRenderingDefaults } from './renderingDefaults';
import { endLanguage, startLanguage } from './startLanguage';
import { followLanguage } from './tabTexts';

/** Each log record is a single line, so line breaks are replaced by a mark. */
const oneLine = (text: unknown) => String(text ?? '').replace(/[\r\n]/g, '##');

function factsOf(error: unknown) {
  const { name, message, stack } = (error ?? {}) as Partial<Error>;
  return { name: oneLine(name), message: oneLine(message), stack: oneLine(stack) };
}

async function reportCrash(error: unknown, componentStack: string) {
  void UiFeedback.showToast({ title: 'page error' });
  const record = { ...factsOf(error), componentStack: oneLine(componentStack) };
  void LogReporter.script(JSON.stringify(record), 'rn', { uniqueId: await getUniqueId() });
}

/** Loads what browsers download apart, so that they can draw the first page sooner. */
async function download<Part>(load: () => Promise<Part>, times = 1): Promise<Part> {
  try {
    return await load();
  } catch (error) {
    if (times === 1) reportError(error);
    await restOrReconnect(times * 2000);
    return download(load, times + 1);
  }
}

silenceConsole();
setRenderingDefaults();
/** The stack leads to the line of the code, see `docs/phone.md`. */
function reportError(error: unknown) {
  const text = error instanceof Error ? JSON.stringify(factsOf(error)) : undefined;
  void LogReporter.script(error, '', undefined, text);
}
onScriptError(reportError);
setUpApp({
  ...appearance,
  pages: pageTable,
  innerPages,
  innerParams,
  labels: () => {
    return { back: commonTexts.back, close: commonTexts.close };
  },
  FailedPage,
  onPageError: reportCrash,
  onError: reportError,
});

/** Root component: starts and stops the app's services around the page stack. */
export class AppRoot extends Component {
  override state: { failed: boolean; Entrance?: ComponentType } = { failed: false };
  private stopTabTexts = () => {};

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidMount() {
    listeners.addAppStateListener();
    void listeners.initalLinkingListener();
    listeners.addLinkingListener();
    NativeTools.hideScreen();
    void WeChatSdk.registerApp();
    PushService.init();
    DeviceLocale.init();
    Analytics.postUserBase({ type: 'coming', data: { action_type: 'coming' } });
    void startLanguage();
    void consent.read();
    void download(() => import('./Entrance')).then(({ Entrance }) => this.setState({ Entrance }));
    void download(() => import('./followInterrupted')).then(({ followInterrupted }) =>
      followInterrupted(),
    );
    void this.reopen();
    this.stopTabTexts = followLanguage();
  }

  /** Forms compare what was chosen with their texts, so these come first. */
  private async reopen() {
    const { user } = stores;
    await user.restored;
    await when(() => !!user.lang);
    await reopenPages();
  }

  override componentWillUnmount() {
    endLanguage();
    this.stopTabTexts();
    PushService.close();
    DeviceLocale.close();
    listeners.removeAppStateListener();
    listeners.removeLinkingListener();
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    void reportCrash(error, componentStack ?? '');
  }

  override render() {
    const { failed, Entrance } = this.state;
    return (
      <StoresProvider value={stores}>
        {failed ? (
          <FailedPage retry={() => this.setState({ failed: false })} />
        ) : (
          <AppStack>{Entrance && <Entrance />}</AppStack>
        )}
      </StoresProvider>
    );
  }
}
