import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { ShopNotice } from '#/api/records/shop';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { hasLargeText } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { SwiperAdapter } from '#/kit/SwiperAdapter';
import { type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { shopDistance } from '#/rules/shop/distance';
import { useLang, useStores } from '#/store/context';
import { shopLineHeight, tickerHeight } from './menuTop';

interface Props {
  /** The menu belongs to a group order. */
  isParty?: boolean;
  /** Notices that currently apply. */
  notices: ShopNotice[];
}

/** The shop's distance, or the delivering shop, and beside it the shop's notices. */
export const ShopLine = observer(({ isParty = false, notices }: Props) => {
  const { shop, takeoutAddress, isShowShopDetailInfo: isOpen } = useStores().shoppingBagStore;
  const texts = useLang('index');
  const isLarge = hasLargeText();
  /** The details also begin with the notices. */
  const hasTicker = notices.length > 0 && !isOpen && !isLarge;
  const place = isLarge ? styles.all : styles.place;
  return (
    <View style={[styles.line, { height: shopLineHeight() }]}>
      {takeoutAddress && !isParty ? (
        <Tappable
          hitSlop={{ top: 12, bottom: 12, left: 12 }}
          style={[place, styles.deliverer]}
          onPress={() => Navigator.to(routes.chooseTakeawayStore)}
        >
          <Icon src="/img/order/order_icon_change@3x.png" style={styles.change} />
          <Text numberOfLines={1} style={styles.note}>
            {together(shop.name, texts.index_send_deliver)}
          </Text>
        </Tappable>
      ) : (
        <Text numberOfLines={1} style={[styles.note, place]}>
          {shopDistance(shop.distance)}
        </Text>
      )}
      {hasTicker && <View style={styles.divider} />}
      <View style={isLarge ? undefined : styles.notices}>
        {hasTicker && (
          <SwiperAdapter
            vertical
            circular
            autoplay
            interval={2000}
            height={tickerHeight()}
            style={styles.pages}
          >
            {notices.map(({ id, image, content }) => (
              <View key={id} style={[styles.notice, { height: tickerHeight() }]}>
                {image?.url ? <PlainImage uri={image.url} style={styles.picture} /> : null}
                <Text numberOfLines={1} style={styles.note}>
                  {content}
                </Text>
              </View>
            ))}
          </SwiperAdapter>
        )}
      </View>
      <Unfold text={notices.length ? texts.index_more : texts.index_more_shop_info} />
    </View>
  );
});

/** Shows and hides the shop's details. */
const Unfold = observer(({ text }: { text?: string }) => {
  const { shoppingBagStore: store } = useStores();
  const { index_fold } = useLang('index');
  const isOpen = store.isShowShopDetailInfo;
  return (
    <Tappable
      aria-expanded={isOpen}
      hitSlop={{ top: 12, bottom: 15, left: 12, right: 16 }}
      style={styles.unfold}
      onPress={() => store.setIsShowShopDetailInfo()}
    >
      <Text style={styles.note}>{isOpen ? index_fold : text}</Text>
      <Icon src="/img/common/gray_arrow_down.png" style={[styles.down, isOpen && styles.turned]} />
    </Tappable>
  );
});

const styles = StyleSheet.create({
  line: {
    paddingHorizontal: 16,
    paddingBottom: 6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    backgroundColor: '#fff',
  },
  place: { maxWidth: '55%' },
  all: { flex: 1 },
  deliverer: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  change: { width: 13, height: 13 },
  note: { ...type.note, flexShrink: 1, color: colors.text },
  divider: { width: 1, height: 10, backgroundColor: colors.off },
  // Lets drags that start here scroll the menu.
  notices: { flex: 1, pointerEvents: 'none' },
  pages: { width: '100%' },
  notice: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  picture: { width: 14, height: 14 },
  unfold: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  down: { width: 12, height: 12 },
  turned: { transform: [{ rotate: '180deg' }] },
});
