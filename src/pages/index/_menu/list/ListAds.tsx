import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { openOwnPage } from '#/adapter/openLink';
import { Analytics } from '#/api/analytics';
import type { ShopAd } from '#/api/records/ad';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles, u } from '#/framework/units';
import { SwiperAdapter } from '#/kit/SwiperAdapter';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';

/** A picture above the products. Only those with a place in the menu's reports can be tapped. */
export interface MenuAd extends ShopAd {
  place?: { position: number; idx: number; isReportedWhenSeen?: boolean };
}

interface Props {
  ads: MenuAd[];
  /** Scrolls the menu to a product or a category. */
  onProductPositioning: (id: number, isProduct: boolean) => void;
}

const width = 271;
const gap = 8;
const heights = { least: 78, most: 155 };

/** The height at which a picture is seen whole. Pictures of unknown size get the most room. */
function heightOf({ image_width = 0, image_height = 0 }: MenuAd) {
  const height = (width * image_height) / image_width || heights.most;
  return Math.min(Math.max(height, heights.least), heights.most);
}

const highestOf = (ads: MenuAd[]) => Math.max(...ads.map(heightOf));

/** Height of the pictures and the space below them, in units of a 375-wide screen. */
export const adsHeight = (ads: MenuAd[]) => (ads.length ? highestOf(ads) + gap : 0);

function report(type: 'show' | 'click', { id: bannerId, place }: MenuAd) {
  if (!place) return;
  const { position, idx } = place;
  const data = { eventId: '1.3.4.2', position, idx, bannerId: bannerId > 0 ? bannerId : undefined };
  Analytics.postUserBase({ type, data });
}

/** The ads above the first category. They share one place, so that the products begin high up. */
export const ListAds = observer(({ ads, onProductPositioning }: Props) => {
  const shown = useRef(new Set<number>());
  const see = (ad: MenuAd | undefined) => {
    if (!ad?.place?.isReportedWhenSeen || shown.current.has(ad.id)) return;
    shown.current.add(ad.id);
    report('show', ad);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: each list is seen once.
  useEffect(() => see(ads[0]), [ads]);

  const open = (ad: ShopAd) => {
    const { type, value = '', self_app, category_id, product_id, activity_id } = ad;
    if (type === '3' && self_app) openOwnPage(value);
    if (type === '5' && category_id) onProductPositioning(Number(category_id) || 0, false);
    if (type === '6' && self_app) Navigator.to(url(routes.landingPage, { id: activity_id }));
    if (type === '4' && product_id) onProductPositioning(Number(product_id), true);
    if (type === '2') Navigator.to(url(routes.webview, { url: value }));
  };

  if (!ads.length) return null;
  const size = { width: u(width), height: u(highestOf(ads)) };

  const picture = (ad: MenuAd, index: number) => {
    const look = { uri: getSrc(ad.image_url, 558), style: size, resizeMode: 'contain' } as const;
    if (!ad.place) return <PlainImage key={ad.id} label={ad.content} {...look} />;
    return (
      <Tappable
        key={ad.id}
        role="link"
        aria-label={ad.content || `${index + 1} / ${ads.length}`}
        onPress={() => {
          report('click', ad);
          open(ad);
        }}
      >
        <PlainImage {...look} />
      </Tappable>
    );
  };

  return (
    <View style={[styles.ads, size]}>
      <SwiperAdapter
        // Other ads start with the first one.
        key={ads.map(({ id }) => id).join()}
        {...size}
        circular
        autoplay
        indicatorDots
        indicatorColor="rgba(255, 255, 255, 0.5)"
        indicatorActiveColor="#fff"
        onChange={({ detail: { current } }) => see(ads[current])}
      >
        {ads.map(picture)}
      </SwiperAdapter>
    </View>
  );
});

const styles = createStyles({
  // Pictures of other proportions than the highest one leave some of it visible.
  ads: { borderRadius: 10, overflow: 'hidden', backgroundColor: colors.awaited },
});
