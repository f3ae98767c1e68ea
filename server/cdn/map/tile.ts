import { renderAsync } from '@resvg/resvg-js';
import type { Language } from '../texts';
import { drawBlocks, drawGreens, drawRivers, drawSea } from './ground';
import { drawLabel } from './labels';
import { namesOn } from './names';
import { colors } from './paths';
import { drawStreets, streetsOf } from './streets';
import { side, View } from './view';

function draw(view: View): string {
  const streets = streetsOf(view);
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" width="${2 * side}" height="${2 * side}" viewBox="0 0 ${side} ${side}">`,
    `<rect width="${side}" height="${side}" fill="${colors.land}"/>`,
    drawBlocks(view),
    drawStreets(view, streets, (rank) => rank > 1),
    drawGreens(view),
    // Narrow streets are drawn below the rivers, wide ones above them, as bridges.
    drawRivers(view),
    drawStreets(view, streets, (rank) => rank <= 1),
    drawSea(view),
    ...namesOn(view).map(drawLabel),
    '</svg>',
  ].join('');
}

const zooms = { first: 9, last: 19 };

const tiles = new Map<string, Promise<Uint8Array<ArrayBuffer>>>();
/** Number of tiles in the cache, which is some megabytes. */
const kept = 600;

/** A tile of the map as PNG. Undefined outside the map or its zooms. */
export function tile(zoom: number, column: number, row: number, language: Language) {
  const isOnMap = (place: number) => Number.isInteger(place) && place >= 0 && place < 2 ** zoom;
  if (zoom < zooms.first || zoom > zooms.last || !isOnMap(column) || !isOnMap(row))
    return undefined;
  const key = [zoom, column, row, language].join();
  const found = tiles.get(key);
  if (found) return found;
  const svg = draw(new View(zoom, column, row, language));
  const png = renderAsync(svg, { font: { loadSystemFonts: false } }).then(
    (image) => new Uint8Array(image.asPng()),
  );
  tiles.set(key, png);
  const [oldest] = tiles.keys();
  if (tiles.size > kept && oldest) tiles.delete(oldest);
  return png;
}
