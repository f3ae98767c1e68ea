const { existsSync } = require('node:fs');
const { join } = require('node:path');

const service = /[\\/]src[\\/]platform[\\/]\w+(\.android)?\.tsx?$/;
/** Needs a browser's document, or its history. */
const nativeOnly = /WebView|MapView|Layer|Plain\b|stepBack/;

/** The build draws these pictures; here nobody looks at them. */
const drawnByBuild = /[\\/]assets[\\/]img[\\/]/;

/** Tests run on the simulated phone, the one that the app has in a browser. */
module.exports = (request, options) => {
  if (drawnByBuild.test(request)) return join(__dirname, 'picture.js');
  const path = options.defaultResolver(request, options);
  // Whoever names a file with its ending wants the real phone's.
  if (/\.tsx?$/.test(request) || !service.test(path)) return path;
  // Of the phones' maps, the iPhone's is drawn by the app itself.
  if (nativeOnly.test(path)) return path.replace('.android', '');
  const simulated = path.replace(/(\.android)?\.(tsx?)$/, '.web.$2');
  return existsSync(simulated) ? simulated : path;
};
