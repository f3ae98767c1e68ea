import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { moneyOfFen } from '#/adapter/money';
import { SeckillCountdown } from '#/components/seckill/SeckillCountdown';
import { colors } from '#/config/colors';
import { createStyles, u } from '#/framework/units';
import { CardSwiper } from '#/kit/CardSwiper';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Buyers } from '#/pages/mall_fusion/_goods/GoodsMarks';
import { PlainImage } from '#/platform/PlainImage';
import { goodsTexts } from '#/texts/goods';
import type { OfferedGoods } from './offeredGoods';

interface Props {
  goods: OfferedGoods;
}

export const GoodsPictures = ({ goods }: Props) => (
  <View style={styles.pictures}>
    <CardSwiper
      circular
      dot={goods.materialUrls.length > 1}
      itemScale={1}
      itemHeight={u(375)}
      width={u(375)}
    >
      {goods.materialUrls.map((uri) => (
        <PlainImage key={uri} uri={uri} style={styles.picture} />
      ))}
    </CardSwiper>
  </View>
);

/** Current price, with the original price struck through. */
const Price = ({ goods, isOnDark }: Props & { isOnDark?: boolean }) => {
  const { salePrice, labelPrice = salePrice } = goods.wxItem;
  return (
    <View style={styles.prices}>
      <Text style={[styles.price, isOnDark && styles.salePrice]}>
        {moneyOfFen(salePrice, 'cents')}
      </Text>
      {labelPrice !== salePrice && (
        <Text style={[styles.struck, isOnDark && styles.onDark]}>
          {moneyOfFen(labelPrice, 'cents')}
        </Text>
      )}
    </View>
  );
};

const SaleBand = observer(({ goods }: Props) => {
  const { activityWaitTime = 0, activityRemainderTime = 0, activityPurchaseLimit = 0 } = goods;
  const isAhead = activityWaitTime > 0;
  return (
    <View style={styles.band}>
      <View style={styles.bandPrices}>
        <Price goods={goods} isOnDark />
        {activityPurchaseLimit > 0 && (
          <Text style={styles.limit}>
            {LangStore.template(goodsTexts.saleLimit, { count: activityPurchaseLimit })}
          </Text>
        )}
      </View>
      <View style={styles.countdown}>
        <Text style={[styles.caption, styles.onDark]}>
          {isAhead ? goodsTexts.saleStarts : goodsTexts.saleEnds}
        </Text>
        <SeckillCountdown
          countdownTime={isAhead ? activityWaitTime : activityRemainderTime}
          requestStartTime={goods.requestTime}
        />
      </View>
    </View>
  );
});

export const GoodsHead = observer(({ goods }: Props) => {
  const { isSeckill, activityDescription } = goods;
  const { name, subName, itemSalesVolume } = goods.wxItem;
  const more = isSeckill ? activityDescription : subName;
  return (
    <>
      {isSeckill && <SaleBand goods={goods} />}
      <View style={styles.head}>
        {!isSeckill && (
          <View style={styles.priceLine}>
            <Price goods={goods} />
            <Buyers count={itemSalesVolume} />
          </View>
        )}
        <Text role="heading" style={styles.name}>
          {name}
        </Text>
        {!!more && <Text style={styles.more}>{more}</Text>}
      </View>
    </>
  );
});

const styles = createStyles({
  pictures: { width: 375, height: 375, backgroundColor: colors.disabled },
  picture: { width: 375, height: 375 },
  head: { paddingHorizontal: 16, paddingVertical: 14, gap: 4, backgroundColor: '#fff' },
  priceLine: {
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    gap: 12,
  },
  prices: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  price: type.title,
  salePrice: { color: colors.gold },
  struck: { ...type.text, color: colors.quiet, textDecorationLine: 'line-through' },
  onDark: { color: '#E4DFD9' },
  name: type.heading,
  more: type.text,
  caption: type.note,
  band: {
    minHeight: 62,
    paddingHorizontal: 16,
    paddingVertical: 10,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    backgroundColor: colors.ink,
  },
  bandPrices: { alignItems: 'flex-start', gap: 2 },
  countdown: { alignItems: 'flex-end', gap: 4 },
  limit: {
    ...type.mark,
    paddingHorizontal: 5,
    borderWidth: 0.5,
    borderColor: colors.gold,
    borderRadius: 3,
    color: colors.gold,
  },
});
