import { cup, sign } from '../icons/props';
import { emblem } from './brand';
import { at, box, Canvas, chance, each, lighter, line, mix, oval, path, times } from './canvas';
import { type Piece, piece } from './pieces';

type Spot = readonly [name: Piece, x: number, y: number, scale: number, turn?: number];

interface Sticker {
  tone: string;
  pattern: keyof typeof patterns;
  paper: keyof typeof papers;
  spots: readonly Spot[];
}

const [width, height] = [550, 656];

/** Background patterns, in a lighter tone of the background's colour. */
const patterns = {
  checks: (color) =>
    times(12, (i) => box(i * 50, 0, 25, height, color, 0, 'opacity=".45"')) +
    times(14, (i) => box(0, i * 50, width, 25, color, 0, 'opacity=".45"')),
  stripes: (color) => times(14, (i) => box(i * 44 - 6, 0, 20, height, color, 0, 'opacity=".6"')),
  dots: (color) =>
    times(17, (row) =>
      times(13, (i) => oval(i * 48 + (row % 2) * 24 - 8, row * 41 + 4, 6, 6, color)),
    ),
  leaves: (color) =>
    times(9, (row) =>
      times(7, (i) =>
        at(
          i * 96 + (row % 2) * 48 - 10,
          row * 80 + 12,
          emblem(color),
          0.52,
          (row + i) % 2 ? 24 : -24,
        ),
      ),
    ),
  stars: (color) => {
    const random = chance('night');
    return times(90, () => {
      const size = random(1.2, 4);
      return oval(random(0, width), random(0, height), size, size, lighter(color, 0.6));
    });
  },
} satisfies Record<string, (color: string) => string>;

const bumps = (count: number, from: number, to: number, place: (at: number) => string) =>
  times(count + 1, (i) => place(from + ((to - from) * i) / count));

/** Areas to write on, with their inner border. */
const papers = {
  note: (fill, edge) =>
    box(50, 78, 450, 500, fill, 28) +
    box(64, 92, 422, 472, 'none', 18, `stroke="${edge}" stroke-width="2" stroke-dasharray="9 8"`),
  doily: (fill, edge) =>
    bumps(11, 66, 484, (x) => oval(x, 92, 22, 22, fill) + oval(x, 564, 22, 22, fill)) +
    bumps(12, 92, 564, (y) => oval(66, y, 22, 22, fill) + oval(484, y, 22, 22, fill)) +
    box(62, 88, 426, 480, fill) +
    box(72, 98, 406, 460, 'none', 14, `stroke="${edge}" stroke-width="2"`),
  window: (fill, edge) => {
    const arch = (inset: number) => {
      const [left, right, bottom] = [50 + inset, 500 - inset, 590 - inset];
      const [high, low] = [64 + inset, bottom - 20];
      return `M${left + 20} ${bottom} Q${left} ${bottom} ${left} ${low} V190 C${left} ${high + 26} 170 ${high} 275 ${high} C380 ${high} ${right} ${high + 26} ${right} 190 V${low} Q${right} ${bottom} ${right - 20} ${bottom}Z`;
    };
    return path(arch(0), fill) + line(arch(13), edge, 2);
  },
} satisfies Record<string, (fill: string, edge: string) => string>;

/** A cup label of 550 × 656, with space in the middle for the customer's text. */
function label(canvas: Canvas, { tone, pattern, paper, spots }: Sticker): string {
  const edge = mix(tone, '#ffffff', 0.25);
  const outline = `M40 0 H510 Q550 0 550 40 V616 Q550 656 510 656 H40 Q0 656 0 616 V40 Q0 0 40 0Z`;
  const rule = (from: number, to: number, y: number) =>
    line(`M${from} ${y} H${to}`, mix(tone, '#ffffff', 0.45), 2.4, 'stroke-dasharray="1 7"');
  const face =
    box(0, 0, width, height, tone) +
    patterns[pattern](lighter(tone, 0.28)) +
    papers[paper]('#fffdf8', edge) +
    rule(162, 452, 200) +
    rule(228, 452, 520) +
    each(spots, ([name, ...place]) => piece(canvas, name)(...place));
  return canvas.clipped(outline, face + line(outline, '#ffffff', 16));
}

