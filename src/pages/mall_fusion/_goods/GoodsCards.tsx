import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { moneyOfFen } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import type { MallGoodsEntry } from '#/api/records/mall';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles, textScale, u } from '#/framework/units';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { windowWidth } from '#/platform/windowWidth';
import { ActivityTag, AddMark, Buyers, SoldOutStrip } from './GoodsMarks';

interface CardProps {
  productInfo: MallGoodsEntry;
  /** Called when the customer opens the goods. */
  onOpen?: () => void;
}

interface LinkProps extends CardProps {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * Link to the page of the goods. It has no label, so that screen readers include the price and the
 * offer.
 */
export function GoodsLink({ productInfo, onOpen, style, children }: LinkProps) {
  const open = () => {
    Navigator.to(url(routes.mallFusionProductDetail, { itemNo: productInfo.itemNo }));
    onOpen?.();
  };
  return (
    <Tappable role="link" style={style} onPress={open}>
      {children}
    </Tappable>
  );
}

type GoodsProps = Pick<CardProps, 'productInfo'>;

/** Goods with an unknown stock count as available. */
const isSoldOut = ({ itemStock = 1 }: MallGoodsEntry) => itemStock <= 0;

const Picture = ({ productInfo }: GoodsProps) => (
  <>
    <PlainImage uri={productInfo.thumbnail} style={styles.fill} />
    {isSoldOut(productInfo) ? <SoldOutStrip /> : null}
  </>
);

/** Activity, number of buyers and price. */
const Offer = ({ productInfo }: GoodsProps) => (
  <>
    <View style={[styles.row, styles.arguments, { height: linesHeight(18) }]}>
      <ActivityTag activities={productInfo.activities} />
      <Buyers count={productInfo.itemSalesVolume} />
    </View>
    <View style={[styles.row, styles.apart]}>
      <Text style={styles.price}>{moneyOfFen(productInfo.salePrice, 'cents')}</Text>
      <AddMark isOff={isSoldOut(productInfo)} />
    </View>
  </>
);

/** Spacing of two cards in a row, in points of the phone instead of design units. */
export const sideBySide = { paddingHorizontal: 16, gap: 11 };

const { paddingHorizontal: edge, gap } = sideBySide;
const tileWidth = () => (windowWidth() - 2 * edge - gap) / 2;
/** The heights are fixed for the list's layout, so they follow the phone's text size here. */
const linesHeight = (length: number) => u(length) * textScale();
const gridWords = () => u(16) + linesHeight(76);
const listWords = () => linesHeight(88);

export const gridCardHeight = () => tileWidth() + gridWords();
export const listCardHeight = () => u(32) + listWords();

/** Card for two columns. */
export function MallFusionGridCard({ productInfo, onOpen }: CardProps) {
  const width = tileWidth();
  return (
    <GoodsLink productInfo={productInfo} style={[styles.tile, { width }]} onOpen={onOpen}>
      <View style={{ width, height: width }}>
        <Picture productInfo={productInfo} />
      </View>
      <View style={[styles.words, { height: gridWords() }]}>
        <Text numberOfLines={1} style={styles.name}>
          {productInfo.name}
        </Text>
        <Offer productInfo={productInfo} />
      </View>
    </GoodsLink>
  );
}

/** Card for a single column. */
export const MallFusionListCard = ({ productInfo, onOpen }: CardProps) => (
  <GoodsLink
    productInfo={productInfo}
    style={[styles.line, { height: listCardHeight() }]}
    onOpen={onOpen}
  >
    <View style={styles.picture}>
      <Picture productInfo={productInfo} />
    </View>
    <View style={[styles.beside, { height: listWords() }]}>
      <Text numberOfLines={2} style={styles.name}>
        {productInfo.name}
      </Text>
      <Offer productInfo={productInfo} />
    </View>
  </GoodsLink>
);

const styles = createStyles({
  tile: { borderRadius: 8, overflow: 'hidden', backgroundColor: '#fff' },
  fill: { width: '100%', height: '100%', backgroundColor: colors.disabled },
  words: {
    paddingHorizontal: 10,
    paddingVertical: 8,
    justifyContent: 'space-between',
  },
  name: { ...type.label, flexShrink: 1 },
  row: { minHeight: 18, flexDirection: 'row', alignItems: 'center', gap: 6 },
  /** Hides a label that doesn't fit, instead of cutting it off. */
  arguments: { flexWrap: 'wrap', overflow: 'hidden' },
  apart: { justifyContent: 'space-between' },
  price: { ...type.item, color: colors.ink },
  line: {
    marginHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
  picture: { width: 88, height: 88, borderRadius: 8, overflow: 'hidden' },
  beside: { flex: 1, justifyContent: 'space-between' },
});
