import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import type { SeckillProductDto } from '#/api/records/seckill';
import { CardFace } from '#/components/giftCard/CardFace';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { seckillTexts } from '#/texts/seckill';
import { CardPrice, SaleTag } from './CardPrice';

interface Props {
  product: SeckillProductDto;
  isOn: boolean;
  onPress: () => void;
}

/** Only looks like a button, because the whole product is tappable. */
const GetMark = observer(({ isGone }: { isGone: boolean }) => {
  return (
    <View style={[styles.get, isGone && styles.gone]}>
      <Text style={[styles.getText, isGone && styles.goneText]}>
        {isGone ? seckillTexts.gone : seckillTexts.get}
      </Text>
    </View>
  );
});

export const SaleCard = observer(({ product, isOn, onPress }: Props) => {
  const { name, productUrl, label, saleOut, limitCount } = product;
  return (
    <Tappable aria-disabled={isOn && saleOut} style={styles.card} onPress={onPress}>
      <CardFace src={productUrl} ribbon={label} />
      <View style={styles.foot}>
        <View style={styles.facts}>
          <View style={styles.nameLine}>
            <Text style={styles.cardName}>{name}</Text>
            {limitCount > 0 && (
              <Text style={styles.limit}>
                {LangStore.template(seckillTexts.limitCard, { count: limitCount })}
              </Text>
            )}
          </View>
          <CardPrice card={product} />
        </View>
        {isOn && <GetMark isGone={saleOut} />}
      </View>
    </Tappable>
  );
});

export const SaleGoods = observer(({ product, isOn, onPress }: Props) => {
  const { name, productUrl, label, saleOut, limitCount } = product;
  const { saleFee, originalFee } = product;
  return (
    <Tappable role="link" style={styles.row} onPress={onPress}>
      <PlainImage uri={productUrl} style={styles.picture} />
      <View style={styles.facts}>
        <Text numberOfLines={2} style={styles.goodsName}>
          {name}
        </Text>
        <View style={styles.tags}>
          {!!label && (
            <View style={styles.label}>
              <Icon src="/img/seckill/seckill-tag-icon.png" style={styles.bolt} />
              <Text style={styles.labelText}>{label}</Text>
            </View>
          )}
          {limitCount > 0 && (
            <SaleTag text={LangStore.template(seckillTexts.limitItem, { count: limitCount })} />
          )}
        </View>
        <View style={styles.priceLine}>
          <View style={styles.prices}>
            <Text style={styles.price}>{money(saleFee, 'CNY', 'cents')}</Text>
            {Number(originalFee) > 0 && Number(originalFee) !== Number(saleFee) && (
              <Text style={styles.struck}>{money(originalFee, 'CNY', 'cents')}</Text>
            )}
          </View>
          {isOn && <GetMark isGone={saleOut} />}
        </View>
      </View>
    </Tappable>
  );
});

const styles = createStyles({
  card: { padding: 12, gap: 12, borderRadius: 16, backgroundColor: '#fff' },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  facts: { flex: 1, gap: 4 },
  nameLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  cardName: type.item,
  limit: type.note,
  get: {
    minWidth: 76,
    marginLeft: 'auto',
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: 18,
    alignItems: 'center',
    backgroundColor: colors.ink,
  },
  getText: { ...type.label, fontWeight: '600', color: '#fff' },
  gone: { backgroundColor: colors.disabled },
  goneText: { color: colors.quiet },
  row: { flexDirection: 'row', gap: 12, paddingVertical: 14 },
  picture: { width: 100, height: 100, borderRadius: 8, backgroundColor: colors.ground },
  goodsName: type.label,
  tags: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  label: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 5,
    borderRadius: 3,
    backgroundColor: colors.red,
  },
  bolt: { width: 10, height: 10 },
  labelText: { ...type.mark, color: '#fff' },
  // With large texts, the button moves below the prices.
  priceLine: {
    marginTop: 'auto',
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 8,
  },
  prices: {
    flexGrow: 1,
    maxWidth: '100%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    gap: 6,
  },
  price: { ...type.heading, fontWeight: '700', color: colors.red },
  struck: { ...type.note, textDecorationLine: 'line-through' },
});
