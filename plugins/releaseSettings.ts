import {
  CodeGenerator,
  type ConfigPlugin,
  withAppBuildGradle,
  withXcodeProject,
} from 'expo/config-plugins';
import { withCode } from './withCode';

const tag = 'release-settings';
const check = 'scripts/release.mjs';
const anchor = /^dependencies \{/m;

const withGradle = withCode(
  withAppBuildGradle,
  {
    tag,
    anchor,
    offset: 0,
    newSrc: `def releaseSettings = tasks.register('releaseSettings', Exec) {
    workingDir projectRoot
    commandLine 'node', '${check}'
}
tasks.matching { it.name ==~ /createBundle\\w+JsAndAssets/ }.configureEach {
    it.dependsOn releaseSettings
}`,
  },
  // Gradle would keep the app's code of an earlier build while no file has changed, with the settings of that one.
  {
    tag: 'fresh-code',
    anchor,
    offset: 0,
    newSrc: `tasks.matching { it.name ==~ /createBundle\\w+JsAndAssets/ }.configureEach {
    it.outputs.upToDateWhen { false }
}`,
  },
);

const withXcode: ConfigPlugin = (config) =>
  withXcodeProject(config, (build) => {
    const phase = build.modResults.pbxItemByComment(
      'Bundle React Native code and images',
      'PBXShellScriptBuildPhase',
    );
    const { contents } = CodeGenerator.mergeContents({
      src: JSON.parse(phase.shellScript),
      tag,
      anchor: /^if \[\[ -z "\$ENTRY_FILE"/m,
      offset: 0,
      newSrc: `if [[ -z "$SKIP_BUNDLING" ]]; then
  "$NODE_BINARY" "$PROJECT_ROOT/${check}" || exit 1
  export SOURCEMAP_FILE="$PROJECT_DIR/main.jsbundle.map"
fi`,
      comment: '#',
    });
    phase.shellScript = JSON.stringify(contents);
    return build;
  });

/**
 * Releases check their settings and take the chain's texts before they bundle the app's code, which development builds
 * don't do. On iPhones, they also keep the map that leads from an error to its line; Android's build does so by itself.
 */
const withReleaseSettings: ConfigPlugin = (config) => withXcode(withGradle(config));

export default withReleaseSettings;
