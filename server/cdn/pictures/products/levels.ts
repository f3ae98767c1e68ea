/*
 * Draws a card background of 690 by 360 from a single colour: a diagonal gradient, a soft white
 * light at the top right, a pale wave along the bottom and three faint emblems.
 */
import { emblem } from './brand';
import { box, Canvas, darker, lighter, oval, path } from './canvas';

/**
 * Each value can be passed to drawLevel as it is, since the lighter and darker shades are worked
 * out from it there.
 */
export const levels = ['#a9b4bd', '#8fbf68', '#dba871', '#d7798a', '#4a4a4a'] as const;

/** The back of a membership card: quiet, the page writes on it. */
export function drawLevel(color: string): string {
  const canvas = new Canvas();
  // Made once and placed three times below at different positions and scales, so the emblems share
  // one tint.
  const leaf = canvas.stamp(emblem(lighter(color, 0.6)));
  // The gradient fills the card and must come first, or it would cover the light, the wave and the
  // emblems. The light is centred at 640, 20 and fades to nothing at its rim, so no edge shows.
  return canvas.svg(
    690,
    360,
    box(
      0,
      0,
      690,
      360,
      canvas.linear(
        [
          [0, lighter(color, 0.45)],
          [0.5, color],
          [1, darker(color, 0.2)],
        ],
        0,
        0,
        1,
        1,
      ),
    ) +
      oval(
        640,
        20,
        320,
        260,
        canvas.radial([
          [0, '#ffffff', 0.5],
          [1, '#ffffff', 0],
        ]),
      ) +
      path('M0 290 C180 210 380 370 690 230 V360 H0Z', '#ffffff', 'fill-opacity=".14"') +
      `<g opacity=".45">${leaf(560, 190, 3)}${leaf(420, 300, 1)}${leaf(660, 60, 1.2)}</g>`,
  );
}
