import { like } from '#/utils/shape';
import { tabMemory } from './tabMemory';

const name = 'window';

/**
 * Pages are never narrower than the window was before: whoever zooms in sees all of them larger, and moves them about.
 * Zooming in leaves as many dots to a window, and fewer points.
 */
export function leastWidth() {
  const now = { width: globalThis.innerWidth ?? 0, ratio: globalThis.devicePixelRatio ?? 1 };
  const before = tabMemory.read(name, like<typeof now>({ width: 0, ratio: 0 }));
  const dots = ({ width, ratio }: typeof now) => width * ratio;
  const isSame = before && Math.abs(dots(before) - dots(now)) <= 2 * now.ratio;
  if (isSame && now.ratio > before.ratio) return before.width;
  tabMemory.write(name, now);
  return now.width;
}
