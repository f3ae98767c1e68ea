import { NativeModules } from 'react-native';

/** By default the stand-in server runs on the computer that serves the app's code. */
export function localServer(port: string): string {
  const script: string | undefined =
    NativeModules.SourceCode?.getConstants?.().scriptURL ?? NativeModules.SourceCode?.scriptURL;
  const host = script?.match(/^https?:\/\/([^:/]+)/)?.[1] ?? 'localhost';
  return `http://${host}:${port}`;
}
