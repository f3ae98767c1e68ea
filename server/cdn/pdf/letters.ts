import { dirname, join } from 'node:path';
import fonts from '@librescore/fonts';
import PDFDocument from 'pdfkit';

const latinFont = join(
  dirname(require.resolve('pdfjs-dist/package.json')),
  'standard_fonts/LiberationSans-Regular.ttf',
);

type Document = InstanceType<typeof PDFDocument>;

export const newDocument = () =>
  new PDFDocument({ autoFirstPage: false, margin: 0 })
    .registerFont('latin', latinFont)
    .registerFont('chinese', fonts.CN);

/** Splits a text by font: the Chinese font has no Latin letters, and the Latin one no Chinese. */
const runs = (text: string) => text.match(/[ -\u2044]+|[^ -\u2044]+/g) ?? [];

const fontOf = (document: Document, run: string, size: number) =>
  document.font(run < '\u2045' ? 'latin' : 'chinese').fontSize(size);

export const widthOf = (document: Document, text: string, size: number) =>
  runs(text).reduce((sum, run) => sum + fontOf(document, run, size).widthOfString(run), 0);

interface Look {
  size: number;
  color: string;
  isBold?: boolean;
}

/** Writes a text whose baseline is at `y`. */
export function write(
  document: Document,
  text: string,
  x: number,
  y: number,
  { size, color, isBold }: Look,
) {
  document
    .fillColor(color)
    .strokeColor(color)
    .lineWidth(size / 40);
  let left = x;
  for (const run of runs(text)) {
    fontOf(document, run, size).text(run, left, y, {
      baseline: 'alphabetic',
      lineBreak: false,
      fill: true,
      stroke: isBold,
    });
    left += document.widthOfString(run);
  }
}
