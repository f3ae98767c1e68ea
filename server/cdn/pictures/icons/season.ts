/*
 * Draws the winter pictures in three sizes. The banner and the sticker are layered in the same
 * way, with night sky and flakes first, then snow hills and then figures on top.
 */
import { at, box, type Canvas, chance, oval, times } from '../products/canvas';
import { inFolder, type Pictures, picture } from './kit';
import { cup, gift, leaves, paint, sprig, star } from './props';

/**
 * The number of flakes follows the area, one for every 3200 square units: 27 for the banner and
 * 160 for the sticker.
 */
const night = (canvas: Canvas, width: number, height: number) => {
  const random = chance(`snow ${width}`);
  const sky = canvas.linear([
    [0, '#2F4A47'],
    [1, '#5C7D6B'],
  ]);
  return (
    box(0, 0, width, height, sky) +
    times(Math.round((width * height) / 3200), () => {
      // One value serves both radii, so each flake is a circle.
      const size = random(1.2, 4.4);
      return oval(random(0, width), random(0, height), size, size, paint.white);
    })
  );
};

/**
 * Both centres lie below the lower edge, so only the tops of the ovals show as hills. With y 34
 * the first rises about 20 units.
 */
const snow = (width: number, height: number, y: number) =>
  oval(width * 0.3, height + y * 0.4, width * 0.62, y, paint.cream) +
  oval(width * 0.86, height + y * 0.5, width * 0.5, y, paint.white);

export const season: Pictures = inFolder('season', {
  icon: picture(72, 72, (canvas) => at(36, 62, cup(paint.rose, 'happy')(canvas), 0.42)),
  banner: picture(
    686,
    128,
    (canvas) =>
      night(canvas, 686, 128) +
      snow(686, 128, 34) +
      at(80, 118, cup(paint.rose, 'happy')(canvas), 0.76) +
      at(146, 116, gift(canvas), 0.5) +
      at(560, 112, sprig(canvas), 1.1, -12) +
      at(604, 116, cup(paint.gold, 'asleep')(canvas), 0.6) +
      at(640, 34, star()(canvas), 0.4, 12),
  ),
  sticker: picture(
    640,
    800,
    (canvas) =>
      night(canvas, 640, 800) +
      at(320, 150, star()(canvas), 1.5, 8) +
      snow(640, 800, 210) +
      at(210, 700, sprig(canvas), 3.6, -16) +
      at(452, 690, sprig(canvas), 3, 18) +
      at(320, 712, cup(paint.rose, 'happy')(canvas), 3) +
      at(150, 740, gift(canvas), 1.5) +
      at(500, 744, cup(paint.gold, 'asleep')(canvas), 1.3) +
      at(320, 60, leaves(paint.cream), 0.7),
  ),
});
