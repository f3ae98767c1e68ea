/**
 * Describes to TypeScript the parts of fontkit with which letters.ts draws text as outlines.
 */
declare module 'fontkit' {
  export interface Glyph {
    id: number;
    advanceWidth: number;
    path: { toSVG: () => string };
  }
  export interface Font {
    unitsPerEm: number;
    layout: (text: string) => { glyphs: Glyph[] };
  }
  export function create(file: Uint8Array): Font;
}
