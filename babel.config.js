const { buildSync } = require('esbuild');

/** Reloads only a page family after an edit that reaches its page table. Without this, the app would restart. */
const takeEdits = ({ template }) => ({
  visitor: {
    Program: {
      exit: (program) =>
        program.pushContainer(
          'body',
          template.ast(`
            module.hot?.accept(() => require('#/framework/downloadedPages').keepDownloadedPages(pages));
          `),
        ),
    },
  },
});

/**
 * Replaces a script for web views by its text, because phones keep no source of functions. esbuild refuses imports
 * there: an edit of the imported file wouldn't renew the text.
 */
const asText = () => ({
  parserOverride(code, options, parse) {
    const { outputFiles } = buildSync({
      stdin: { contents: code, loader: 'ts', sourcefile: options.sourceFileName },
      bundle: true,
      minify: true,
      target: ['chrome83', 'safari15'],
      write: false,
    });
    return parse(`export const script = ${JSON.stringify(outputFiles[0].text)}`, options);
  },
});

const expo = (options) => ['babel-preset-expo', { decorators: false, ...options }];

module.exports = (api) => {
  const test = api.env('test');
  const isDeveloped = api.caller((caller) => !!caller?.isDev);
  return {
    // Jest doesn't name the phones' engine. The code for it is faster than the one for any engine.
    presets: [expo(test && { unstable_transformProfile: 'hermes-stable' })],
    plugins: [
      ['@babel/plugin-proposal-decorators', { version: '2023-11' }],
      ...(test ? ['@babel/plugin-transform-dynamic-import'] : []),
    ],
    overrides: [
      // Metro also reads these settings without a file, and Babel allows no pattern then.
      { test: (file) => /[\\/]richText[\\/]frame[\\/]/.test(file), plugins: [asText] },
      // The engine's profile drops default parameters, which Jest then takes for a `done` callback.
      ...(test ? [{ test: /\.test\.tsx?$/, presets: [expo()] }] : []),
      ...(isDeveloped
        ? [{ test: /[\\/]src[\\/]pages[\\/]\w+[\\/]pages\.ts$/, plugins: [takeEdits] }]
        : []),
    ],
  };
};
