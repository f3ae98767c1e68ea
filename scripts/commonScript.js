const assert = require('node:assert');
const { createHash } = require('node:crypto');
const { join } = require('node:path');

/** What customers see first, in this order: the agreements, home and the menu. */
const first = ['app/Entrance.tsx', 'pages/home/pages.ts', 'pages/index/pages.ts'].map((script) =>
  join('src', script),
);

const md5 = (text) => createHash('md5').update(text).digest('hex');

/**
 * What several lazily loaded scripts share, Expo puts into one that the browser downloads before anything
 * is drawn. Here that one is parted: what each of the first ones needs beyond those before it, and the rest. Which parts
 * a script needs stands in `sharedScripts`, by which src/app/sharedScripts.ts loads them.
 */
function part(artifacts, graph, moduleId) {
  const common = artifacts.find(({ originFilename }) => originFilename?.endsWith('__common.js'));
  const lazy = artifacts.filter(({ type, metadata }) => type === 'js' && metadata.isAsync);
  // Builds for phones have a single script.
  if (!lazy.length) return artifacts;
  assert(common, 'There is no common script');

  const paths = common.metadata.modulePaths.toSorted((a, b) => moduleId(a) - moduleId(b));
  const codes = common.source.split(/\n(?=__d\()/);
  assert(
    codes.length === paths.length &&
      codes.every((code, index) => code.includes(`},${moduleId(paths[index])},`)),
    'Its modules are written in another way',
  );
  const codeOf = new Map(paths.map((path, index) => [path, codes[index]]));

  const sharedBy = (script) => {
    const shared = new Set();
    const follow = (path) => {
      for (const { absolutePath, data } of graph.dependencies.get(path).dependencies.values()) {
        if (data.data.asyncType || shared.has(absolutePath) || !codeOf.has(absolutePath)) continue;
        shared.add(absolutePath);
        follow(absolutePath);
      }
    };
    script.metadata.modulePaths.forEach(follow);
    return shared;
  };
  const needs = new Map(lazy.map((script) => [script.originFilename, sharedBy(script)]));

  const firstToNeed = (path) => first.find((script) => needs.get(script)?.has(path));

  const parts = [...first, undefined]
    .map((script) => paths.filter((path) => firstToNeed(path) === script))
    .filter((modulePaths) => modulePaths.length > 0)
    .map((modulePaths) => {
      const source = modulePaths.map((path) => codeOf.get(path)).join('\n');
      const filename = common.filename.replace(/__common-\w+/, `shared-${md5(source)}`);
      return {
        ...common,
        filename,
        source,
        metadata: { ...common.metadata, isAsync: true, modulePaths },
      };
    });

  const sharedScripts = {};
  for (const { filename, originFilename } of lazy) {
    const isNeeded = ({ metadata }) =>
      metadata.modulePaths.some((path) => needs.get(originFilename).has(path));
    sharedScripts[`/${filename}`] = parts.filter(isNeeded).map((part) => `/${part.filename}`);
  }

  const start = artifacts.find(({ metadata }) => metadata.requires?.includes(common.filename));
  const source = `sharedScripts=${JSON.stringify(sharedScripts)};\n${start.source}`;
  const filename = start.filename.replace(/\w+(?=\.js$)/, md5(source));
  const requires = start.metadata.requires.filter((script) => script !== common.filename);
  const others = artifacts.filter((artifact) => artifact !== common && artifact !== start);
  return [
    { ...start, filename, source, metadata: { ...start.metadata, requires } },
    ...parts,
    ...others,
  ];
}

/** Leaves the scripts as they are if a new version of Expo writes them in a format unknown to `part`. */
function partCommonScript(artifacts, graph, moduleId) {
  try {
    return part(artifacts, graph, moduleId);
  } catch (error) {
    console.warn(
      `Browsers download more than they need before they draw: scripts/commonScript.js can't part what Expo wrote. ${error}`,
    );
    return artifacts;
  }
}

module.exports = { partCommonScript };
