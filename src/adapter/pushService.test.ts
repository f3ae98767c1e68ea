import { DeviceEventEmitter, NativeModules } from 'react-native';
import { routes } from '#/config/routes';
import type { PushService as Service } from './pushService';

test('the vendor’s module reports opened notifications by events, until the app closes', () => {
  let listeners = 0;
  // These two are React Native's own. A native module can't keep a function.
  const addListener = (event: unknown) => {
    if (typeof event !== 'string') throw new Error('Expected the name of an event');
    listeners += 1;
  };
  const removeListeners = (count: number) => {
    listeners -= count;
  };
  const vendor = { init: () => {}, getRegistrationID: () => {}, addListener, removeListeners };
  NativeModules.JPushModule = vendor;

  const PushService: typeof Service = jest.requireActual('./pushService').PushService;
  const { Navigator } = jest.requireActual('./navigate');
  const to = jest.spyOn(Navigator, 'to').mockImplementation(() => {});
  const opened = {
    notificationEventType: 'notificationOpened',
    extras: { msgType: 0, isRefund: 0 },
  };
  PushService.init();
  PushService.init();
  DeviceEventEmitter.emit('NotificationEvent', opened);
  expect(to.mock.calls).toEqual([[routes.code]]);

  PushService.close();
  DeviceEventEmitter.emit('NotificationEvent', opened);
  expect(to).toHaveBeenCalledTimes(1);
  expect(listeners).toBe(0);
});
