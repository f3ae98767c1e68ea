import { TextDecoder } from 'node:util';
import { products } from './all';

// The test environment's TextDecoder lacks encodings that the font reader needs.
Object.assign(globalThis, { TextDecoder });

test('every picture is a whole drawing: its references lead somewhere and its numbers are numbers', () => {
  const broken = Object.entries(products).filter(([, draw]) => {
    const svg = draw();
    const ids = [...svg.matchAll(/ id="([^"]+)"/g)].map(([, id]) => id);
    const references = [...svg.matchAll(/(?:url\(|href=")#([^")]+)/g)].map(([, id]) => id);
    return (
      !/^<svg [^>]*width="\d+" height="\d+"/.test(svg) ||
      /NaN|undefined|Infinity/.test(svg) ||
      new Set(ids).size < ids.length ||
      references.some((id) => !ids.includes(id))
    );
  });
  expect(broken.map(([path]) => path)).toEqual([]);
});
