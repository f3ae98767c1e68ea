declare module 'react-native-web' {
  /** An element of the browser with the styles of React Native. */
  export function unstable_createElement(
    type: keyof HTMLElementTagNameMap,
    props: object,
  ): React.ReactElement;

  /** Makes of styles what an element takes; its own can name whatever a browser knows. */
  export const StyleSheet: {
    (styles: unknown): [className: string, style?: object];
    create: <Name extends string>(styles: Record<Name, object>) => Record<Name, object>;
  };
}
