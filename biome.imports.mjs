import { ast, defineRule, registerDiagnostic } from '@biomejs/runtime/plugin';

/** The folders of `src`. Each of them may import only from those after it. */
const layers = [
  ...['app', 'pages', 'components', 'kit', 'store', 'rules', 'lang', 'api'],
  ...['adapter', 'framework', 'platform', 'texts', 'config', 'utils'],
];

function faultIn(importer, source) {
  const [start, folder] = source.split('/');
  const layer = layers.indexOf(folder);
  const isAbove = start === '#' && layer >= 0 && layer < importer;
  if (isAbove || /\/(panel|server|testing)\//.test(source))
    return `Imports point one way: ${layers.join(', ')}.`;
  if (/^\.\.\/\.\.\/(?!assets\/)/.test(source) || (start === '..' && layer >= 0))
    return "Write '#/<folder>/…' for what is in another folder of src, or further away than the next.";
  return undefined;
}

/** `biome.json` says which files it checks. */
export const imports = defineRule({
  query: ast('JS_MODULE_SOURCE', 'JS_IMPORT_CALL_EXPRESSION'),
  run(node, { filePath }) {
    const [, folder] = /.*[\\/]src[\\/](\w+)/.exec(filePath) ?? [];
    const [, source] = /['"`](.*)['"`]/.exec(node.text) ?? [];
    const fault = source && faultIn(layers.indexOf(folder), source);
    if (fault) registerDiagnostic(node, 'error', fault);
  },
});
