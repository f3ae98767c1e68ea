import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { money } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import type { MallSaleStrategy } from '#/api/records/mall';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles, labelWidth } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { clausesText, rateText, together } from '#/lang/phrases';
import { OfferTag } from '#/pages/mall_fusion/_goods/GoodsMarks';
import { Tappable } from '#/platform/Tappable';
import { areaText, getMallFreightText } from '#/rules/checkout/mallFreight';
import { useLang } from '#/store/context';
import { goodsTexts } from '#/texts/goods';
import type { OfferedGoods } from './offeredGoods';

interface Props {
  goods: OfferedGoods;
  /** Undefined until the delivery has been checked. */
  strategy?: MallSaleStrategy;
  chooseAddress: () => void;
}

interface FactProps {
  label?: string;
  /** Framed label before the value. */
  tag?: ReactNode;
  onPress?: () => void;
  children: ReactNode;
}

/** A row with a label and a value, and an arrow if it can be tapped. */
function Fact({ label, tag, onPress, children }: FactProps) {
  const content = (
    <>
      <Text style={[styles.label, labelWidth(86)]}>{label}</Text>
      {tag}
      <View style={styles.value}>{children}</View>
      {onPress && <Icon src="/img/common/black_arrow_right.png" style={styles.arrow} />}
    </>
  );
  return onPress ? (
    <Tappable role="link" style={styles.fact} onPress={onPress}>
      {content}
    </Tappable>
  ) : (
    <View style={styles.fact}>{content}</View>
  );
}

const OfferFact = observer(({ activities }: Pick<OfferedGoods, 'activities'>) => {
  if (!activities?.activityNo) return null;
  const rules = (activities.martDiscountActivityRules ?? []).map(({ count, discount }) =>
    LangStore.template(goodsTexts.discountRule, {
      count,
      discount: rateText(discount),
    }),
  );
  return (
    <Fact
      label={goodsTexts.discount}
      tag={
        <View style={styles.tag}>
          <OfferTag text={goodsTexts.discountTag} />
        </View>
      }
    >
      <Text style={styles.text}>{clausesText(...rules)}</Text>
    </Fact>
  );
});

/** Destination of the delivery, or the place of dispatch while the destination is unknown. */
const DeliveryFact = observer(({ goods, strategy, chooseAddress }: Props) => {
  const texts = useLang('mall_fusion');
  const { daysAfterBuyRange: day, placeOfDispatch: place } = goods.wxItem;
  const area = strategy && areaText(strategy);
  const isServed = strategy?.areaStatus !== false;
  const where = area
    ? together(texts.mall_fusion_send_to, area)
    : LangStore.template(goodsTexts.sentFrom, { place: place || goodsTexts.warehouse });
  return (
    <Fact label={texts.mall_fusion_dilivery} onPress={chooseAddress}>
      <Text style={styles.text}>{where}</Text>
      {isServed && !!day && (
        <Text style={styles.note}>
          {LangStore.template(texts.mall_fusion_estimate_deliver, { day })}
        </Text>
      )}
      {!isServed && <Text style={styles.warning}>{texts.mall_fusion_not_dilivery}</Text>}
    </Fact>
  );
});

const SaleFacts = observer(({ goods }: Pick<Props, 'goods'>) => {
  const { activityNo, activityLabel, activityDescription, deliveryFee } = goods;
  const tag = !!activityLabel && (
    <View style={styles.saleTag}>
      <Icon src="/img/seckill/seckill-tag-icon.png" style={styles.saleIcon} />
      <Text style={styles.saleLabel}>{activityLabel}</Text>
    </View>
  );
  return (
    <>
      <Fact
        label={goodsTexts.sale}
        tag={tag}
        onPress={() => Navigator.to(url(routes.seckillHome, { activityNo }))}
      >
        <Text style={styles.text}>{activityDescription}</Text>
      </Fact>
      <Fact label={goodsTexts.freight}>
        <Text style={styles.text}>
          {Number(deliveryFee) ? money(deliveryFee, 'CNY', 'cents') : goodsTexts.free}
        </Text>
      </Fact>
    </>
  );
});

export const GoodsFacts = observer((props: Props) => {
  const { goods, strategy } = props;
  const texts = useLang('mall_fusion');
  const isServed = strategy && strategy.areaStatus !== false;
  return (
    <View style={styles.facts}>
      <OfferFact activities={goods.activities} />
      <Fact label={texts.mall_fusion_brand}>
        <Text style={styles.text}>{goods.wxItem.brand || 'Zolvea'}</Text>
      </Fact>
      {goods.isSeckill ? <SaleFacts goods={goods} /> : <DeliveryFact {...props} />}
      {!goods.isSeckill && isServed && (
        <Fact label={goodsTexts.freight}>
          <Text style={styles.text}>{getMallFreightText(strategy)}</Text>
        </Fact>
      )}
    </View>
  );
});

const styles = createStyles({
  facts: { paddingHorizontal: 16, backgroundColor: '#fff' },
  fact: {
    minHeight: 44,
    paddingVertical: 11,
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
  label: { ...type.text, color: colors.quiet },
  value: { flex: 1, gap: 2 },
  text: { ...type.text, color: colors.ink },
  note: type.note,
  warning: { ...type.note, color: colors.red },
  arrow: { width: 14, height: 14, marginTop: 4 },
  tag: { marginTop: 3 },
  saleTag: {
    marginTop: 1,
    paddingHorizontal: 5,
    minHeight: 19,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    borderRadius: 3,
    backgroundColor: colors.red,
  },
  saleIcon: { width: 10, height: 10 },
  saleLabel: { ...type.mark, color: '#fff' },
});
