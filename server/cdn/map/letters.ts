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

/** Loads a font, and the library that reads it, on demand: both are large and rarely needed. */
function fontOf(name: keyof typeof files): Font {
  const known = opened.get(name);
  if (known) return known;
  const { create }: typeof import('fontkit') = require('fontkit');
  const font = create(readFileSync(files[name]));
  opened.set(name, font);
  return font;
}

/** Text as outlines, for SVGs that are rendered without fonts. */
interface Written {
  /** Width at a font size of 1. */
  width: number;
  shapes: string;
}

const known = new Map<string, Written>();

/** Splits a text by font: the Chinese font has no Latin letters, and the Latin one no Chinese. */
const runs = (text: string) => text.match(/[ -\u2044]+|[^ -\u2044]+/g) ?? [];

/** `latin` chooses the weight of the Latin letters. The Chinese font has only one. */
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
