import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { SeckillProductDto } from '#/api/records/seckill';
import { SeckillCountdown } from '#/components/seckill/SeckillCountdown';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { FootRoom } from '#/kit/FootRoom';
import { Icon } from '#/kit/Icon';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { seckillTexts } from '#/texts/seckill';
import { SaleCard, SaleGoods } from './Products';
import { type FlashSale, momentOf } from './sale';

interface Props {
  sale: FlashSale;
  /** Nothing is below it on the page. */
  isLowest: boolean;
  onCountdownEnd: () => void;
  refresh: () => Promise<unknown>;
  onPress: (product: SeckillProductDto) => void;
}

export const SeckillPurchaseTab = observer((props: Props) => {
  const { sale, isLowest, onCountdownEnd, refresh, onPress } = props;
  const { secKillProductDtoList: products, activityType } = sale;
  const moment = momentOf(sale);
  const isOn = moment === 'on';
  const isAllGone = isOn && products.length > 0 && products.every(({ saleOut }) => saleOut);
  const Product = activityType === 0 ? SaleCard : SaleGoods;
  return (
    <View style={styles.tab}>
      <PageScroll onRefresh={refresh}>
        <Banner sale={sale} />
        {(moment !== 'on' || !!sale.activityRemainderTime) && moment !== 'over' && (
          <Clock sale={sale} onCountdownEnd={onCountdownEnd} />
        )}
        <View style={[styles.products, activityType !== 0 && styles.goods]}>
          {products.map((product, index) => (
            <View key={product.productId} style={activityType !== 0 && index > 0 && styles.next}>
              <Product product={product} isOn={isOn} onPress={() => onPress(product)} />
            </View>
          ))}
          {products.length === 0 && (
            <View style={styles.none}>
              <Icon src="/img/seckill/seckill_start.png" style={styles.nonePicture} />
              {moment === 'ahead' && <Text style={styles.noneText}>{seckillTexts.noGoods}</Text>}
            </View>
          )}
        </View>
        {products.length > 1 && <NoMoreLine />}
      </PageScroll>
      {(moment === 'over' || isAllGone) && (
        <>
          <Text role="status" style={styles.end}>
            {isAllGone ? seckillTexts.allGone : seckillTexts.over}
          </Text>
          {isLowest && <FootRoom color={colors.ink} />}
        </>
      )}
    </View>
  );
});

const Banner = observer(({ sale: { bannerUrl, activityRule } }: Pick<Props, 'sale'>) => {
  const rules = url(routes.serviceProtocol, { path: activityRule, title: seckillTexts.rules });
  return (
    <View style={styles.banner}>
      <PlainImage uri={bannerUrl} style={styles.bannerPicture} />
      {!!activityRule && (
        <Tappable role="link" hitSlop={8} style={styles.rules} onPress={() => Navigator.to(rules)}>
          <Text style={styles.rulesText}>{seckillTexts.rules}</Text>
        </Tappable>
      )}
    </View>
  );
});

/** Countdown to the beginning or the end of the sale. */
const Clock = observer(({ sale, onCountdownEnd }: Pick<Props, 'sale' | 'onCountdownEnd'>) => {
  const { activityWaitTime, activityRemainderTime, requestTime } = sale;
  const moment = momentOf(sale);
  const isAhead = moment === 'ahead';
  return (
    <View style={styles.clock}>
      {moment === 'closed' ? (
        <Text role="status" style={styles.clockText}>
          {seckillTexts.closedEarly}
        </Text>
      ) : (
        <>
          <Text style={styles.clockText}>
            {isAhead ? seckillTexts.untilStart : seckillTexts.untilEnd}
          </Text>
          <SeckillCountdown
            isLarge
            countdownTime={isAhead ? activityWaitTime : activityRemainderTime}
            requestStartTime={requestTime}
            onAction={onCountdownEnd}
          />
        </>
      )}
    </View>
  );
});

export const SaleSkeleton = () => (
  <>
    <View style={styles.banner} />
    <View style={styles.products}>
      {['first', 'second'].map((card) => (
        <View key={card} style={styles.awaitedCard}>
          <View style={styles.awaitedFace} />
          <View style={styles.awaitedPrice} />
        </View>
      ))}
    </View>
  </>
);

const styles = createStyles({
  tab: { flex: 1 },
  banner: { height: 210, backgroundColor: colors.awaited },
  bannerPicture: { width: '100%', height: '100%' },
  rules: {
    position: 'absolute',
    top: 12,
    right: 0,
    paddingVertical: 4,
    paddingLeft: 12,
    paddingRight: 10,
    borderTopLeftRadius: 14,
    borderBottomLeftRadius: 14,
    backgroundColor: 'rgba(52, 52, 52, 0.72)',
  },
  rulesText: { ...type.note, color: '#fff' },
  clock: {
    minHeight: 64,
    marginTop: -30,
    marginHorizontal: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 16,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'space-between',
    gap: 8,
    backgroundColor: colors.ink,
    boxShadow: '0 6px 18px rgba(52, 40, 24, 0.22)',
  },
  clockText: { ...type.label, color: '#fff' },
  products: { margin: 12, gap: 12 },
  goods: { gap: 0, paddingHorizontal: 12, borderRadius: 16, backgroundColor: '#fff' },
  next: { borderTopWidth: 1, borderColor: colors.line },
  none: { padding: 24, gap: 12, borderRadius: 16, alignItems: 'center', backgroundColor: '#fff' },
  nonePicture: { width: 210, height: 150 },
  noneText: { ...type.text, textAlign: 'center' },
  end: {
    ...type.label,
    paddingVertical: 10,
    paddingHorizontal: 16,
    textAlign: 'center',
    color: '#fff',
    backgroundColor: colors.ink,
  },
  awaitedCard: { padding: 12, gap: 12, borderRadius: 16, backgroundColor: '#fff' },
  awaitedFace: { height: 205, borderRadius: 12, backgroundColor: colors.awaited },
  awaitedPrice: { width: 120, height: 24, borderRadius: 4, backgroundColor: colors.awaited },
});
