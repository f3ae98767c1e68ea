import { act } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';

/** Presses the back key of an Android phone. */
export const pressBack = () => act(() => DeviceEventEmitter.emit('hardwareBackPress'));
