import { DeviceEventEmitter, NativeModules } from 'react-native';
import { routes } from '#/config/routes';
import type { PushService as Service } from './pushService';

const opened = {
  notificationEventType: 'notificationOpened',
  extras: { msgType: 0, isRefund: 0 },
};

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
  // iPhones drop events while nobody listens.
  const report = () => {
    if (listeners) DeviceEventEmitter.emit('NotificationEvent', opened);
  };
  const vendor = { init: report, getRegistrationID: () => {}, addListener, removeListeners };
  NativeModules.JPushModule = vendor;

  const PushService: typeof Service = jest.requireActual('./pushService').PushService;
  const { Navigator } = jest.requireActual('./navigate');
  jest.requireActual('./consent').consent.decide(true);
  const to = jest.spyOn(Navigator, 'to').mockImplementation(() => {});
  // The notification that has started the app.
  PushService.init();
  expect(to.mock.calls).toEqual([[routes.code]]);

  vendor.init = () => {};
  PushService.init();
  report();
  expect(to).toHaveBeenCalledTimes(2);

  PushService.close();
  DeviceEventEmitter.emit('NotificationEvent', opened);
  expect(to).toHaveBeenCalledTimes(2);
  expect(listeners).toBe(0);
});
