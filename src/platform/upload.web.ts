import type { Upload } from './upload';

/** The chosen picture is an address within the browser. */
export async function appendPicture(form: FormData, name: string, filePath: string) {
  const picture = await fetch(filePath).then((response) => response.arrayBuffer());
  form.append(name, new Blob([picture], { type: 'application/octet-stream' }), 'image.jpg');
}

export async function uploadFile<T>({ url, filePath, name, header }: Upload): Promise<T> {
  const form = new FormData();
  await appendPicture(form, name, filePath);
  const response = await fetch(url, { method: 'POST', headers: header, body: form });
  return response.json();
}
