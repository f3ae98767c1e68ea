declare module 'react-native-web' {
  /** Makes of styles what an element takes; its own can name whatever a browser knows. */
  export const StyleSheet: {
    (styles: unknown): [className: string, style?: object];
    create: <Name extends string>(styles: Record<Name, object>) => Record<Name, object>;
  };
}
