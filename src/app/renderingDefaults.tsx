import type { ComponentType } from 'react';
import { platformName } from '#/config/platformName';

type Props = Record<string, unknown> & { style?: unknown };

/** Sets default properties of a native component. */
function setDefaults(name: string, defaults: Props) {
  // `require` returns the module itself, which can be changed. Importers read its members when they
  // render.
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
  // Lists read `ScrollView.Context`, which `Object.assign` misses if it is inherited.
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
