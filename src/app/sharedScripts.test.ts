import { partCommonScript } from '../../scripts/commonScript';

const paths = ['a.ts', 'b.ts', 'src/pages/home/pages.ts', 'src/pages/card/pages.ts'];
const moduleId = (path: string) => paths.indexOf(path);
const code = (path: string) => `__d(function(){},${moduleId(path)},[]);`;

const script = (name: string, modulePaths: string[], more = {}) => ({
  type: 'js',
  originFilename: name,
  filename: `web/${name.split('/').at(-1)?.replace('.', '-0.')}`,
  source: modulePaths.map(code).join('\n'),
  metadata: { isAsync: false, modulePaths, requires: [] as string[], ...more },
});

const needs = (...names: string[]) => ({
  dependencies: new Map(
    names.map((absolutePath) => [absolutePath, { absolutePath, data: { data: {} } }]),
  ),
});
const graph = {
  dependencies: new Map([
    ['a.ts', needs()],
    ['b.ts', needs()],
    ['src/pages/home/pages.ts', needs('a.ts')],
    ['src/pages/card/pages.ts', needs('a.ts', 'b.ts')],
  ]),
};

const common = script('__common.js', ['a.ts', 'b.ts']);
const built = (shared: typeof common) => [
  script('index.js', [], { requires: [shared.filename] }),
  shared,
  ...paths.slice(2).map((path) => script(path, [path], { isAsync: true })),
];

test('the common script is split by page family, but left whole if its format is unknown', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const parted: (typeof common)[] = partCommonScript(built(common), graph, moduleId);
  const [start, ...others] = parted;
  expect(start?.metadata.requires).toEqual([]);
  expect(others.map(({ source }) => source)).toEqual(
    expect.arrayContaining([code('a.ts'), code('b.ts')]),
  );
  expect(warn).not.toHaveBeenCalled();

  const swapped = ['b.ts', 'a.ts'].map(code).join('\n');
  for (const source of [common.source.replaceAll('__d(', 'define('), swapped]) {
    const unknown = built({ ...common, source });
    expect(partCommonScript(unknown, graph, moduleId)).toBe(unknown);
  }
  expect(warn).toHaveBeenCalledTimes(2);
});
