import { createElement } from 'react';
import { StyleSheet } from 'react-native-web';

/** An element of the browser with styles of React Native, and nothing else of it. */
export function styledElement(
  type: keyof HTMLElementTagNameMap,
  styles: unknown,
  props: object,
  /** Names of the page's own styles. */
  mark = '',
) {
  const [className, style] = StyleSheet(styles);
  return createElement(type, { ...props, className: className + mark, style });
}
