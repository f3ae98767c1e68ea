/** Puts a picture into a form, by the address that the picture chooser answers. */
export async function appendPicture(form: FormData, name: string, filePath: string) {
  const part = { uri: filePath, name: 'image.jpg', type: 'application/octet-stream' };
  form.append(name, part as unknown as Blob);
}
