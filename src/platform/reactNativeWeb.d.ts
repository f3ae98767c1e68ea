declare module 'react-native-web' {
  /** An element of the browser with the styles of React Native. */
  export function unstable_createElement(
    type: keyof HTMLElementTagNameMap,
    props: object,
  ): React.ReactElement;
}
