import { emblem } from '../brand';
import { at, box, type Canvas, each, line, oval, path, times } from '../canvas';
import { around, piece } from '../pieces';
import { held, served } from '../served';
import { giftBox } from '../shapes/presents';
import { drum, shadow } from '../solids';
import {
  balloon,
  bloom,
  bow,
  cloud,
  confetti,
  fade,
  glow,
  ground,
  heart,
  high,
  type Place,
  pennants,
  rays,
  satin,
  sparkle,
  strewn,
  wide,
} from './motifs';

/** A present wrapped in the chain's paper. */
export function classic(canvas: Canvas): string {
  const leaf = canvas.stamp(emblem('#f3d3a6', 'fill-opacity=".3"'));
  const ribbon = '#fbeedb';
  const osmanthus = piece(canvas, 'osmanthus');
  const tea = piece(canvas, 'teaLeaf');
  return (
    ground(canvas, '#dba871', '#b57a41', 1) +
    times(7, (row) =>
      times(9, (i) =>
        leaf(i * 84 + (row % 2) * 42 - 10, row * 66 + 6, 0.42, (i + row) % 2 ? 14 : -14),
      ),
    ) +
    glow(canvas, 420, 120, 420, '#ffe9c8', 0.5) +
    canvas.lifted(box(-20, 206, 710, 54, satin(canvas, ribbon, 1)), 5) +
    canvas.lifted(box(393, -20, 54, 460, satin(canvas, ribbon)), 5) +
    canvas.lifted(
      tea(330, 160, 1.1, 36) +
        tea(516, 290, 1.1, 28) +
        tea(520, 168, 0.9, -36) +
        tea(336, 296, 0.8, -30),
      5,
    ) +
    canvas.lifted(
      osmanthus(508, 146, 0.42, 10) + osmanthus(486, 124, 0.3, 40) + osmanthus(346, 314, 0.4, 30),
      3,
    ) +
    at(420, 226, bow(canvas, ribbon), 1.06)
  );
}

const party = ['#fff1d6', '#ffd166', '#7fd1c1', '#f9a03f', '#ffffff'];

/** A cup with a party hat, below paper flags. */
export function birthday(canvas: Canvas): string {
  const cone = 'M-66 0 L0 -128 L66 0 Q0 26 -66 0Z';
  const stripe = (i: number) => line(`M-90 ${-i * 40} L90 ${-44 - i * 40}`, '#fff6e0', 12);
  const hat =
    path(cone, satin(canvas, '#2fb3a4')) +
    canvas.clipped(cone, times(4, stripe)) +
    at(0, -126, around(9, path('M-6 0 L0 -24 L6 0Z', '#ffd166')) + oval(0, 0, 9, 9, '#fff1c4'));
  const present = (x: number, y: number, scale: number, color: string, second: string) =>
    at(x, y, giftBox(canvas, { color, second, ink: second }), scale);
  return (
    ground(canvas, '#ff9a8b', '#f2607a', 0.7) +
    glow(canvas, 410, 240, 330, '#ffe6c9', 0.85) +
    confetti(canvas, party, 84) +
    pennants(canvas, [258, -20, 700, 44], 30, party) +
    present(240, 218, 0.23, '#ffd166', '#f2607a') +
    present(462, 238, 0.2, '#7fd1c1', '#fff6e0') +
    served(canvas, 'strawberry-cheese', 410, 376, 0.46) +
    canvas.lifted(at(418, 148, hat, 0.92, 7), 4)
  );
}

