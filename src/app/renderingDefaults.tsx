import { type ComponentType, use } from 'react';
import { StyleSheet, unstable_TextAncestorContext as TextAncestor } from 'react-native';
import { platformName } from '#/config/platformName';

type Props = Record<string, unknown> & { style?: unknown };

/** Sets default properties of a native component. */
function setDefaults(name: string, defaults: Props) {
  // `require` returns the module itself, which can be changed. Importers read its members when they
  // render.
  const components = require('react-native');
  const Original: ComponentType<Props> = components[name];
  // biome-ignore lint/correctness/noComponentHookFactories: made once, before anything draws
  const WithDefaults = (props: Props) => {
    // A text within another one keeps the style around it.
    const style = use(TextAncestor) ? undefined : defaults.style;
    return <Original {...defaults} {...props} style={style ? [style, props.style] : props.style} />;
  };
  // Lists read `ScrollView.Context`, which `Object.assign` misses if it is inherited.
  const { Context } = components[name];
  Object.assign(WithDefaults, Original, { displayName: name, Context });
  Object.defineProperty(components, name, { configurable: true, value: WithDefaults });
}

export function setRenderingDefaults() {
  if (platformName() === 'android') {
    // React Native measures a text without the phone's setting for bold text. If the text had no weight of its own, it
    // would be drawn bold, and its last letters would be missing.
    const style = { fontFamily: '', fontWeight: '400', includeFontPadding: false };
    setDefaults('Text', { style });
  } else {
    // React Native can make a text a hair too low for its lines, and iPhones then leave out the last.
    const lower = (lineHeight?: number) => lineHeight && lineHeight - 0.01;
    StyleSheet.setStyleAttributePreprocessor('lineHeight', lower);
  }
  setDefaults('Image', { fadeDuration: 0, resizeMethod: 'scale' });
  setDefaults('ScrollView', { scrollIndicatorInsets: { right: 1 } });
}
