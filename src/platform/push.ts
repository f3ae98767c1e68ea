import { nativeEvents, nativeModule } from './nativeModule';
import { type PushMessage, phone } from './phone';

/** Functions of the push vendor's SDK that the app uses. */
export interface Push {
  init: () => void;
  getRegistrationID: (answer: (record: { registerID: string }) => void) => void;
  setAlias: (record: { alias: string; sequence: number }) => void;
  setBadge: (record: { appBadge: number; badge: number }) => void;
}

const name = 'JPushModule';

export const push = nativeModule<Push>(name, {
  init: () => {},
  getRegistrationID: (answer) => answer({ registerID: 'simulated' }),
  setAlias: (record) => {
    phone.set({ pushAlias: record.alias });
    phone.emit('outside', { what: 'Push alias', details: record });
  },
  setBadge: (record) => phone.emit('outside', { what: 'Badge', details: record }),
});

export const onNotification = nativeEvents<PushMessage>(name, 'NotificationEvent', (listener) =>
  phone.on('push', listener),
);

const otherEvents = [
  'ConnectEvent',
  'LocalNotificationEvent',
  'CustomMessageEvent',
  'TagAliasEvent',
];
export const onOtherPushEvents = otherEvents.map((event) =>
  nativeEvents(name, event, () => ({ remove: () => {} })),
);
