import { at, line, oval } from '../products/canvas';
import { letters, picture } from './kit';
import { mark } from './lucide';

/** A rubber stamp with an icon and, optionally, a word that `letters` can draw. */
export const stamp = (width: number, height: number, color: string, sign: string, word = '') =>
  picture(width, height, () => {
    const radius = Math.min(width, height) * 0.44;
    const edge = (part: number, thick: number, more = '') =>
      oval(
        0,
        0,
        radius * part,
        radius * part,
        'none',
        `stroke="${color}" stroke-width="${thick}" ${more}`,
      );
    const print = word
      ? mark(sign, 0, -radius * 0.26, radius * 0.66, { color, stroke: 2 }) +
        letters(
          word,
          0,
          radius * 0.32,
          radius * Math.min(/^\w/.test(word) ? 0.3 : 0.38, 1.25 / word.length),
          {
            color,
            stroke: 2.6,
          },
        )
      : mark(sign, 0, 0, radius, { color, stroke: 2 });
    const bars =
      line(`M${-radius * 0.5} ${radius * 0.62} H${radius * 0.5}`, color, radius / 30) +
      line(`M${-radius * 0.5} ${-radius * 0.64} H${radius * 0.5}`, color, radius / 30);
    return at(
      width / 2,
      height / 2,
      edge(1, radius / 14) + edge(0.87, radius / 34, 'stroke-dasharray="4 3"') + bars + print,
      1,
      -16,
    );
  });
