import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import fonts from '@librescore/fonts';
import { create } from 'fontkit';

const reader = dirname(require.resolve('pdfjs-dist/package.json'));
const latin = create(readFileSync(join(reader, 'standard_fonts/LiberationSans-Regular.ttf')));
const chinese = create(readFileSync(fonts.CN));

/** Letters as outlines, for a drawing that knows no fonts. */
interface Written {
  /** At a size of 1. */
  width: number;
  shapes: string;
}

const known = new Map<string, Written>();

/** The Chinese font has no Latin letters, and the other way round. */
const runs = (text: string) => text.match(/[ -\u2044]+|[^ -\u2044]+/g) ?? [];

export function written(text: string): Written {
  const found = known.get(text);
  if (found) return found;
  let width = 0;
  const shapes: string[] = [];
  for (const run of runs(text)) {
    const font = run < '\u2045' ? latin : chinese;
    const scale = 1 / font.unitsPerEm;
    for (const { path, advanceWidth } of font.layout(run).glyphs) {
      shapes.push(
        `<path transform="translate(${width.toFixed(4)} 0) scale(${scale} ${-scale})" d="${path.toSVG()}"/>`,
      );
      width += advanceWidth * scale;
    }
  }
  const made = { width, shapes: shapes.join('') };
  known.set(text, made);
  return made;
}
