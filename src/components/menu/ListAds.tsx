import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { Analytics } from '#/api/analytics';
import type { ShopAd } from '#/api/records/ad';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles, u } from '#/framework/units';
import { SwiperAdapter } from '#/kit/SwiperAdapter';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';

/** The ads of one place. Several ads rotate. */
export interface ProductAdEntry extends ShopAd {
  img_items: ShopAd[];
}

interface Props {
  ads: ProductAdEntry[];
  /** Scrolls the menu to a product or a category. */
  onProductPositioning: (id: number, isProduct: boolean) => void;
}

export const adSize = { width: 271, height: 78 };
/** Space below each ad. */
export const adGap = 8;

const report = (type: 'show' | 'click', ad: ShopAd, position: number, idx: number) =>
  Analytics.postUserBase({ type, data: { eventId: '1.3.4.2', position, idx, bannerId: ad.id } });

/** The ads above the first category. */
export const ListAds = observer(({ ads, onProductPositioning }: Props) => {
  const shown = useRef(new Set<number>());
  const see = (ad: ShopAd | undefined, position: number, index: number) => {
    if (!ad || shown.current.has(ad.id)) return;
    shown.current.add(ad.id);
    report('show', ad, position, index);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: each list is seen once.
  useEffect(() => {
    for (const [index, { img_items }] of ads.entries()) {
      if (img_items.length > 1) see(img_items[0], index + 1, 0);
    }
  }, [ads]);

  const open = (ad: ShopAd) => {
    const { type, value = '', self_app, category_id, product_id, activity_id } = ad;
    if (type === '3' && self_app) Navigator.to(value);
    if (type === '5' && category_id) onProductPositioning(Number(category_id) || 0, false);
    if (type === '6' && self_app) Navigator.to(url(routes.landingPage, { id: activity_id }));
    if (type === '4' && product_id) onProductPositioning(Number(product_id), true);
    if (type === '2') Navigator.to(url(routes.webview, { url: value }));
  };

  const picture = (ad: ShopAd, position: number, index: number) => (
    <Tappable
      key={ad.id}
      role="link"
      aria-label={ad.content || `${position} / ${ads.length}`}
      onPress={() => {
        report('click', ad, position, index);
        open(ad);
      }}
    >
      <PlainImage style={styles.picture} uri={getSrc(ad.image_url, 558)} />
    </Tappable>
  );

  return (
    <View style={styles.ads}>
      {ads.map(({ img_items }, group) => (
        <View key={img_items[0]?.id} style={styles.place}>
          {img_items.length > 1 ? (
            <SwiperAdapter
              width={u(adSize.width)}
              height={u(adSize.height)}
              circular
              autoplay
              indicatorDots
              indicatorColor="rgba(255, 255, 255, 0.5)"
              indicatorActiveColor="#fff"
              onChange={({ detail: { current } }) => see(img_items[current], group + 1, current)}
            >
              {img_items.map((ad, index) => picture(ad, group + 1, index))}
            </SwiperAdapter>
          ) : (
            img_items.map((ad) => picture(ad, 2, 1))
          )}
        </View>
      ))}
    </View>
  );
});

const styles = createStyles({
  ads: { width: adSize.width },
  place: { height: adSize.height, marginBottom: adGap, borderRadius: 10, overflow: 'hidden' },
  picture: adSize,
});
