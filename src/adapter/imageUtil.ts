import { AppConfig } from '#/config/appConfig';
import { type ChosenPictures, chooseImage } from '#/platform/pictures';
import { SystemInfo } from './systemInfo';

/** Device pixels per design unit; unknown until the system has answered, and never above 3. */
let scale = 0;
void SystemInfo.getSystemInfoSync().then(({ pixelRatio, windowWidth }) => {
  scale = Math.min((pixelRatio * windowWidth) / 750, 3);
});

/**
 * The address of a picture, scaled by the CDN for the width (in units of a 750-wide design) at which it
 * is shown. -1 asks for the picture as it is.
 */
export function getSrc(src: unknown, width = 750, resize = true): string {
  const path = typeof src === 'string' ? src : '';
  const address = /^https?:/.test(path)
    ? path
    : `${AppConfig.hosts.cdn}${path.startsWith('/') ? '' : '/'}${path}`;
  if (!scale || !resize || width <= 0) return address;
  return `${address}?imageView2/2/w/${Math.ceil(width * scale)}`;
}

/** Shows pictures over the whole window. */
export async function previewImage({
  urls,
  currentUrl = '',
  onHold,
}: {
  urls: string[];
  currentUrl?: string;
  /** A finger rests on one of them. */
  onHold?: (url: string) => void;
}) {
  const { showPictures } = await import('#/framework/pictureViewer');
  await showPictures(urls, currentUrl, onHold);
}

const pick = (order: string[], wanted: string[]) => order.filter((item) => wanted.includes(item));

/** Null when the customer cancels or the picker fails. */
export async function getChooseImage({
  count = 3,
  sizeType = ['original', 'compressed'],
  sourceType = ['album', 'camera'],
} = {}): Promise<ChosenPictures | null> {
  try {
    return await chooseImage({
      count,
      sizeType: pick(['original', 'compressed'], sizeType),
      sourceType: pick(['album', 'camera'], sourceType),
    });
  } catch {
    return null;
  }
}
