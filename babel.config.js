module.exports = (api) => {
  const test = api.env('test');
  return {
    presets: [['babel-preset-expo', { decorators: false }]],
    plugins: [
      ['@babel/plugin-proposal-decorators', { version: '2023-11' }],
      ...(test ? ['@babel/plugin-transform-dynamic-import'] : []),
    ],
  };
};
