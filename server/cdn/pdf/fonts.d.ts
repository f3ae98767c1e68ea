declare module '@librescore/fonts' {
  /** Where the font files are. */
  const fonts: { CN: string };
  export default fonts;
}
