const { existsSync } = require('node:fs');

const service = /[\\/]src[\\/]platform[\\/]\w+(\.android)?\.tsx?$/;
/** Needs a browser's document. */
const nativeOnly = /WebView|MapView|Layer/;

/** Tests run on the simulated phone, the one that the app has in a browser. */
module.exports = (request, options) => {
  const path = options.defaultResolver(request, options);
  // Whoever names a file with its ending wants the real phone's.
  if (/\.tsx?$/.test(request) || !service.test(path) || nativeOnly.test(path)) return path;
  const simulated = path.replace(/(\.android)?\.(tsx?)$/, '.web.$2');
  return existsSync(simulated) ? simulated : path;
};
