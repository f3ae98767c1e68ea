import { arrayBuffer } from 'node:stream/consumers';
import { type Line, read } from '../documents/written';
import { documents, type Region, regions } from './agreements';
import { newDocument, widthOf, write } from './letters';

/** Pages are as wide as a phone, so that their text needs no zooming. */
const width = 375;
const margin = 24;
/** A new page starts at the first heading after this height, so that no paragraph is split. */
const longEnough = 700;

interface Style {
  size: number;
  leading: number;
  before: number;
  color: string;
  bold?: boolean;
  indent?: number;
}

const styles: Record<Line['kind'], Style> = {
  title: { size: 22, leading: 32, before: 8, color: '#343434', bold: true },
  date: { size: 13, leading: 20, before: 6, color: '#999999' },
  heading: { size: 17, leading: 26, before: 26, color: '#343434', bold: true },
  item: { size: 15, leading: 25, before: 6, color: '#555555', indent: 16 },
  paragraph: { size: 15, leading: 25, before: 8, color: '#555555' },
};

/** Lines break after spaces and next to Chinese characters, unless punctuation forbids it. */
const breaks =
  /(?<= )|(?<![（「《“])(?![，。、；：！？）」》”])(?:(?<=[^ -\u2044])|(?=[^ -\u2044]))/;

interface Placed {
  text: string;
  left: number;
  top: number;
  style: Style;
}

class Writer {
  readonly document = newDocument();
  private placed: Placed[] = [];
  private top = margin;

  write({ kind, text }: Line) {
    const style = styles[kind];
    const left = margin + (style.indent ?? 0);
    if (kind === 'heading' && this.top > longEnough) this.endPage();
    else this.top += style.before;

    if (kind === 'item') this.placed.push({ text: '•', left: margin, top: this.top, style });
    for (const line of this.lines(text, width - margin - left, style.size)) {
      this.placed.push({ text: line, left, top: this.top, style });
      this.top += style.leading;
    }
  }

  endPage() {
    this.document.addPage({ size: [width, this.top + margin], margin: 0 });
    for (const line of this.placed) this.draw(line);
    this.placed = [];
    this.top = margin;
  }

  private lines(text: string, room: number, size: number) {
    const full: string[] = [];
    let line = '';
    let taken = 0;
    for (const part of text.split(breaks)) {
      if (taken + widthOf(this.document, part.trimEnd(), size) > room) {
        full.push(line);
        line = '';
        taken = 0;
      }
      line += part;
      taken += widthOf(this.document, part, size);
    }
    return [...full, line];
  }

  private draw({ text, left, top, style: { size, leading, color, bold } }: Placed) {
    const baseline = top + (leading + size * 0.72) / 2;
    write(this.document, text, left, baseline, { size, color, isBold: bold });
  }
}

async function make(written: string) {
  const writer = new Writer();
  for (const line of read(written)) writer.write(line);
  writer.endPage();
  writer.document.end();
  return new Uint8Array(await arrayBuffer(writer.document));
}

const made = new Map<string, Promise<Uint8Array<ArrayBuffer>>>();

/** Creates the document with this name, such as "CN-privacy". */
export async function documentPdf(name: string): Promise<Uint8Array<ArrayBuffer> | undefined> {
  const [region = '', kind] = name.split(/-(.*)/);
  const document = documents.find((one) => one.name === kind);
  if (!document || !Object.hasOwn(regions, region)) return undefined;
  const pdf = made.get(name) ?? make(document.written[regions[region as Region]]);
  made.set(name, pdf);
  return pdf;
}
