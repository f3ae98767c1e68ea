import { act } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';

/** The back key of an Android phone. */
export const pressBack = () => act(() => DeviceEventEmitter.emit('hardwareBackPress'));
