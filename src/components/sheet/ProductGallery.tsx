import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { previewImage } from '#/adapter/imageUtil';
import { colors } from '#/config/colors';
import { createStyles, u } from '#/framework/units';
import { SwiperAdapter, type SwiperHandle } from '#/kit/SwiperAdapter';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { placeholderPicture, slideOf } from '#/rules/menu/gallery';
import type { ProductDetailData } from '#/rules/menu/productDetail';

export const galleryHeight = 190;
export const cardWidth = 335;

interface Props {
  detail: ProductDetailData;
  /** Where the chosen SKU's pictures begin; null keeps the picture in view. */
  imgIndex: number | null;
  onTurn?: () => void;
}

/** The pictures of a product. A tap enlarges them. */
export function ProductGallery({ detail, imgIndex, onTurn }: Props) {
  const { imagesList, images, imageURL, videos } = detail;
  const slides = imagesList.length ? imagesList : images;
  const swiper = useRef<SwiperHandle>(null);
  const slide = slideOf(imgIndex, videos);
  useEffect(() => {
    if (slide !== null) swiper.current?.scrollTo(slide);
  }, [slide]);

  if (!slides.length) return <Slide uri={imageURL || placeholderPicture} />;
  const urls = slides.map(({ url }) => url).filter(Boolean);
  return (
    <SwiperAdapter
      ref={swiper}
      width={u(cardWidth)}
      height={u(galleryHeight)}
      autoplay
      circular
      indicatorDots
      indicatorActiveColor={colors.gold}
      current={slide ?? 0}
      onChange={onTurn}
    >
      {slides.map(({ id, url }, index) => (
        <Tappable
          key={`${id}-${url}`}
          aria-label={`${detail.name} ${index + 1} / ${slides.length}`}
          onPress={() => urls.length && void previewImage({ urls, currentUrl: url })}
        >
          <Slide uri={url || placeholderPicture} />
        </Tappable>
      ))}
    </SwiperAdapter>
  );
}

/** The whole picture. Its mirrored edges fill the space on both sides. */
const Slide = ({ uri }: { uri: string }) => (
  <View style={styles.picture}>
    <View style={[styles.side, { left: 0 }]}>
      <PlainImage style={[styles.edge, { right: 0 }]} uri={uri} resizeMode="stretch" />
    </View>
    <View style={[styles.side, { right: 0 }]}>
      <PlainImage style={[styles.edge, { left: 0 }]} uri={uri} resizeMode="stretch" />
    </View>
    <PlainImage style={styles.picture} uri={uri} resizeMode="contain" />
  </View>
);

const styles = createStyles({
  picture: { width: cardWidth, height: galleryHeight },
  side: {
    position: 'absolute',
    width: (cardWidth - galleryHeight) / 2 + 1,
    height: galleryHeight,
    overflow: 'hidden',
  },
  edge: { position: 'absolute', width: 1500, height: galleryHeight, transform: [{ scaleX: -1 }] },
});