export function drawSticker(sticker: Sticker): string {
  const canvas = new Canvas();
  return canvas.svg(width, height, label(canvas, sticker));
}

export const stickers = {
  strawberry: {
    tone: '#f3a9ae',
    pattern: 'checks',
    paper: 'doily',
    spots: [
      ['strawberry', 86, 584, 1.24, -16],
      ['strawberrySlice', 176, 610, 0.8, 18],
      ['mintLeaf', 40, 508, 0.6, -60],
      ['sakura', 470, 78, 0.84, 10],
      ['sakura', 512, 140, 0.5, 40],
      ['strawberry', 408, 60, 0.56, 24],
    ],
  },
  muscat: {
    tone: '#b9d18a',
    pattern: 'leaves',
    paper: 'window',
    spots: [
      ['greenGrapes', 88, 572, 1.3, -6],
      ['greenGrape', 176, 612, 0.52],
      ['teaLeaf', 170, 572, 0.6, 16],
      ['jasmine', 474, 110, 0.82, 12],
      ['jasmine', 424, 66, 0.5, 30],
      ['teaLeaf', 506, 168, 0.62, 60],
    ],
  },
  citrus: {
    tone: '#f6c35c',
    pattern: 'stripes',
    paper: 'note',
    spots: [
      ['orange', 78, 586, 1.36, -10],
      ['lemon', 188, 614, 0.82, 20],
      ['mint', 46, 488, 0.74, -22],
      ['lime', 486, 84, 0.9, 10],
      ['lemon', 414, 60, 0.56, -14],
    ],
  },
  osmanthus: {
    tone: '#2f3f66',
    pattern: 'stars',
    paper: 'window',
    spots: [
      ['persimmon', 82, 584, 1.2, -6],
      ['osmanthus', 168, 606, 0.66, 20],
      ['osmanthus', 206, 626, 0.42],
      ['osmanthus', 470, 96, 0.72, 14],
      ['osmanthus', 512, 150, 0.46, 40],
      ['osmanthus', 424, 58, 0.42],
    ],
  },
  peach: {
    tone: '#f7c9b2',
    pattern: 'dots',
    paper: 'doily',
    spots: [
      ['peach', 84, 580, 1.3, -8],
      ['peachSlice', 188, 612, 0.7, 12],
      ['rose', 478, 86, 0.86, 8],
      ['rose', 420, 58, 0.5, 30],
      ['pinkPearl', 514, 152, 0.26],
    ],
  },
} satisfies Record<string, Sticker>;

/** The checkout's button for stickers. It has a tick once a text is written. */
const entry = (mark: string, color: string) => () => {
  const canvas = new Canvas();
  const ground = canvas.linear(
    [
      [0, '#fdf1e3'],
      [1, '#f6d9b4'],
    ],
    0,
    0,
    1,
    0,
  );
  return canvas.svg(
    702,
    128,
    box(0, 0, 702, 128, ground) +
      at(560, 40, emblem('#ffffff', 'fill-opacity=".5"'), 3.2, 14) +
      at(38, 26, label(canvas, stickers.muscat), 0.2, -10) +
      at(152, 12, label(canvas, stickers.strawberry), 0.2, 4) +
      at(276, 14, label(canvas, stickers.citrus), 0.2, 12) +
      at(478, 120, cup('#e9a66b')(canvas), 1.12) +
      at(455, 46, label(canvas, stickers.peach), 0.085) +
      at(632, 64, sign(mark, color)(canvas), 1.3),
  );
};

export const stickerEntries = {
  'sticker/entry-new': entry('pencil', '#dba871'),
  'sticker/entry-written': entry('check', '#7da35a'),
};
