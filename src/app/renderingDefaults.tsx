import type { ComponentType } from 'react';
import { platformName } from '#/config/platformName';

type Props = Record<string, unknown> & { style?: unknown };

/** Puts default properties under those that each use of a native component gives. */
function setDefaults(name: string, defaults: Props) {
  // The module itself, not an import's copy of it: every importer reads its members when it draws.
  const components = require('react-native');
  const Original: ComponentType<Props> = components[name];
  // biome-ignore lint/correctness/noComponentHookFactories: made once, before anything draws
  const WithDefaults = (props: Props) => (
    <Original
      {...defaults}
      {...props}
      style={defaults.style ? [defaults.style, props.style] : props.style}
    />
  );
  // Lists read the context of the ScrollView, which it may only have inherited.
  const { Context } = components[name];
  Object.assign(WithDefaults, Original, { displayName: name, Context });
  Object.defineProperty(components, name, { configurable: true, value: WithDefaults });
}

export function setRenderingDefaults() {
  if (platformName() === 'android') {
    setDefaults('Text', { style: { fontFamily: '', includeFontPadding: false } });
  }
  setDefaults('Image', { fadeDuration: 0, resizeMethod: 'scale' });
  setDefaults('ScrollView', { scrollIndicatorInsets: { right: 1 } });
}
