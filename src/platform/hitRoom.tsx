import type { ReactNode } from 'react';
import type { PressableProps } from 'react-native';

/** Phones support `hitSlop` themselves. */
export const hitRoom = (_size: PressableProps['hitSlop']): ReactNode => null;
