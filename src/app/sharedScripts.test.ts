import { partCommonScript } from '../../scripts/commonScript';

const shared = ['a.ts', 'b.ts', 'c.ts'];
const lazy = ['src/app/Entrance.tsx', 'src/pages/home/pages.ts', 'src/pages/card/pages.ts'];
const paths = [...shared, ...lazy];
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
    ...shared.map((path) => [path, needs()] as const),
    ['src/app/Entrance.tsx', needs('c.ts')],
    ['src/pages/home/pages.ts', needs('a.ts')],
    ['src/pages/card/pages.ts', needs('a.ts', 'b.ts', 'c.ts')],
  ]),
};

const common = script('__common.js', shared);
const built = (whole: typeof common) => [
  script('index.js', [], { requires: [whole.filename] }),
  whole,
  ...lazy.map((path) => script(path, [path], { isAsync: true })),
];

test('the common script is split by what comes first, but left whole if its format is unknown', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const parted: (typeof common)[] = partCommonScript(built(common), graph, moduleId);
  const [start, ...others] = parted;
  expect(start?.metadata.requires).toEqual([]);
  expect(others.map(({ source }) => source)).toEqual(expect.arrayContaining(shared.map(code)));
  expect(warn).not.toHaveBeenCalled();

  const swapped = shared.toReversed().map(code).join('\n');
  for (const source of [common.source.replaceAll('__d(', 'define('), swapped]) {
    const unknown = built({ ...common, source });
    expect(partCommonScript(unknown, graph, moduleId)).toBe(unknown);
  }
  expect(warn).toHaveBeenCalledTimes(2);
});
