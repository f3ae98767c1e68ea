import type { MallCube, MallFusionCubeItem } from '#/api/records/mallPage';

/**
 * Shares of the mosaic's size, with the number of gaps before a picture at this position (`before`)
 * or inside a picture of this height (`inside`).
 */
const shares = new Map<string, { ratio: number; before: number; inside: number }>([
  ['0%', { ratio: 0, before: 0, inside: 0 }],
  ['25%', { ratio: 0.25, before: 1, inside: 0 }],
  ['33.33%', { ratio: 0.3333, before: 1, inside: 0 }],
  ['43.5%', { ratio: 0.435, before: 1, inside: 0 }],
  ['50%', { ratio: 0.5, before: 1, inside: 0 }],
  ['56.5%', { ratio: 0.565, before: 1, inside: 0 }],
  ['66.66%', { ratio: 0.6666, before: 2, inside: 0 }],
  ['75%', { ratio: 0.75, before: 2, inside: 0 }],
  ['100%', { ratio: 1, before: 0, inside: 1 }],
]);

/**
 * The left picture is narrower than the two on the right, although the server sends 50% for both.
 */
function uneven(item: MallFusionCubeItem, index: number): MallFusionCubeItem {
  if (item.width !== '50%') return item;
  return index === 0 ? { ...item, width: '43.5%' } : { ...item, width: '56.5%', left: '43.5%' };
}

/** Fixed height of a mosaic with two pictures in one row. */
const lowRow = 80;

/**
 * Height of a mosaic and positions of its pictures. A position is undefined if the server's values
 * are unknown.
 */
export function cubePlaces(cube: MallCube, windowWidth: number) {
  const { name, data = [], margin: gap = 0, marginLeftRight = 0 } = cube;
  const gapsAcross = name === '1row3' || name === '1left3right' ? 2 : 1;
  const across = windowWidth - 2 * marginLeftRight - gapsAcross * gap;
  const isLow = name === '1left1right';
  const down = isLow ? lowRow : 1.08333 * across * 0.435 - gap;
  const isOneRow = isLow || name === '1row3';

  const items = name === '1left2right' ? data.map(uneven) : data;
  const places = items.map((item) => {
    const width = shares.get(item.width ?? '100%');
    const height = shares.get(item.height ?? '100%');
    const top = shares.get(item.top ?? '100%');
    const left = shares.get(item.left ?? '100%');
    if (!width || !height || !top || !left) return undefined;
    const spansGap =
      (name === '1up2down' && width.ratio === 1) ||
      (name === '1left3right' && width.ratio === 0.5 && left.ratio === 0.5);
    return {
      left: across * left.ratio + left.before * gap,
      top: down * top.ratio + top.before * gap,
      width: across * width.ratio + (spansGap ? gap : 0),
      height: down * height.ratio + (isOneRow ? 0 : height.inside * gap),
    };
  });
  return { height: isLow ? lowRow : down + gap, places };
}