/** A wrapped bouquet centred on 0, 0, about 340 wide and high. */
function bouquet(canvas: Canvas): string {
  const pink = bloom(canvas, '#f3a6b0');
  const cream = bloom(canvas, '#fff3df');
  const peach = bloom(canvas, '#f7b58c');
  const jasmine = piece(canvas, 'jasmine');
  const sprig = piece(canvas, 'sprig');
  const paper = (color: string, d: string) => canvas.lifted(path(d, satin(canvas, color)), 5);
  const greens: readonly Place[] = [
    [-150, -62, 1.2, -64],
    [-112, -116, 1.2, -38],
    [-36, -146, 1.2, -10],
    [48, -146, 1.2, 14],
    [114, -112, 1.2, 40],
    [150, -56, 1.2, 66],
  ];
  return (
    strewn(sprig, greens) +
    paper('#efd9bb', 'M-172 -62 L-14 112 H14 L172 -62 L118 -84 L64 -58 H-64 L-118 -84Z') +
    canvas.lifted(
      peach(-100, -64, 0.86) +
        cream(98, -66, 0.9, 20) +
        pink(-42, -110, 0.86, 10) +
        peach(44, -112, 0.86, 40),
    ) +
    jasmine(2, -74, 0.5) +
    canvas.lifted(cream(-52, -32, 0.92, 30) + pink(48, -34, 1.06, 12)) +
    canvas.lifted(jasmine(116, -22, 0.42) + jasmine(-112, -22, 0.42) + jasmine(-2, 8, 0.36), 3) +
    paper(
      '#fbe9cf',
      'M-16 104 H16 C22 130 48 156 70 168 L34 164 L12 178 L-14 164 L-40 176 L-68 164 C-46 152 -22 130 -16 104Z',
    ) +
    paper('#fffaf0', 'M-172 -62 C-130 -6 -40 14 34 112 H-14Z') +
    paper('#fdf1de', 'M172 -62 C134 0 50 20 -22 112 H14Z') +
    at(0, 110, bow(canvas, '#ee8f97'), 0.46)
  );
}

export function thanks(canvas: Canvas): string {
  const jasmine = piece(canvas, 'jasmine');
  const fallen: readonly Place[] = [
    [92, 318, 0.5, 10],
    [176, 356, 0.34, 40],
    [204, 262, 0.28, 0],
    [58, 226, 0.26, 30],
    [618, 70, 0.36, 20],
  ];
  return (
    ground(canvas, '#b9d6a3', '#7fae74', 0.8) +
    glow(canvas, 430, 130, 360, '#fbfbe2', 0.8) +
    canvas.lifted(strewn(jasmine, fallen), 4) +
    at(410, 226, bouquet(canvas), 1, 6)
  );
}

/** Layers of paper with hearts cut out. */
export function love(canvas: Canvas): string {
  const sheet = (color: string, size: number, turn: number) => {
    const [x, y] = [470 / size, 270 / size];
    const place = `transform="translate(438 214) rotate(${turn}) scale(${size})"`;
    const hole = `M${-x} ${-y} H${x} V${y} H${-x}Z ${heart}`;
    return canvas.lifted(path(hole, color, `fill-rule="evenodd" ${place}`), 7, '#5a0f24');
  };
  const small = [
    [92, 322, 0.62, -16, '#f59aa4'],
    [168, 254, 0.42, 12, '#fbc4c4'],
    [206, 346, 0.34, 18, '#fde3e0'],
    [74, 206, 0.28, -10, '#e86b80'],
    [634, 54, 0.36, 16, '#f59aa4'],
  ] as const;
  const rose = bloom(canvas, '#ee6f86');
  const pale = bloom(canvas, '#ffd9d2');
  return (
    box(0, 0, wide, high, '#fff6ee') +
    glow(canvas, 438, 190, 150, '#ffd98a') +
    sheet('#fde3e0', 1.9, 5) +
    sheet('#fbc4c4', 2.35, -4) +
    canvas.lifted(rose(384, 264, 0.62) + pale(438, 290, 0.7) + rose(494, 262, 0.66, 20)) +
    sheet('#f59aa4', 2.85, 3) +
    sheet('#e86b80', 3.4, -3) +
    sheet('#cf4360', 4, 3) +
    canvas.lifted(
      each(small, ([x, y, size, turn, color]) => at(x, y, path(heart, color), size, turn)),
      4,
      '#5a0f24',
    )
  );
}

