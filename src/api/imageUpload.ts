import { appendPicture } from '#/platform/formPicture';
import { recordOf } from '#/utils/shape';
import { httpPost, readAs } from './client';

export interface UploadedPicture {
  id: number;
  url: string;
}

const uploaded = recordOf<UploadedPicture>({ id: 0, url: '' }, 'id', 'url');

/** Uploads a picture for a comment or a refund. */
export async function uploadImg(filePath: string) {
  const form = new FormData();
  form.append('strategy', 'comment');
  await appendPicture(form, 'image', filePath);
  const header = { 'content-type': false };
  return httpPost('/api/upload/image', form, false, { header }).then(readAs(uploaded));
}
