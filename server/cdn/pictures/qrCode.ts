import { Resvg } from '@resvg/resvg-js';
import { toQR } from 'toqr';

/** What scanners need around a code, in squares. */
const margin = 2;

/** The address of a picture that holds a text for scanners. It names no server, so nobody else sees the text. */
export function qrCode(text: string): string {
  const squares = toQR(text);
  const side = Math.sqrt(squares.length);
  const rows = Array.from(squares, (dark, at) =>
    dark ? `M${(at % side) + margin} ${Math.floor(at / side) + margin}h1v1h-1z` : '',
  );
  const size = side + 2 * margin;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}" width="${size}" height="${size}" shape-rendering="crispEdges"><path fill="#fff" d="M0 0h${size}v${size}H0z"/><path d="${rows.join('')}"/></svg>`;
  const image = new Resvg(svg, { fitTo: { mode: 'zoom', value: 16 } }).render();
  return `data:image/png;base64,${image.asPng().toString('base64')}`;
}
