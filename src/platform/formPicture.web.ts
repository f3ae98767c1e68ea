import { drawAnew } from './browserPicture';

/** The chosen picture is an address within the browser. */
export async function appendPicture(
  form: FormData,
  name: string,
  filePath: string,
  fileName = 'image.jpg',
) {
  const picture = await drawAnew(filePath);
  form.append(name, new Blob([picture], { type: 'application/octet-stream' }), fileName);
}
