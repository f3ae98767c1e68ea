import { File } from 'expo-file-system';

/**
 * Adds a picture to a form, by the path that the picture chooser returned. The picture is redrawn,
 * because its file may say where and when it was taken.
 */
export async function appendPicture(
  form: FormData,
  name: string,
  filePath: string,
  fileName = 'image.jpg',
) {
  // Imported only when needed, as few customers ever send a picture.
  const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
  const format = /\.png$/i.test(filePath) ? SaveFormat.PNG : SaveFormat.JPEG;
  const drawing = ImageManipulator.manipulate(filePath);
  const image = await drawing.renderAsync();
  const { uri } = await image.saveAsync({ format, compress: 0.6 }).finally(() => {
    // Both hold the decoded photo, which can be 50 MB, until the engine happens to clean up.
    drawing.release();
    image.release();
  });
  const part = {
    name: fileName,
    type: 'application/octet-stream',
    bytes: () => new File(uri).bytes(),
  };
  form.append(name, part as unknown as Blob);
}
