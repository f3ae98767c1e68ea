import { observable, runInAction } from 'mobx';
import { Dimensions } from 'react-native';
import { leastWidth } from './leastWidth';

/**
 * Maximum width of pages in points. On wider screens, such as tablets, they are a centred column.
 */
export const mostWidth = 540;

const measure = () => Math.min(Math.max(Dimensions.get('window').width, leastWidth()), mostWidth);

const width = observable.box(measure());

Dimensions.addEventListener('change', () => runInAction(() => width.set(measure())));

/** Width of pages in points. Observers render again when the window changes. */
export const windowWidth = () => width.get();
