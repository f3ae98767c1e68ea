import { teamOrders } from '../../../world/landingPages';
import { box, type Canvas, darker, each, oval } from './canvas';
import { studio } from './drinks';
import { drawing, inEachLanguage, lettering, type Say } from './mallTools';
import { branch } from './scenes';
import { type DrinkName, served } from './served';

const tone = '#f0dcc0';
const ink = '#4a3424';
const middle = 375;

const table: [name: DrinkName, x: number, y: number, scale: number][] = [
  ['grape-cheese', 190, 640, 0.42],
  ['matcha-cheese', 375, 626, 0.46],
  ['pearl-milk-tea', 560, 640, 0.42],
  ['orange-sunrise', 282, 700, 0.46],
  ['strawberry-cheese', 468, 700, 0.46],
];

const step = (text: string, index: number) => {
  const y = 800 + index * 74;
  return (
    oval(150, y - 11, 26, 26, darker(tone, 0.45)) +
    lettering(String(index + 1), {
      ...{ x: 150, y, size: 30, room: 40, color: '#fff', isBold: true, isCentred: true },
    }) +
    lettering(text, { x: 200, y, size: 30, room: 470, color: ink })
  );
};

const poster = (say: Say) => (canvas: Canvas) => {
  const { title, below, steps, more } = teamOrders;
  const centred = { x: middle, room: 640, isCentred: true };
  return (
    studio(canvas, tone, 750, 1200) +
    branch(500, -10, 1.8, 24, darker(tone, 0.12)) +
    lettering(say(title), { ...centred, y: 150, size: 60, color: ink, isBold: true }) +
    lettering(say(below), { ...centred, y: 212, size: 30, color: '#7a5f4a' }) +
    each(table, (cup) => served(canvas, ...cup)) +
    steps.map((text, index) => step(say(text), index)).join('') +
    box(145, 1034, 460, 92, '#343434', 16) +
    lettering(say(more), { ...centred, y: 1092, size: 34, room: 400, color: '#fff', isBold: true })
  );
};

/** Poster about ordering for a whole company. */
export const teams = inEachLanguage('scene/teams', (say) => drawing(750, 1200, poster(say)));
