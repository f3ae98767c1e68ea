/** An edit that reaches a family's table of pages ends there; without it, the app would start again. */
const takeEdits = ({ template }) => ({
  visitor: {
    Program: {
      exit: (program) =>
        program.pushContainer(
          'body',
          template.ast(`
            module.hot?.accept(() => require('#/framework/downloadedPages').keepPages(pages));
          `),
        ),
    },
  },
});

module.exports = (api) => {
  const test = api.env('test');
  const isDeveloped = api.caller((caller) => !!caller?.isDev);
  return {
    presets: [['babel-preset-expo', { decorators: false }]],
    plugins: [
      ['@babel/plugin-proposal-decorators', { version: '2023-11' }],
      ...(test ? ['@babel/plugin-transform-dynamic-import'] : []),
    ],
    overrides: isDeveloped
      ? [{ test: /[\\/]src[\\/]pages[\\/]\w+[\\/]pages\.ts$/, plugins: [takeEdits] }]
      : [],
  };
};
