import { platformName } from '#/config/platformName';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import type { PushMessage } from '#/platform/phone';
import { onNotification, onOtherPushEvents, push } from '#/platform/push';
import { consent } from './consent';
import { Navigator } from './navigate';

function open({ notificationEventType, extras }: PushMessage) {
  if (notificationEventType !== 'notificationOpened') return;
  const { msgType = -1, msgLink = '', isRefund = -1 } = extras ?? {};
  const follow = (page: string) => consent.follow(() => Navigator.to(page));
  if (String(msgType) === '1' && msgLink) follow(url(routes.webview, { url: msgLink }));
  if (String(msgType) === '0' && String(isRefund) === '0') follow(routes.code);
}

let listeners: { remove: () => void }[] = [];

export const PushService = {
  init() {
    PushService.close();
    // The push SDK needs a listener of each kind, but only opened notifications lead anywhere. iPhones
    // lose what the SDK reports before somebody listens, such as the notification that started the app.
    listeners = [onNotification(open), ...onOtherPushEvents.map((listen) => listen(() => {}))];
    push.init();
    push.getRegistrationID(() => {});
  },
  close() {
    for (const listener of listeners.splice(0)) listener.remove();
  },
  /** Links this phone's notifications to a customer. */
  setAlias: (record: { alias: string; sequence: number }) => push.setAlias(record),
  setBadge(record: { appBadge: number; badge: number }) {
    if (platformName() === 'ios') push.setBadge(record);
  },
};
