import { AppConfig } from '#/config/appConfig';
import { secure, settings } from '#/config/settings';
import { SystemInfo } from './systemInfo';

/** Device pixels per design unit, at most 3; 0 until the system information has been read. */
let scale = 0;
void SystemInfo.getSystemInfoSync().then(({ pixelRatio, windowWidth }) => {
  scale = Math.min((pixelRatio * windowWidth) / 750, 3);
});

/**
 * Address of a picture, scaled by the CDN to the width at which it is shown. A screen is 750 units
 * wide; -1 returns the original size.
 */
export function getSrc(src: unknown, width = 750, resize = true): string {
  const path = typeof src === 'string' ? secure(src) : '';
  const address = /^https?:/.test(path)
    ? path
    : `${AppConfig.hosts.cdn}${path.startsWith('/') ? '' : '/'}${path}`;
  if (!scale || !resize || width <= 0) return address;
  return `${address}?imageView2/2/w/${Math.ceil(width * scale)}`;
}

/** Address of a picture that the app shares with the chain's mini-programs. The CDN lacks these. */
export const sharedPicture = (name: string, host = settings.imageHost) =>
  `${host}/weapp/images/member/${name}.png`;

export async function previewImage({
  urls,
  currentUrl = '',
  onHold,
}: {
  urls: string[];
  currentUrl?: string;
  /** Called when the customer long-presses a picture. */
  onHold?: (url: string) => void;
}) {
  const { showPictures } = await import('#/framework/pictureViewer');
  await showPictures(urls.map(secure), secure(currentUrl), onHold);
}
