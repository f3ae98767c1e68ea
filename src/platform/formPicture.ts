import { File } from 'expo-file-system';

/** Puts a picture into a form, by the address that the picture chooser answers. */
export async function appendPicture(
  form: FormData,
  name: string,
  filePath: string,
  fileName = 'image.jpg',
) {
  const part = {
    name: fileName,
    type: 'application/octet-stream',
    bytes: () => new File(filePath).bytes(),
  };
  form.append(name, part as unknown as Blob);
}
