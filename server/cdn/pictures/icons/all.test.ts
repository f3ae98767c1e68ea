import { TextDecoder } from 'node:util';
import { renderAsync } from '@resvg/resvg-js';
import { icons } from './all';

// The test environment's TextDecoder lacks encodings that the font reader needs.
Object.assign(globalThis, { TextDecoder });

test('every picture shows something and refers to nothing that it lacks', async () => {
  const faults = await Promise.all(
    Object.entries(icons).map(async ([path, draw]) => {
      const svg = draw();
      const ids = new Set(Array.from(svg.matchAll(/ id="(\w+)"/g), ([, id]) => id));
      const lacking = Array.from(svg.matchAll(/(?:url\(|href=")#(\w+)/g), ([, id]) => id).filter(
        (id) => !ids.has(id),
      );
      const image = await renderAsync(svg, {
        fitTo: { mode: 'width', value: 400 },
        font: { loadSystemFonts: false },
      });
      const isBlank = image.pixels.every((value) => value === 0);
      return isBlank || lacking.length ? [path, ...lacking] : [];
    }),
  );
  expect(faults.flat()).toEqual([]);
});
