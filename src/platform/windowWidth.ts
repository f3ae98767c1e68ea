import { observable, runInAction } from 'mobx';
import { Dimensions } from 'react-native';
import { leastWidth } from './leastWidth';

/** On a tablet, and on a phone that was unfolded, pages stand in a column: they would be larger than anybody reads. */
export const mostWidth = 540;

const measure = () => Math.min(Math.max(Dimensions.get('window').width, leastWidth()), mostWidth);

const width = observable.box(measure());

// A phone is folded, a tablet turned, a window resized.
Dimensions.addEventListener('change', () => runInAction(() => width.set(measure())));

/** How wide pages are, in points. Whatever observes it is drawn anew when the window has changed. */
export const windowWidth = () => width.get();
