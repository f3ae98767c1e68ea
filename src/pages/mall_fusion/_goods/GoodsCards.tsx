import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { MallGoodsEntry } from '#/api/records/mall';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { PlainImage } from '#/platform/PlainImage';
import { getSystemInfoSync } from '#/platform/systemInfo';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { moneyOfFen } from '#/utils/money';
import { getMallActivityLabelText } from './MallActivityLabel';

/** Fewer buyers are no argument. */
const many = 100;

export const openGoods = ({ itemNo }: Pick<MallGoodsEntry, 'itemNo'>) =>
  Navigator.to(url(routes.mallFusionProductDetail, { itemNo }));

/** Nobody said how many there are: there are some. */
export const isSoldOut = ({ itemStock = 1 }: MallGoodsEntry) => !(Number(itemStock) > 0);

interface CardProps {
  productInfo: MallGoodsEntry;
  style?: StyleProp<ViewStyle>;
  /** Hears of the tap that opens the goods. */
  onOpen?: () => void;
}

/** Whatever shows goods leads to them. It has no label: who hears the page hears the price and the offer, too. */
export function GoodsLink(props: CardProps & { children: ReactNode }) {
  const { productInfo, style, onOpen, children } = props;
  const open = () => {
    openGoods(productInfo);
    onOpen?.();
  };
  return (
    <Tappable role="link" style={style} onPress={open}>
      {children}
    </Tappable>
  );
}

export const ActivityTag = observer(({ activities }: Pick<MallGoodsEntry, 'activities'>) =>
  activities?.activityNo ? (
    <Text numberOfLines={1} style={styles.tag}>
      {getMallActivityLabelText(activities.martDiscountActivityRules)}
    </Text>
  ) : null,
);

/** Over the foot of a picture. */
export const SoldOutStrip = observer(({ style }: { style?: StyleProp<ViewStyle> }) => {
  const { mall_fusion_sold_out } = useLang('mall_fusion');
  return (
    <View style={[styles.strip, style]}>
      <Text style={styles.stripText}>{mall_fusion_sold_out}</Text>
    </View>
  );
});

/** The offer, and how many have been sold. */
const Arguments = observer(({ productInfo }: Pick<CardProps, 'productInfo'>) => {
  const { mall_fusion_purchase_count } = useLang('mall_fusion');
  const count = Number(productInfo.itemSalesVolume ?? 0);
  return (
    <View style={[styles.row, styles.arguments]}>
      <ActivityTag activities={productInfo.activities} />
      {count >= many ? (
        <Text numberOfLines={1} style={styles.count}>
          {LangStore.template(mall_fusion_purchase_count, { count })}
        </Text>
      ) : null}
    </View>
  );
});

const Price = ({ productInfo }: Pick<CardProps, 'productInfo'>) => (
  <View style={[styles.row, styles.apart]}>
    <Text style={styles.price}>{moneyOfFen(productInfo.salePrice)}</Text>
    <Icon
      src={`/img/common/round_add_${isSoldOut(productInfo) ? 'disabled' : 'normal'}.png`}
      style={styles.add}
    />
  </View>
);

/** So wide that two stand side by side. */
export const tile = (getSystemInfoSync().windowWidth - 43) / 2;

/** One of two in a row. */
export const MallFusionGridCard = observer((props: CardProps) => {
  const { productInfo, style } = props;
  return (
    <GoodsLink {...props} style={[styles.tile, { width: tile }, style]}>
      <View style={{ width: tile, height: tile }}>
        <PlainImage uri={productInfo.thumbnail} style={styles.fill} />
        {isSoldOut(productInfo) ? <SoldOutStrip /> : null}
      </View>
      <View style={styles.words}>
        <Text numberOfLines={1} style={styles.name}>
          {productInfo.name}
        </Text>
        <Arguments productInfo={productInfo} />
        <Price productInfo={productInfo} />
      </View>
    </GoodsLink>
  );
});

/** A row of its own. */
export const MallFusionListCard = observer((props: CardProps) => {
  const { productInfo, style } = props;
  return (
    <GoodsLink {...props} style={[styles.line, style]}>
      <View style={styles.picture}>
        <PlainImage uri={productInfo.thumbnail} style={styles.fill} />
        {isSoldOut(productInfo) ? <SoldOutStrip /> : null}
      </View>
      <View style={styles.beside}>
        <Text numberOfLines={2} style={styles.name}>
          {productInfo.name}
        </Text>
        <Arguments productInfo={productInfo} />
        <Price productInfo={productInfo} />
      </View>
    </GoodsLink>
  );
});

const styles = createStyles({
  tile: { borderRadius: 8, overflow: 'hidden', backgroundColor: '#fff' },
  fill: { width: '100%', height: '100%', backgroundColor: colors.disabled },
  words: { height: 92, paddingHorizontal: 10, paddingVertical: 8, justifyContent: 'space-between' },
  name: { ...type.label, flexShrink: 1 },
  row: { minHeight: 18, flexDirection: 'row', alignItems: 'center', gap: 6 },
  /** What has no room beside the first one is left out: half a number would be another one. */
  arguments: { height: 18, flexWrap: 'wrap', overflow: 'hidden' },
  apart: { justifyContent: 'space-between' },
  tag: {
    ...type.mark,
    flexShrink: 1,
    paddingHorizontal: 4,
    borderWidth: 0.5,
    borderColor: colors.gold,
    borderRadius: 3,
    color: colors.link,
  },
  count: { ...type.mark, flexShrink: 1 },
  price: { ...type.item, color: colors.ink },
  add: { width: 22, height: 22 },
  strip: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  stripText: { ...type.mark, color: '#fff' },
  line: {
    height: 120,
    marginHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
  picture: { width: 88, height: 88, borderRadius: 8, overflow: 'hidden' },
  beside: { flex: 1, height: 88, justifyContent: 'space-between' },
});
