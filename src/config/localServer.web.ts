/** `npm start` serves the app and its server from one address, `npm run dev` from two ports. */
export function localServer(port: string): string {
  const { origin, protocol, hostname } = globalThis.location;
  return __DEV__ ? `${protocol}//${hostname}:${port}` : origin;
}
