const { getDefaultConfig } = require('expo/metro-config');
const { partCommonScript } = require('./scripts/commonScript');

const config = getDefaultConfig(__dirname);

/** Builds have the settings written into their code, which the cache would otherwise keep for the next one. */
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify(settings.sort());

/** Browsers would download these lists with `Animated` before anything is drawn. The app doesn't use them. */
const unusedLists = /\/Animated(Flat|Section)List$/;
config.resolver.resolveRequest = (context, name, platform) =>
  platform === 'web' && unusedLists.test(name)
    ? { type: 'empty' }
    : context.resolveRequest(context, name, platform);

const serialize = config.serializer.customSerializer;
config.serializer.customSerializer = async (entry, preModules, graph, options) => {
  const output = await serialize(entry, preModules, graph, options);
  // A development server gets a text, and maps of the source fit the scripts as Expo wrote them.
  if (!output.artifacts || options.serializerOptions?.includeSourceMaps) return output;
  return {
    ...output,
    artifacts: partCommonScript(output.artifacts, graph, options.createModuleId),
  };
};

module.exports = config;
