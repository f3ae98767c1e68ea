import { platformName } from '#/config/platformName';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import type { PushMessage } from '#/platform/phone';
import { push } from '#/platform/push';
import { Navigator } from './navigate';

function open({ notificationEventType, extras }: PushMessage) {
  if (notificationEventType !== 'notificationOpened') return;
  const { msgType = -1, msgLink = '', isRefund = -1 } = extras ?? {};
  if (String(msgType) === '1' && msgLink) Navigator.to(url(routes.webview, { url: msgLink }));
  if (String(msgType) === '0' && String(isRefund) === '0') Navigator.to(routes.code);
}

// The push SDK needs a listener of each kind, but only opened notifications lead anywhere.
const listeners = {
  addConnectEventListener: () => {},
  addNotificationListener: open,
  addLocalNotificationListener: () => {},
  addCustomMessageListener: () => {},
  addTagAliasListener: () => {},
};
const kinds = Object.keys(listeners) as (keyof typeof listeners)[];

export const PushService = {
  init() {
    push.init();
    for (const kind of kinds) {
      push.removeListener(listeners[kind]);
      push[kind](listeners[kind]);
    }
    push.getRegistrationID(() => {});
  },
  close() {
    for (const kind of kinds) push.removeListener(listeners[kind]);
  },
  /** Links this phone's notifications to a customer. */
  setAlias: (record: { alias: string; sequence: number }) => push.setAlias(record),
  setBadge(record: { appBadge: number; badge: number }) {
    if (platformName() === 'ios') push.setBadge(record);
  },
};
