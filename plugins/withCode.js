/** @import { ConfigPlugin, Mod } from 'expo/config-plugins' */
const { CodeGenerator } = require('expo/config-plugins');

/**
 * Makes a plugin that adds code to a generated file: before the line that matches `anchor`, or after it if `offset` is 1.
 * This is JavaScript, because Expo translates only the plugins themselves from TypeScript, not what they import.
 *
 * @template {{ contents: string }} File
 * @param {ConfigPlugin<Mod<File>>} withFile
 * @param {{ tag: string, anchor: RegExp, offset: 0 | 1, newSrc: string }[]} additions
 * @returns {ConfigPlugin}
 */
exports.withCode =
  (withFile, ...additions) =>
  (config) =>
    withFile(config, (build) => {
      const file = build.modResults;
      for (const addition of additions) {
        const change = { src: file.contents, comment: '//', ...addition };
        file.contents = CodeGenerator.mergeContents(change).contents;
      }
      return build;
    });
