const { getDefaultConfig } = require('expo/metro-config');
const { partCommonScript } = require('./scripts/commonScript');

const config = getDefaultConfig(__dirname);

/**
 * Builds have the settings written into their code, and maps and documents the path of this folder. The cache, which all
 * folders share, would otherwise keep them for the next build.
 */
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify([__dirname, ...settings.sort()]);

/** Parts of libraries that the app doesn't use. Browsers would download them before anything is drawn. */
const unused = [
  /\/Animated(Mock|FlatList|SectionList)$/,
  /^\.\/(StaticNavigation|createStaticNavigation|createStandardNavigationFactories)\.js$/,
  /^\.\/(Link|useLink(Builder|Props|To)|useScrollToTop|DrawerRouter)\.js$/,
];
config.resolver.resolveRequest = (context, name, platform) =>
  platform === 'web' && unused.some((part) => part.test(name))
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
