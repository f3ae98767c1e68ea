import { AppConfig } from '#/config/appConfig';
import type { SheetProduct } from './productDetail';

/** Shown for products without a picture. */
export const placeholderPicture = `${AppConfig.hosts.cdn}/img/common/icon_placeholder.png`;

/**
 * Combines the pictures of a product and its SKUs. `imgIndex` is the slide of a SKU's first
 * picture. A video comes before all pictures, and -1 means the very first slide.
 */
export function withGallery<P extends SheetProduct>(product: P): P {
  const imagesList = [...(product.images ?? [])];
  const videos = product.videos?.length ? 1 : 0;
  const skus = (product.skus ?? []).map((sku) => {
    if (!sku.images?.length) return sku;
    const imgIndex = imagesList.length + videos || -1;
    imagesList.push(...sku.images);
    return { ...sku, imgIndex };
  });
  return { ...product, skus, imagesList };
}

/** Slide in a gallery that shows only the pictures, without the video. */
export const slideOf = (imgIndex: number | null, videos: readonly unknown[]) =>
  imgIndex === null ? null : Math.max(0, imgIndex - (videos.length ? 1 : 0));
