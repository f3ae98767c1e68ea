import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { moneyOfFen } from '#/adapter/money';
import { track } from '#/api/analytics';
import type { MallGoodsEntry } from '#/api/records/mall';
import type { ConfigOf } from '#/api/records/mallPage';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { createStyles, u } from '#/framework/units';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { useLang } from '#/store/context';
import { GoodsLink } from '../_goods/GoodsCards';
import { ActivityTag, AddMark, SoldOutStrip } from '../_goods/GoodsMarks';
import { framed, widthInside } from './frame';

interface Props {
  dataSource: ConfigOf<'productModule'>;
}

interface GoodsProps {
  goods: MallGoodsEntry;
}

/** In these modules, goods with an unknown stock count as sold out. */
const isSoldOut = ({ itemStock = 0 }: MallGoodsEntry) => itemStock <= 0;

const Name = ({ goods }: GoodsProps) => (
  <Text numberOfLines={1} style={styles.name}>
    {goods.name}
  </Text>
);

const Price = ({ goods }: GoodsProps) => (
  <Text style={styles.price}>{moneyOfFen(goods.salePrice, 'cents')}</Text>
);

/** Only looks like a button, because the whole card is tappable. */
const Buy = observer(({ goods }: GoodsProps) => {
  const { mall_fusion_purchase_now, mall_fusion_sold_out } = useLang('mall_fusion');
  const isOut = isSoldOut(goods);
  return (
    <Text numberOfLines={1} style={[styles.buy, isOut && styles.out]}>
      {isOut ? mall_fusion_sold_out : mall_fusion_purchase_now}
    </Text>
  );
});

/** Picture above the goods of a module. */
const TopPicture = ({ uri }: { uri?: string }) =>
  uri ? <PlainImage uri={uri} style={styles.topPicture} /> : null;

const WideCards = ({ dataSource }: Props) => {
  const { data = [], backgroundColor, radius, publicPicUrl } = dataSource;
  return (
    <View style={[framed(dataSource), styles.cards]}>
      {data.map((goods, index) => (
        <GoodsLink
          key={goods.itemNo}
          productInfo={goods}
          style={[styles.card, { borderRadius: radius }]}
        >
          <PlainImage
            uri={(index === 0 && publicPicUrl) || goods.thumbnail}
            style={[styles.widePicture, { backgroundColor }]}
          />
          <View style={styles.cardFoot}>
            <View style={styles.grows}>
              <Name goods={goods} />
              <ActivityTag activities={goods.activities} />
            </View>
            <Price goods={goods} />
            <Buy goods={goods} />
          </View>
        </GoodsLink>
      ))}
    </View>
  );
};

/** Two or three columns. */
const Tiles = ({ dataSource, columns }: Props & { columns: number }) => {
  const { display, data = [], backgroundColor, publicPicUrl } = dataSource;
  const gap = u(8);
  const size = Math.floor((widthInside(dataSource) - gap * (columns + 1)) / columns);
  const report = (itemNo: string, index: number) =>
    track(IEventName.CLICK_MALL_FUSION_PRODUCT, 'Zolvea百货商品点击', {
      component: display,
      goodsId_var: itemNo,
      position_type_num: String(index),
    });
  return (
    <View style={[framed(dataSource), { backgroundColor }]}>
      <TopPicture uri={publicPicUrl} />
      <View style={styles.tiles}>
        {data.map((goods, index) => (
          <GoodsLink
            key={goods.itemNo}
            productInfo={goods}
            style={{ width: size }}
            onOpen={() => report(goods.itemNo, index)}
          >
            <View style={[styles.tilePicture, { width: size, height: size }]}>
              <PlainImage uri={goods.thumbnail} style={styles.fill} />
              {isSoldOut(goods) ? <SoldOutStrip style={styles.lowStrip} /> : null}
            </View>
            <View style={styles.tileWords}>
              <Name goods={goods} />
              <ActivityTag activities={goods.activities} />
              <View style={[styles.priceRow, styles.atFoot]}>
                <Price goods={goods} />
                {columns === 2 ? <AddMark isOff={isSoldOut(goods)} /> : null}
              </View>
            </View>
          </GoodsLink>
        ))}
      </View>
    </View>
  );
};

const Rows = ({ dataSource }: Props) => {
  const { data = [], backgroundColor, publicPicUrl } = dataSource;
  return (
    <View style={[framed(dataSource), { backgroundColor }]}>
      <TopPicture uri={publicPicUrl} />
      <View style={styles.rows}>
        {data.map((goods) => (
          <GoodsLink key={goods.itemNo} productInfo={goods} style={styles.row}>
            <PlainImage uri={goods.thumbnail} style={styles.rowPicture} />
            <View style={styles.rowWords}>
              <Name goods={goods} />
              {goods.subName ? (
                <Text numberOfLines={1} style={styles.subName}>
                  {goods.subName}
                </Text>
              ) : null}
              <ActivityTag activities={goods.activities} />
              <View style={[styles.priceRow, styles.atFoot]}>
                <Price goods={goods} />
                <Buy goods={goods} />
              </View>
            </View>
          </GoodsLink>
        ))}
      </View>
    </View>
  );
};

/** Goods selected by the marketing team, in one of several layouts. */
export function MallFusionProductModule({ dataSource }: Props) {
  if (!dataSource.data?.length) return null;
  switch (dataSource.display) {
    case 'oneRowOne':
      return <WideCards dataSource={dataSource} />;
    case 'oneRowTwo':
      return <Tiles dataSource={dataSource} columns={2} />;
    case 'oneRowThree':
      return <Tiles dataSource={dataSource} columns={3} />;
    case 'vertical':
      return <Rows dataSource={dataSource} />;
    default:
      return null;
  }
}

const styles = createStyles({
  fill: { width: '100%', height: '100%', backgroundColor: colors.disabled },
  grows: { flex: 1, alignItems: 'flex-start', gap: 2 },
  name: type.label,
  price: type.item,
  buy: {
    ...type.note,
    minWidth: 72,
    paddingVertical: 4.5,
    paddingHorizontal: 10,
    borderRadius: 13,
    overflow: 'hidden',
    textAlign: 'center',
    color: '#fff',
    backgroundColor: colors.ink,
  },
  out: { color: colors.quiet, backgroundColor: colors.disabled },
  topPicture: { width: '100%', height: 152, backgroundColor: colors.awaited },
  cards: { gap: 10 },
  card: { overflow: 'hidden', backgroundColor: '#fff' },
  widePicture: { width: '100%', height: 151 },
  cardFoot: {
    minHeight: 58,
    paddingHorizontal: 12,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
  },
  tiles: { padding: 8, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tilePicture: { borderRadius: 6, overflow: 'hidden' },
  lowStrip: { paddingVertical: 0 },
  tileWords: { flexGrow: 1, paddingTop: 6, alignItems: 'flex-start', gap: 2 },
  priceRow: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  rows: { padding: 8, gap: 8 },
  row: { flexDirection: 'row', gap: 12 },
  rowPicture: { width: 138, height: 138, borderRadius: 6, backgroundColor: colors.disabled },
  rowWords: { flex: 1, alignItems: 'flex-start', gap: 4, paddingVertical: 4 },
  subName: type.note,
  atFoot: { marginTop: 'auto' },
});
