import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';

/** KB, gzipped. Notices a page or a library that slips in, and leaves room for the next React (291 KB). */
export const firstDownloadLimit = 300;

/** Size of what a browser downloads before it can draw anything, in KB, gzipped. */
export function firstDownload() {
  const html = readFileSync('dist/index.html', 'utf8');
  const scripts = [...html.matchAll(/<script src="\/([^"]+)"/g)].map(([, path]) => path);
  return ['index.html', ...scripts].reduce(
    (size, path) => size + gzipSync(readFileSync(`dist/${path}`), { level: 9 }).length / 1024,
    0,
  );
}
