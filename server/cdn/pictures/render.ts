import { renderAsync } from '@resvg/resvg-js';
import { icons, placeholder } from './icons/all';
import { products } from './products/all';
import { qrCode } from './qrCode';

const drawn = new Map<string, Promise<Buffer>>();

const codes = 'qr/';
const withoutEnding = (path: string) => path.replace(/\.\w+$/, '');

/** Whether a path has a drawing of its own. */
export const isDrawn = (path: string) => withoutEnding(path) in icons;

function svgOf(path: string): string {
  if (path.startsWith(codes)) return qrCode(path.slice(codes.length));
  const draw = icons[path] ?? products[path];
  return draw ? draw() : placeholder(path);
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
  const svg = svgOf(withoutEnding(path));
  const font = { loadSystemFonts: false };
  const picture = renderAsync(svg, { fitTo: fitTo(query), font })
    // Rendering fails if a thin line has no height left at the requested size.
    .catch(() => renderAsync(svg, { font }))
    .then((image) => image.asPng());
  drawn.set(key, picture);
  return picture;
}
