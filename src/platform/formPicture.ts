import { File } from 'expo-file-system';

/**
 * Puts a picture into a form, by the address that the picture chooser answers. What is sent is drawn anew: the chosen
 * file may tell where and when it was taken, however it was compressed.
 */
export async function appendPicture(
  form: FormData,
  name: string,
  filePath: string,
  fileName = 'image.jpg',
) {
  // Few customers ever send a picture.
  const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
  const format = /\.png$/i.test(filePath) ? SaveFormat.PNG : SaveFormat.JPEG;
  const image = await ImageManipulator.manipulate(filePath).renderAsync();
  const { uri } = await image.saveAsync({ format, compress: 0.6 });
  const part = {
    name: fileName,
    type: 'application/octet-stream',
    bytes: () => new File(uri).bytes(),
  };
  form.append(name, part as unknown as Blob);
}
