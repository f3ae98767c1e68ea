import { observable, runInAction } from 'mobx';
import { Dimensions, Platform } from 'react-native';
import { type EdgeInsets, initialWindowMetrics } from 'react-native-safe-area-context';
import { leastWidth } from './leastWidth';

/**
 * Maximum width of pages in points. On wider screens, such as tablets, they are a centred column. In a low window, such
 * as that of an unfolded phone, a narrower one shows as much of a page as a phone does, and not only its pictures.
 */
const columnIn = (height: number) => Math.min(540, Math.max(440, (height * 9) / 16));

/**
 * What an iPhone covers at its sides, such as the edge of a folded one. Other phones report bent edges there, and
 * browsers the notch of a phone held sideways: strips beside the pages would look worse.
 */
export const coveredSides = (insets?: EdgeInsets) =>
  insets && Platform.OS === 'ios'
    ? { left: insets.left, right: insets.right }
    : { left: 0, right: 0 };

const { left, right } = coveredSides(initialWindowMetrics?.insets);
let covered = left + right;

const measure = () => {
  const { width, fontScale } = Dimensions.get('window');
  // The keyboard of a tablet makes the window of its browser lower, but not the screen.
  const { height } = Dimensions.get(Platform.OS === 'web' ? 'screen' : 'window');
  const own = Math.max(width - covered, leastWidth());
  return { width: Math.min(own, columnIn(height)), fontScale };
};

/**
 * Both are one value: all observers that read a style render again when the customer changes the
 * phone's text size, because what they contain may depend on it.
 */
const measures = observable.box(measure(), { deep: false });

function update() {
  const [before, now] = [measures.get(), measure()];
  // Turning a phone or opening its keyboard may change neither.
  if (now.width === before.width && now.fontScale === before.fontScale) return;
  runInAction(() => measures.set(now));
}
Dimensions.addEventListener('change', update);

/** Pages are as much narrower as the phone covers at both sides together. */
export function setCovered(width: number) {
  covered = width;
  update();
}

/** Width of pages in points. Observers render again when the window changes. */
export const windowWidth = () => measures.get().width;

/** The phone's text size as a factor. */
export const fontScale = () => measures.get().fontScale;
