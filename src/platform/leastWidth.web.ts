import { like } from '#/utils/shape';
import { memoryIn } from './browserMemory';
import { tabMemory } from './tabMemory';

const name = 'window';
/** Stores the width for new tabs, which start with the zoom of the last one. */
const lastTab = memoryIn(() => localStorage);

/**
 * Minimum width of pages: that of the window before the customer zoomed in. Zooming then enlarges
 * the pages instead of changing their layout. Unlike resizing, it keeps the number of physical
 * pixels.
 */
export function leastWidth() {
  const now = { width: globalThis.innerWidth ?? 0, ratio: globalThis.devicePixelRatio ?? 1 };
  const shape = like<typeof now>({ width: 0, ratio: 0 });
  const before = tabMemory.read(name, shape) ?? lastTab.read(name, shape);
  const dots = ({ width, ratio }: typeof now) => width * ratio;
  const isSame = before && Math.abs(dots(before) - dots(now)) <= 2 * now.ratio;
  const whole = isSame && now.ratio > before.ratio ? before : now;
  tabMemory.write(name, whole);
  lastTab.write(name, whole);
  return whole.width;
}
