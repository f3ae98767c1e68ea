const { existsSync } = require('node:fs');
const { join } = require('node:path');

const service = /[\\/]src[\\/]platform[\\/]\w+(\.android)?\.tsx?$/;
/** Services whose browser version needs a document or a history, or would hide a fault of the phone's. */
const nativeOnly = /WebView|MapView|Layer|Plain(Image)?\b|stepBack|inTurn/;

/** Pictures that only exist after a build. */
const drawnByBuild = /[\\/]assets[\\/]img[\\/]/;

/** Resolves services of the phone to their simulated version, which the app also uses in a browser. */
module.exports = (request, options) => {
  if (drawnByBuild.test(request)) return join(__dirname, 'picture.js');
  const path = options.defaultResolver(request, options);
  // A path with its extension asks for the real phone's version.
  if (/\.tsx?$/.test(request) || !service.test(path)) return path;
  // Tests see the iPhone's version of the map.
  if (nativeOnly.test(path)) return path.replace('.android', '');
  const simulated = path.replace(/(\.android)?\.(tsx?)$/, '.web.$2');
  return existsSync(simulated) ? simulated : path;
};
