import type { SheetProduct } from './productDetail';

/**
 * Puts the pictures of a product and those of its SKUs together. A SKU's `imgIndex` is the slide of its first
 * picture; a video stands before them all, and -1 is the very first slide.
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

/** The slide of a gallery that shows the pictures only. */
export const slideOf = (imgIndex: number | null, videos: readonly unknown[]) =>
  imgIndex === null ? null : Math.max(0, imgIndex - (videos.length ? 1 : 0));
