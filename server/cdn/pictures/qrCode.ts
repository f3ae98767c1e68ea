import { Resvg } from '@resvg/resvg-js';
import { toQR } from 'toqr';

/** Empty margin that scanners need around a code, in squares. */
const margin = 2;

export function qrCode(text: string): string {
  const squares = toQR(text);
  const side = Math.sqrt(squares.length);
  const rows = Array.from(squares, (dark, at) =>
    dark ? `M${(at % side) + margin} ${Math.floor(at / side) + margin}h1v1h-1z` : '',
  );
  const size = side + 2 * margin;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}" width="${size * 16}" height="${size * 16}" shape-rendering="crispEdges"><path fill="#fff" d="M0 0h${size}v${size}H0z"/><path d="${rows.join('')}"/></svg>`;
}

/** A QR code as data URL, so that its text isn't sent to any server. */
export function qrCodeData(text: string): string {
  const image = new Resvg(qrCode(text)).render();
  return `data:image/png;base64,${image.asPng().toString('base64')}`;
}
