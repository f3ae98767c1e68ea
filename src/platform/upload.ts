import { uploadPatience, within } from '#/utils/asyncUtil';
import { number } from '#/utils/shape';
import { appendPicture } from './formPicture';

export interface Upload {
  url: string;
  /** Path of a picture, as returned by the picture chooser. */
  filePath: string;
  /** Name of the form field. */
  name: string;
  fileName?: string;
  header?: Record<string, string>;
}

/**
 * Uploads a picture in a form, and returns the server's JSON response. Rejects if there is none.
 */
export async function uploadFile<T>(upload: Upload): Promise<T> {
  const { url, filePath, name, fileName, header } = upload;
  const form = new FormData();
  await appendPicture(form, name, filePath, fileName);
  // `Content-Type` must stay unset: the platform adds it with the form's boundary.
  const response = await within(uploadPatience, (signal) =>
    fetch(url, { method: 'POST', headers: header, body: form, signal }),
  );
  if (!response.ok) throw new Error(`${response.status} ${url}`);
  const answer = await response.json();
  // Some services send numbers as strings.
  return { ...answer, code: number(answer?.code) ?? answer?.code };
}
