/*
 * Draws square pictures of 600 by 600 from short descriptions of a drink, an optional food and a
 * light colour. `drawPhoto` creates a canvas for each call and layers wall, lights, table, food
 * and cup in that order, so each can cover what lies behind it.
 */
import { at, box, Canvas, chance, darker, lighter, oval, times } from './canvas';
import { dish } from './foods';
import { foods } from './menu';
import { type DrinkName, served } from './served';
import { table } from './solids';

interface Photo {
  drink: DrinkName;
  food?: keyof typeof foods;
  /** Colour of the light in the room. */
  light: string;
}

/** A customer's photo of a drink on a wooden table, with blurred lights behind it. */
export function drawPhoto({ drink, food, light }: Photo): string {
  const canvas = new Canvas();
  // The drink's name is the only input here, so food and light have no influence on where the
  // blurred lights fall.
  const random = chance(drink);
  const snack = food ? foods[food] : undefined;
  // Stays nearly even up to 0.86 and fades to nothing at the rim, which gives a disc with a soft
  // edge.
  const spot = canvas.radial([
    [0, lighter(light, 0.6), 0.5],
    [0.86, lighter(light, 0.5), 0.42],
    [1, light, 0],
  ]);
  return canvas.svg(
    600,
    600,
    box(
      0,
      0,
      600,
      600,
      canvas.linear([
        [0, darker(light, 0.45)],
        [0.7, darker(light, 0.1)],
      ]),
    ) +
      times(16, () => {
        // Drawn once and used for both radii, so the spot is round. The lowest spot reaches 330 +
        // 58 = 388, just above the 396 given to the table.
        const size = random(22, 58);
        return oval(random(0, 600), random(0, 330), size, size, spot);
      }) +
      table(canvas, 600, 600, 396) +
      (snack ? at(290, 226, dish(canvas, snack), 0.42) : '') +
      served(canvas, drink, snack ? 214 : 300, 540, 0.74),
  );
}

export const photos: readonly Photo[] = [
  { drink: 'grape-cheese', food: 'strawberry-cake', light: '#d9a871' },
  { drink: 'brown-sugar-boba', light: '#e0a25a' },
  { drink: 'full-fruit-tea', food: 'egg-tart', light: '#8fb07a' },
  { drink: 'matcha-latte', food: 'matcha-roll', light: '#a5b98a' },
  { drink: 'peach-cheese', light: '#e8a08a' },
  { drink: 'cocoa-hot', food: 'milk-bun', light: '#c98a55' },
  { drink: 'strawberry-cheese', food: 'tea-donut', light: '#d98a95' },
  { drink: 'butterfly-pea-lemon', light: '#7a86b9' },
];
