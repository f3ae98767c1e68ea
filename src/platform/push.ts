import { nativeModule } from './nativeModule';
import { type PushMessage, phone } from './phone';

// biome-ignore lint/suspicious/noExplicitAny: the SDK's events have no common shape
type Listener<T = any> = (event: T) => void;

/** Functions of the push vendor's SDK that the app uses. */
export interface Push {
  init: () => void;
  addConnectEventListener: (listener: Listener) => void;
  addNotificationListener: (listener: Listener<PushMessage>) => void;
  addLocalNotificationListener: (listener: Listener) => void;
  addCustomMessageListener: (listener: Listener) => void;
  addTagAliasListener: (listener: Listener) => void;
  removeListener: (listener: Listener) => void;
  getRegistrationID: (answer: (record: { registerID: string }) => void) => void;
  setAlias: (record: { alias: string; sequence: number }) => void;
  setBadge: (record: { appBadge: number; badge: number }) => void;
}

const handles = new Map<unknown, { remove: () => void }>();

export const push = nativeModule<Push>('JPushModule', {
  init: () => {},
  addConnectEventListener: () => {},
  addNotificationListener: (listener) => void handles.set(listener, phone.on('push', listener)),
  addLocalNotificationListener: () => {},
  addCustomMessageListener: () => {},
  addTagAliasListener: () => {},
  removeListener: (listener) => {
    handles.get(listener)?.remove();
    handles.delete(listener);
  },
  getRegistrationID: (answer) => answer({ registerID: 'simulated' }),
  setAlias: (record) => {
    phone.set({ pushAlias: record.alias });
    phone.emit('outside', { what: 'Push alias', details: record });
  },
  setBadge: (record) => phone.emit('outside', { what: 'Badge', details: record }),
});
