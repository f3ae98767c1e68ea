import { appendPicture } from '#/platform/formPicture';
import { httpPost } from './client';

export interface UploadedPicture {
  id: number;
  url: string;
}

/** Sends a picture from the phone, for a comment or a refund. */
export async function uploadImg(filePath: string) {
  const form = new FormData();
  form.append('strategy', 'comment');
  await appendPicture(form, 'image', filePath);
  const header = { 'content-type': false };
  return httpPost<UploadedPicture>('/api/upload/image', form, false, { header });
}
