import { createElement } from 'react';
import { StyleSheet } from 'react-native-web';

/** Creates an HTML element with React Native's styles, without the rest of React Native. */
export function styledElement(
  type: keyof HTMLElementTagNameMap,
  styles: unknown,
  props: object,
  /** Additional classes, which the page's own stylesheet defines. */
  mark = '',
) {
  const [className, style] = StyleSheet(styles);
  return createElement(type, { ...props, className: className + mark, style });
}
