import { reloadAppAsync } from 'expo';
import { Directory, File, Paths } from 'expo-file-system';
import { Asset } from 'expo-media-library';
import * as SplashScreen from 'expo-splash-screen';
import { Alert, BackHandler } from 'react-native';
import { nativeModule } from './nativeModule';

/**
 * The app's own native module. `saveImage` calls back with "fail" if the photo album refuses the
 * picture.
 */
export interface NativeTools {
  reload: () => void;
  getImageCacheWithCallback: () => Promise<{ size: number }>;
  clearImageCacheWithCallback: () => Promise<boolean>;
  saveImage: (uri: string, done: (result: string) => void) => void;
  showToast: (text: string) => void;
  exitApp: () => void;
}

/** Downloaded pictures are kept with the app's other temporary files. */
const cache = () => new Directory(Paths.cache);

async function saveToAlbum(uri: string) {
  const isLocal = uri.startsWith('file:');
  const target = new File(Paths.cache, `${Date.now()}.png`);
  const file = isLocal ? new File(uri) : await File.downloadFileAsync(uri, target);
  await Asset.create(file.uri);
}

export const nativeTools = nativeModule<NativeTools>('NativeZolveaTools', {
  reload: () => void reloadAppAsync(),
  getImageCacheWithCallback: async () => ({ size: cache().size ?? 0 }),
  clearImageCacheWithCallback: async () => {
    for (const entry of cache().list()) entry.delete();
    return true;
  },
  saveImage: (uri, done) =>
    void saveToAlbum(uri).then(
      () => done('success'),
      () => done('fail'),
    ),
  showToast: (text) => Alert.alert(text),
  exitApp: () => BackHandler.exitApp(),
});

export const hideSplash = () => void SplashScreen.hideAsync().catch(() => {});
