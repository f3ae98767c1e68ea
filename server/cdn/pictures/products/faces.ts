/*
 * Draws cartoon portraits as 200 by 200 SVG strings from four colours and a hair style. The table
 * at the end holds ready-made inputs for the drawing function, which looks up a pair of hair
 * outlines and joins the shapes back to front. Later shapes cover earlier ones, so the order of
 * concatenation is the depth order. A fresh canvas for each picture supplies its gradients and
 * wraps the result.
 */
import { box, Canvas, darker, lighter, line, oval, path } from './canvas';

interface Face {
  back: string;
  skin: string;
  hair: string;
  shirt: string;
  /**
   * Derived from the keys of the outline table, so a new style becomes valid here as soon as its
   * pair of paths is added.
   */
  cut: keyof typeof cuts;
}

/** Outlines of the hair behind the head, then in front of it. */
const cuts = {
  bob: [
    'M44 96 C36 28 164 28 156 96 L158 132 Q150 142 136 138 H64 Q50 142 42 132Z',
    'M56 92 C58 44 142 44 144 92 C128 84 116 72 110 62 C98 80 76 88 56 92Z',
  ],
  short: [
    'M56 88 C52 36 148 36 144 88Z',
    'M55 88 C48 42 84 30 104 36 C136 32 152 56 145 88 C140 76 134 70 130 64 C108 74 76 70 64 66 C60 72 57 80 55 88Z',
  ],
  long: [
    'M42 98 C34 24 166 24 158 98 L166 176 H34Z',
    'M56 94 C56 44 98 46 100 56 C102 46 144 44 144 94 C130 88 108 74 100 58 C92 74 70 88 56 94Z',
  ],
  bun: [
    'M78 30 A22 22 0 1 1 122 30 A22 22 0 1 1 78 30Z M50 96 C44 26 156 26 150 96Z',
    'M54 92 C46 22 154 22 146 92 C140 74 122 62 100 62 C78 62 60 74 54 92Z',
  ],
  curly: [
    'M50 104 C24 96 34 66 48 62 C44 36 76 26 90 34 C108 18 142 30 146 52 C170 58 168 92 150 104Z',
    'M56 86 C52 64 70 52 82 56 C92 44 112 46 118 56 C134 52 148 66 144 86 C134 80 128 74 122 72 C110 78 96 74 90 70 C80 78 66 78 56 86Z',
  ],
  cap: [
    'M54 98 C50 50 150 50 146 98Z',
    'M48 82 C46 22 152 20 152 70 Q178 74 184 88 Q116 72 48 82Z',
  ],
} as const;

export function drawFace({ back, skin, hair, shirt, cut }: Face): string {
  const canvas = new Canvas();
  // The cap outlines are filled from the hair colour too, so hair '#c9403f' with cut 'cap' gives a
  // red cap.
  const [behind, before] = cuts[cut];
  // The rear hair comes first so that shoulders, neck and head cover it, and the front hair comes
  // last so that it lies over the forehead. The features mirror around x = 100, with eyes at 82
  // and 118 and cheeks at 70 and 130, so a new outline has to be centred there as well.
  return canvas.svg(
    200,
    200,
    box(
      0,
      0,
      200,
      200,
      canvas.radial(
        [
          [0, lighter(back, 0.55)],
          [1, back],
        ],
        0.36,
        0.3,
        0.85,
      ),
    ) +
      path(behind, darker(hair, 0.2)) +
      path(
        'M24 200 C26 156 66 148 100 148 C134 148 174 156 176 200Z',
        canvas.linear([
          [0, lighter(shirt, 0.2)],
          [1, shirt],
        ]),
      ) +
      path('M84 124 H116 V148 Q100 166 84 148Z', darker(skin, 0.12)) +
      path(
        'M58 84 C58 40 142 40 142 84 C142 120 122 138 100 138 C78 138 58 120 58 84Z',
        canvas.linear([
          [0, lighter(skin, 0.15)],
          [1, skin],
        ]),
      ) +
      oval(70, 106, 10, 6, '#ee7f74', 'fill-opacity=".4"') +
      oval(130, 106, 10, 6, '#ee7f74', 'fill-opacity=".4"') +
      oval(82, 94, 4, 5, '#33211a') +
      oval(118, 94, 4, 5, '#33211a') +
      line('M88 114 Q100 125 112 114', '#a8453c', 3.5) +
      path(
        before,
        canvas.linear([
          [0, lighter(hair, 0.22)],
          [1, hair],
        ]),
      ),
  );
}

/**
 * Entries carry no name or id, so code that selects by index gets a different face when the order
 * changes.
 */
export const faces: readonly Face[] = [
  { back: '#f6c9a8', skin: '#f9d7bd', hair: '#4a2f24', shirt: '#dba871', cut: 'bob' },
  { back: '#b9dca0', skin: '#f3c9a5', hair: '#2f2622', shirt: '#fbf6ec', cut: 'short' },
  { back: '#d5c0e8', skin: '#fbdcc6', hair: '#6b3f2a', shirt: '#8d55ab', cut: 'long' },
  { back: '#f9d68a', skin: '#e0a97e', hair: '#2a1c18', shirt: '#e9705a', cut: 'bun' },
  { back: '#a9d5e6', skin: '#b97c54', hair: '#231815', shirt: '#f5c04a', cut: 'curly' },
  { back: '#f6b5b5', skin: '#f7d2b4', hair: '#c9403f', shirt: '#4a6a8f', cut: 'cap' },
  { back: '#cfe0b4', skin: '#f9dcc4', hair: '#a8683a', shirt: '#7fae5c', cut: 'bun' },
  { back: '#c3cde6', skin: '#f1c6a2', hair: '#3a2a24', shirt: '#4a5578', cut: 'short' },
  { back: '#fbd0dc', skin: '#fbdfcd', hair: '#2f2320', shirt: '#ee92aa', cut: 'bob' },
  { back: '#e6cfb4', skin: '#8f5a3c', hair: '#1f1512', shirt: '#a5d785', cut: 'long' },
  { back: '#b4dcd0', skin: '#f5cfae', hair: '#6f9f52', shirt: '#fbf6ec', cut: 'cap' },
  { back: '#f3dcc2', skin: '#f9d9c0', hair: '#8a8078', shirt: '#b9793b', cut: 'curly' },
];
