import { uploadPatience, within } from '#/utils/asyncUtil';
import { number } from '#/utils/shape';
import { appendPicture } from './formPicture';

export interface Upload {
  url: string;
  /** A picture as the picture chooser answers it. */
  filePath: string;
  /** Name of the form's part. */
  name: string;
  fileName?: string;
  header?: Record<string, string>;
}

/** Sends a picture as a form and answers what the server says as JSON; rejects when it says nothing. */
export async function uploadFile<T>(upload: Upload): Promise<T> {
  const { url, filePath, name, fileName, header } = upload;
  const form = new FormData();
  await appendPicture(form, name, filePath, fileName);
  // The type of the request, with its boundary, is the platform's to set.
  const response = await within(uploadPatience, (signal) =>
    fetch(url, { method: 'POST', headers: header, body: form, signal }),
  );
  if (!response.ok) throw new Error(`${response.status} ${url}`);
  const answer = await response.json();
  // Some services write numbers as texts.
  return { ...answer, code: number(answer?.code) ?? answer?.code };
}
