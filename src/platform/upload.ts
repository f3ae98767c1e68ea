export interface Upload {
  url: string;
  /** A picture as the picture chooser answers it. */
  filePath: string;
  /** Name of the form's part. */
  name: string;
  header?: Record<string, string>;
}

/** Puts a picture into a form, by the address that the picture chooser answers. */
export async function appendPicture(form: FormData, name: string, filePath: string) {
  const part = { uri: filePath, name: 'image.jpg', type: 'application/octet-stream' };
  form.append(name, part as unknown as Blob);
}

/** Sends a picture as a form and answers what the server says as JSON; rejects when it says nothing. */
export async function uploadFile<T>({ url, filePath, name, header }: Upload): Promise<T> {
  const form = new FormData();
  await appendPicture(form, name, filePath);
  // The type of the request, with its boundary, is the platform's to set.
  const response = await fetch(url, { method: 'POST', headers: header, body: form });
  return response.json();
}
