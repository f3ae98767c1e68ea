import { readdirSync } from 'node:fs';
import { join } from 'node:path';

/** Macs and Windows take `Pay` and `pay` for the same name, so an import would find the other module there. */
test('no two modules have names that differ only in capitals', () => {
  const paths = ['../../server', '..'].flatMap((folder) =>
    readdirSync(join(__dirname, folder), { recursive: true, encoding: 'utf8' })
      .filter((file) => /\.tsx?$/.test(file) && !/\.test\./.test(file))
      .map((file) => join(folder, file.replace(/(\.(android|web))?\.tsx?$/, ''))),
  );
  const known = new Map(paths.map((path) => [path.toLowerCase(), path]));
  expect(paths.filter((path) => known.get(path.toLowerCase()) !== path)).toEqual([]);
});
