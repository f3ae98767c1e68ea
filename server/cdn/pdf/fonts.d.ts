declare module '@librescore/fonts' {
  const fonts: { CN: string };
  export default fonts;
}
