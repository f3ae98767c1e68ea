import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import fonts from '@librescore/fonts';
import type { Font } from 'fontkit';

const reader = dirname(require.resolve('pdfjs-dist/package.json'));
const files = {
  latin: join(reader, 'standard_fonts/LiberationSans-Regular.ttf'),
  bold: join(reader, 'standard_fonts/LiberationSans-Bold.ttf'),
  chinese: fonts.CN,
};

const opened = new Map<string, Font>();

/** Opened with its first letter, as is their reader: most drawings have none, and fonts are large. */
function fontOf(name: keyof typeof files): Font {
  const known = opened.get(name);
  if (known) return known;
  const { create }: typeof import('fontkit') = require('fontkit');
  const font = create(readFileSync(files[name]));
  opened.set(name, font);
  return font;
}

/** Letters as outlines, for a drawing that knows no fonts. */
interface Written {
  /** At a size of 1. */
  width: number;
  shapes: string;
}

const known = new Map<string, Written>();

/** The Chinese font has no Latin letters, and the other way round. */
const runs = (text: string) => text.match(/[ -\u2044]+|[^ -\u2044]+/g) ?? [];

/** `latin` is the font of the Latin letters; the Chinese one has a single weight. */
export function written(text: string, latin: 'latin' | 'bold' = 'latin'): Written {
  const key = `${latin} ${text}`;
  const found = known.get(key);
  if (found) return found;
  let width = 0;
  const shapes: string[] = [];
  for (const run of runs(text)) {
    const font = fontOf(run < '\u2045' ? latin : 'chinese');
    const scale = 1 / font.unitsPerEm;
    for (const { path, advanceWidth } of font.layout(run).glyphs) {
      shapes.push(
        `<path transform="translate(${width.toFixed(4)} 0) scale(${scale} ${-scale})" d="${path.toSVG()}"/>`,
      );
      width += advanceWidth * scale;
    }
  }
  const made = { width, shapes: shapes.join('') };
  known.set(key, made);
  return made;
}
