import { drawAnew } from './browserPicture';

/** Adds a redrawn picture to a form. In a browser, `filePath` is a `blob:` or `data:` address. */
export async function appendPicture(
  form: FormData,
  name: string,
  filePath: string,
  fileName = 'image.jpg',
) {
  const picture = await drawAnew(filePath);
  form.append(name, new Blob([picture], { type: 'application/octet-stream' }), fileName);
}
