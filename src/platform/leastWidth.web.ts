import { like } from '#/utils/shape';
import { memoryIn } from './browserMemory';
import { tabMemory } from './tabMemory';

const name = 'window';
/** A new tab is as zoomed in as the one before it. */
const lastTab = memoryIn(() => localStorage);

/**
 * Pages are never narrower than the window was before: whoever zooms in sees all of them larger, and moves them about.
 * Zooming in leaves as many dots to a window, and fewer points.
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