export function cake(canvas: Canvas): string {
  const drip = (x: number, y: number, half: number, color: string) => {
    const drops = times(9, (i) => {
      const width = (half * 2) / 9;
      const length = 16 + ((i * 7) % 4) * 8;
      return `q0 ${length} ${-width / 2} ${length} q${-width / 2} 0 ${-width / 2} ${-length}`;
    });
    return path(
      `M${x - half} ${y} A${half} ${half * 0.15} 0 0 1 ${x + half} ${y} v12 ${drops}Z`,
      satin(canvas, color),
    );
  };
  const flame = canvas.stamp(
    oval(
      0,
      -6,
      34,
      34,
      canvas.radial([
        [0, '#fff0b0', 0.9],
        [1, '#ffd070', 0],
      ]),
    ) + path('M0 12 C-12 4 -8 -10 0 -22 C8 -10 12 4 0 12Z', fade(canvas, '#ffb02e', '#fff6c8')),
  );
  const candle = (x: number, top: number, color: string) =>
    box(x - 5, top, 10, 66, satin(canvas, color), 3) +
    line(
      `M${x - 4} ${top + 16} l8 -8 M${x - 4} ${top + 30} l8 -8 M${x - 4} ${top + 44} l8 -8`,
      '#ffffff',
      3,
    ) +
    line(`M${x} ${top} v-8`, '#5a4030', 2) +
    flame(x, top - 18, 0.9);
  const strawberry = piece(canvas, 'strawberry');
  const berry = piece(canvas, 'blueberry');
  const x = 410;
  return (
    ground(canvas, '#b9a3dc', '#8f78bf', 0.6) +
    glow(canvas, x, 150, 330, '#ffeccb', 0.9) +
    confetti(canvas, ['#fff6da', '#f9b9cf', '#ffffff'], 46) +
    shadow(canvas, x, 378, 190) +
    drum(canvas, { x, top: 364, bottom: 372, wide: 188, narrow: 180, color: '#fbf3ea' }) +
    drum(canvas, { x, top: 262, bottom: 352, wide: 142, color: '#fdf0dc' }) +
    drip(x, 262, 142, '#f48fa6') +
    drum(canvas, { x, top: 176, bottom: 256, wide: 92, color: '#fdf0dc' }) +
    drip(x, 176, 92, '#f48fa6') +
    each([-112, 112], (side) => strawberry(x + side, 244, 0.5, side / 8)) +
    candle(x - 44, 108, '#7fd1c1') +
    candle(x, 98, '#ffd166') +
    candle(x + 44, 108, '#f48fa6') +
    each([-62, -36, 38, 64], (side) => strawberry(x + side, 162, 0.4, side / 4)) +
    berry(x - 16, 172, 0.24) +
    berry(x + 14, 174, 0.24)
  );
}

const bunch = [
  [-88, -8, 0.9, -22, '#ffd166'],
  [88, -2, 0.9, 22, '#7fcf9f'],
  [-46, -58, 0.94, -10, '#ff8f7a'],
  [44, -62, 0.94, 10, '#b79be0'],
  [0, -16, 1.1, 0, '#f2607a'],
] as const;

/** Balloons whose strings meet 140 below 0, 0. */
const balloonBunch = (canvas: Canvas) =>
  each(bunch, ([x, y, scale, turn]) => {
    const knot = x - Math.sin((turn * Math.PI) / 180) * 62 * scale;
    return line(`M${knot} ${y + 58 * scale} Q${knot / 2} 96 0 138`, '#ffffff', 1.8);
  }) +
  each(bunch, ([x, y, scale, turn, color]) =>
    canvas.lifted(at(x, y, balloon(canvas, color), scale, turn), 4, '#2a5a78'),
  );

/** A drink carried through the sky by balloons. */
export const balloons = (canvas: Canvas) =>
  ground(canvas, '#6fbfe6', '#cfeef5', 0.2) +
  glow(canvas, 560, 40, 300, '#fff6d8', 0.9) +
  cloud(120, 250, 0.9, 0.75) +
  cloud(610, 170, 0.7, 0.7) +
  at(418, 124, balloonBunch(canvas)) +
  held(canvas, 'peach-cheese', 418, 320, 0.25, 4) +
  cloud(250, 400, 1.5) +
  cloud(560, 410, 1.9) +
  cloud(40, 410, 1.2);

export function friends(canvas: Canvas): string {
  return (
    ground(canvas, '#ffc95c', '#f79a3c', 0.5) +
    path(`M470 0 H${wide} V${high} H350Z`, '#7cc08a') +
    rays(canvas, 410, 120) +
    glow(canvas, 410, 120, 230, '#ffffff', 0.9) +
    canvas.lifted(held(canvas, 'orange-sunrise', 318, 236, 0.46, 13)) +
    canvas.lifted(held(canvas, 'muscat-cheese', 502, 236, 0.46, -13)) +
    sparkle(410, 66, 20) +
    sparkle(366, 44, 10) +
    sparkle(458, 40, 12)
  );
}
