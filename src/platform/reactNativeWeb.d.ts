declare module 'react-native-web' {
  /**
   * Converts styles to the class name and inline style of an element. Styles created here may use
   * any CSS property.
   */
  export const StyleSheet: {
    (styles: unknown): [className: string, style?: object];
    create: <Name extends string>(styles: Record<Name, object>) => Record<Name, object>;
  };
}
