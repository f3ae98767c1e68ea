import * as ImagePicker from 'expo-image-picker';

export interface ChooseOptions {
  count: number;
  sizeType: string[];
  sourceType: string[];
}

export interface ChosenPictures {
  tempFilePaths: string[];
  tempFiles: { path: string; size: number }[];
}

/** Lets the customer take or pick pictures; rejects when they cancel. */
export async function chooseImage({
  count,
  sizeType,
  sourceType,
}: ChooseOptions): Promise<ChosenPictures> {
  const options: ImagePicker.ImagePickerOptions = {
    mediaTypes: ['images'],
    quality: sizeType.includes('compressed') ? 0.6 : 1,
    allowsMultipleSelection: count > 1,
    selectionLimit: count,
  };
  const picked = sourceType.includes('album')
    ? await ImagePicker.launchImageLibraryAsync(options)
    : await ImagePicker.launchCameraAsync({ ...options, allowsMultipleSelection: false });
  if (picked.canceled) throw new Error('chooseImage:fail cancel');
  const files = picked.assets.slice(0, count);
  return {
    tempFilePaths: files.map(({ uri }) => uri),
    tempFiles: files.map(({ uri, fileSize }) => ({ path: uri, size: fileSize ?? 0 })),
  };
}

/** Paths of the pictures that were chosen after Android had closed the app; it doesn't keep all. */
export async function pendingPictures(): Promise<string[]> {
  const picked = await ImagePicker.getPendingResultAsync();
  return picked && 'assets' in picked ? (picked.assets ?? []).map(({ uri }) => uri) : [];
}
