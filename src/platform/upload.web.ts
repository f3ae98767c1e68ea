import type { Upload } from './upload';

/** The chosen picture is an address within the browser. */
export async function uploadFile<T>({ url, filePath, name, header }: Upload): Promise<T> {
  const picture = await fetch(filePath).then((response) => response.arrayBuffer());
  const form = new FormData();
  form.append(name, new Blob([picture], { type: 'application/octet-stream' }), 'image.jpg');
  const response = await fetch(url, { method: 'POST', headers: header, body: form });
  return response.json();
}
