import { act } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';
import { settled } from './setup';

/** Presses the back key of an Android phone, and waits until everything that follows is done. */
export const pressBack = () =>
  act(async () => {
    DeviceEventEmitter.emit('hardwareBackPress');
    await settled();
  });
