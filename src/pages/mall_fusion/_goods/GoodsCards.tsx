import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { MallGoodsEntry } from '#/api/records/mall';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles, u } from '#/framework/units';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { windowWidth } from '#/platform/windowWidth';
import { moneyOfFen } from '#/utils/money';
import { ActivityTag, AddMark, Buyers, SoldOutStrip } from './GoodsMarks';

interface CardProps {
  productInfo: MallGoodsEntry;
  /** Hears of the tap that opens the goods. */
  onOpen?: () => void;
}

interface LinkProps extends CardProps {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Whatever shows goods leads to them. It has no label: who hears the page hears the price and the offer, too. */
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

/** Nobody said how many there are: there are some. */
const isSoldOut = ({ itemStock = 1 }: MallGoodsEntry) => !(Number(itemStock) > 0);

const Picture = ({ productInfo }: GoodsProps) => (
  <>
    <PlainImage uri={productInfo.thumbnail} style={styles.fill} />
    {isSoldOut(productInfo) ? <SoldOutStrip /> : null}
  </>
);

/** What speaks for the goods, and what they cost. */
const Offer = ({ productInfo }: GoodsProps) => (
  <>
    <View style={[styles.row, styles.arguments]}>
      <ActivityTag activities={productInfo.activities} />
      <Buyers count={productInfo.itemSalesVolume} />
    </View>
    <View style={[styles.row, styles.apart]}>
      <Text style={styles.price}>{moneyOfFen(productInfo.salePrice, 'cents')}</Text>
      <AddMark isOff={isSoldOut(productInfo)} />
    </View>
  </>
);

/** Of two cards in a row, in points of the phone. */
export const sideBySide = { paddingHorizontal: 16, gap: 11 };

const { paddingHorizontal: edge, gap } = sideBySide;
const tileWidth = () => (windowWidth() - 2 * edge - gap) / 2;
const gridWords = 92;
const listRow = 120;

export const gridCardHeight = () => tileWidth() + u(gridWords);
export const listCardHeight = () => u(listRow);

/** One of two in a row. */
export function MallFusionGridCard({ productInfo, onOpen }: CardProps) {
  const width = tileWidth();
  return (
    <GoodsLink productInfo={productInfo} style={[styles.tile, { width }]} onOpen={onOpen}>
      <View style={{ width, height: width }}>
        <Picture productInfo={productInfo} />
      </View>
      <View style={styles.words}>
        <Text numberOfLines={1} style={styles.name}>
          {productInfo.name}
        </Text>
        <Offer productInfo={productInfo} />
      </View>
    </GoodsLink>
  );
}

/** A row of its own. */
export const MallFusionListCard = ({ productInfo, onOpen }: CardProps) => (
  <GoodsLink productInfo={productInfo} style={styles.line} onOpen={onOpen}>
    <View style={styles.picture}>
      <Picture productInfo={productInfo} />
    </View>
    <View style={styles.beside}>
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
    height: gridWords,
    paddingHorizontal: 10,
    paddingVertical: 8,
    justifyContent: 'space-between',
  },
  name: { ...type.label, flexShrink: 1 },
  row: { minHeight: 18, flexDirection: 'row', alignItems: 'center', gap: 6 },
  /** What has no room beside the first one is left out: half a number would be another one. */
  arguments: { height: 18, flexWrap: 'wrap', overflow: 'hidden' },
  apart: { justifyContent: 'space-between' },
  price: { ...type.item, color: colors.ink },
  line: {
    height: listRow,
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
