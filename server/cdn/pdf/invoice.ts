import { arrayBuffer } from 'node:stream/consumers';
import { linesOf, ruleColor, type Sheet, size } from '../../world/invoices/sheet';
import { newDocument, widthOf, write } from './letters';

export async function invoicePdf(sheets: readonly Sheet[]) {
  const document = newDocument();
  for (const { texts, rules } of sheets) {
    document.addPage({ size: [size.width, size.height], margin: 0 });
    for (const { from, to } of rules) {
      document
        .moveTo(...from)
        .lineTo(...to)
        .lineWidth(1)
        .stroke(ruleColor);
    }
    const lines = texts.flatMap((text) =>
      linesOf(text, (part, size) => widthOf(document, part, size)),
    );
    for (const { text, x, y, side = 'left', ...look } of lines) {
      const width = side === 'left' ? 0 : widthOf(document, text, look.size);
      write(document, text, x - (side === 'middle' ? width / 2 : width), y, look);
    }
  }
  document.end();
  return new Uint8Array(await arrayBuffer(document));
}
