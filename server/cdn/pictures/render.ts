import { renderAsync } from '@resvg/resvg-js';
import { drawingIn, fileOf, isFile } from './drawing';
import { qrCode } from './qrCode';

const drawn = new Map<string, Promise<Buffer>>();

const codes = 'qr/';

/** Splits "mall/offer.en-US.png" into the drawing's path and the language of its words. */
function partsOf(path: string) {
  const [, name = path, language = ''] = path.match(/^(.*?)(?:\.([a-z]{2}-[A-Z]{2}))?\.\w+$/) ?? [];
  return { name, languages: [language] };
}

/** Whether a path has a drawing of its own. */
export const isDrawn = (path: string) => isFile(partsOf(path).name);

function svgOf(path: string): string {
  if (path.startsWith(codes)) return qrCode(path.slice(codes.length));
  return drawingIn(fileOf(isFile(path) ? path : 'placeholder'));
}

/** Understands the CDN's parameters: "imageView2/2/w/<width>" and "imageView2/0/h/<height>". */
function fitTo(query: string) {
  const [, side, length] = query.match(/imageView2\/\d\/([wh])\/(\d+)/) ?? [];
  if (!length) return { mode: 'original' as const };
  const value = Math.min(Number(length), 2000);
  return side === 'h' ? { mode: 'height' as const, value } : { mode: 'width' as const, value };
}

/** The picture at a path below "/img/", always as PNG. */
export function picture(path: string, query = ''): Promise<Buffer> {
  const key = `${path}?${query}`;
  const known = drawn.get(key);
  if (known) return known;
  const { name, languages } = partsOf(path);
  const svg = svgOf(name);
  const options = { languages, font: { loadSystemFonts: false } };
  const picture = renderAsync(svg, { ...options, fitTo: fitTo(query) })
    // Rendering fails if a thin line has no height left at the requested size.
    .catch(() => renderAsync(svg, options))
    .then((image) => image.asPng());
  drawn.set(key, picture);
  return picture;
}
