/*
 * Stores a picture sent by a member and serves it again by name. The first route returns an id,
 * which other calls can use to refer to the picture, and its full address.
 */
import type { uploadImg } from '#/api/imageUpload';
import { type Answers, Refusal, type Routes } from '../routes';
import { words } from '../wording';

const noPicture = words(
  '没有收到图片，请重新选择',
  '沒有收到相片，請重新選擇',
  'No photo arrived. Please choose it again',
  '写真が届きませんでした。もう一度お選びください',
);

export default function uploadRoutes(routes: Routes) {
  routes.post<typeof uploadImg>('/api/upload/image', async ({ world, customer, body, origin }) => {
    // A missing field or plain text isn't a Blob and has no bytes to read, so it is refused first.
    if (!(body.image instanceof Blob)) throw new Refusal(400, noPicture);
    const { id, path } = world.uploads.add(customer, await body.image.arrayBuffer());
    return { id, url: origin + path };
  });

  routes.openGet<Answers<Response>>('/uploads/:name', ({ world, params }) => {
    const picture = world.uploads.get(params.name ?? '');
    // A plain 404 without a JSON body.
    if (!picture) return new Response(null, { status: 404 });
    // Never let the browser run an upload as a script or a page.
    const headers = { 'Content-Type': 'image/jpeg', 'X-Content-Type-Options': 'nosniff' };
    return new Response(picture, { headers });
  });
}
