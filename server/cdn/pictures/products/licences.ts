/*
 * Draws a square certificate with a double frame, corner emblems, grey-looking bars in place of
 * text, a block of dots and a red seal. One colour sets the tint of everything but the paper and
 * the seal.
 */
import { emblem, wordmark } from './brand';
import { at, box, Canvas, chance, darker, each, lighter, line, oval, times } from './canvas';

export function drawLicence(color: string): string {
  const canvas = new Canvas();
  const pale = lighter(color, 0.86);
  const ink = darker(color, 0.35);
  // The block of dots carries no information: each of its 49 cells is filled when its own draw
  // falls below 0.55. The colour is the only thing handed to chance.
  const dots = chance(color);
  // Start and end of each line of mock text. Row 2 lies at y 288 + 2 × 40 = 368, with a dark label
  // from 150 to 210 and a paler bar from 240 to 440.
  const rows = [
    [150, 470],
    [150, 400],
    [150, 440],
    [150, 360],
  ] as const;
  // The corner emblem is placed once at -238, -238 from the centre and turned in quarters, giving
  // 72, 72 and then the other three corners. Cell 9 of the dots falls in column 2 of row 1, at
  // 172, 463.
  return canvas.svg(
    620,
    620,
    box(0, 0, 620, 620, '#fffdf8') +
      box(24, 24, 572, 572, 'none', 10, `stroke="${color}" stroke-width="10"`) +
      box(42, 42, 536, 536, 'none', 4, `stroke="${color}" stroke-width="2.5"`) +
      each([0, 90, 180, 270], (turn) =>
        at(310, 310, at(-238, -238, emblem(color), 0.7, -45), 1, turn),
      ) +
      at(310, 340, emblem(pale), 5.4) +
      at(310, 128, emblem(color), 1.3) +
      at(310, 200, wordmark(ink), 1.8) +
      line('M190 236 H430', color, 3) +
      each(
        rows,
        ([from, to], i) =>
          line(`M${from} ${288 + i * 40} H${from + 60}`, ink, 9, 'opacity=".75"') +
          line(`M${from + 90} ${288 + i * 40} H${to}`, ink, 9, 'opacity=".3"'),
      ) +
      times(49, (i) =>
        dots() < 0.55 ? box(150 + (i % 7) * 11, 452 + Math.floor(i / 7) * 11, 11, 11, ink) : '',
      ) +
      `<g opacity=".85">${
        oval(446, 476, 58, 58, 'none', 'stroke="#d0403a" stroke-width="6"') +
        oval(446, 476, 46, 46, 'none', 'stroke="#d0403a" stroke-width="2"') +
        at(446, 478, emblem('#d0403a'), 0.82)
      }</g>`,
  );
}

export const licences = { business: '#c29a5b', food: '#6f9a5c' };
