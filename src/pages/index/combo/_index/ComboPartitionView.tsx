import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import type { ComboPartition } from '#/api/records/menu';
import type { ProductDetailRecord } from '#/api/records/product';
import { OptionsText } from '#/components/OptionsText';
import { colors } from '#/config/colors';
import { createStyles, hasLargeText, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { optionsText, together } from '#/lang/phrases';
import { wholeWords } from '#/lang/wholeWords';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { hasOptions, isInStock, isLeftOut } from '#/rules/menu/comboChoice';
import { placeholderPicture } from '#/rules/menu/gallery';
import type { ProductDetailData } from '#/rules/menu/productDetail';
import { useLang, useStores } from '#/store/context';
import { minus } from '#/utils/decimalMath';
import { TaxNote } from './TaxNote';

interface Props {
  partition: ComboPartition;
  chosen?: ProductDetailData;
  onSelectProduct: (product: ProductDetailRecord) => void;
  onChangeSpecification: () => void;
}

/** Leaves an edge of the fourth card visible, to show that the row can be scrolled. */
const cardWidth = 104;
const gap = 10;

/** Names end after so many lines. Large letters show too little of them then. */
const upTo = (lines: number) => (hasLargeText() ? undefined : lines);

/** Products of which the customer chooses one for the combo meal. */
export const ComboPartitionView = observer((props: Props) => {
  const { partition, chosen, onSelectProduct, onChangeSpecification } = props;
  const { name, products } = partition;
  const texts = useLang('index');
  const index = products.findIndex(({ id }) => id === chosen?.productId);
  const product = products[index];
  const selected = together(texts.combo_meal_selected, chosen?.name);

  const row = useRef<ScrollView>(null);
  const start = useRef(index);
  useEffect(() => {
    // The product chosen earlier may be outside the visible part of the row.
    if (start.current > 1) {
      row.current?.scrollTo({ x: u((start.current - 1) * (cardWidth + gap)), animated: false });
    }
  }, []);

  return (
    <View style={styles.partition}>
      <Text role="heading" style={styles.title}>
        {name}
      </Text>
      {chosen && product ? (
        <>
          <View style={styles.selected}>
            <Text aria-label={selected} numberOfLines={upTo(2)} style={styles.selectedName}>
              {wholeWords(selected, true)}
            </Text>
            {hasOptions(product) ? (
              <Tappable hitSlop={10} style={styles.change} onPress={onChangeSpecification}>
                <Text style={styles.changeText}>{texts.combo_meal_change_spec}</Text>
                <Icon src="/img/order/bill-right-arrow.png" style={styles.arrow} />
              </Tappable>
            ) : null}
          </View>
          {chosen.attributeStr ? (
            <OptionsText
              text={optionsText(chosen.attributeStr)}
              lines={2}
              style={styles.attributes}
            />
          ) : null}
        </>
      ) : null}
      <ScrollView
        ref={row}
        horizontal
        role="radiogroup"
        aria-label={name}
        showsHorizontalScrollIndicator={false}
        style={styles.row}
        contentContainerStyle={styles.cards}
      >
        {products.map((item) => (
          <Card
            key={item.id}
            product={item}
            chosen={item === product ? chosen : undefined}
            onPress={() => onSelectProduct(item)}
          />
        ))}
      </ScrollView>
    </View>
  );
});

interface CardProps {
  product: ProductDetailRecord;
  chosen?: ProductDetailData;
  onPress: () => void;
}

const Card = observer(({ product, chosen, onPress }: CardProps) => {
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const canChoose = isInStock(product);
  const isForPickup = isLeftOut(product, { isTakeaway: !!bags.takeoutAddress });
  const isGrey = !canChoose || isForPickup;
  const price = chosen
    ? minus(chosen.price.originPrice, chosen.price.materialPrice)
    : (product.price ?? '');
  return (
    <Tappable
      role="radio"
      aria-checked={!!chosen}
      aria-disabled={!canChoose}
      style={[styles.card, !!chosen && styles.cardChosen]}
      onPress={() => canChoose && onPress()}
    >
      <View style={isGrey && styles.grey}>
        <PlainImage
          style={styles.picture}
          uri={getSrc(product.images[0]?.url || placeholderPicture, 2 * cardWidth)}
        />
        <Text numberOfLines={upTo(3)} style={styles.name}>
          {product.name}
        </Text>
      </View>
      <View style={[styles.prices, isGrey && styles.grey]}>
        <Text style={textStyles.label}>{bags.money(price)}</Text>
        <TaxNote />
      </View>
      {isGrey ? (
        <View style={styles.overPicture}>
          <View style={styles.band}>
            <Text style={styles.bandText}>
              {canChoose ? texts.index_no_support_delivery : texts.index_sold_out}
            </Text>
          </View>
        </View>
      ) : null}
      {chosen ? <Icon src="/img/index/menu_cart_icon_selected.png" style={styles.badge} /> : null}
    </Tappable>
  );
});

const pictureHeight = 100;

const styles = createStyles({
  partition: { marginTop: 8, paddingVertical: 16, backgroundColor: '#fff' },
  title: { ...type.heading, paddingHorizontal: 16 },
  selected: {
    marginTop: 4,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
  },
  selectedName: { ...type.text, flexShrink: 1 },
  change: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  changeText: { ...type.label, color: colors.link },
  arrow: { width: 12, height: 12 },
  attributes: { ...type.note, marginTop: 2, paddingHorizontal: 16 },
  row: { marginTop: 12 },
  cards: { paddingHorizontal: 16, gap },
  card: {
    width: cardWidth,
    borderWidth: 1.5,
    borderColor: colors.line,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  cardChosen: { borderColor: colors.gold },
  grey: { opacity: 0.4 },
  picture: { width: '100%', height: pictureHeight, backgroundColor: colors.ground },
  name: { ...type.label, marginTop: 8, marginHorizontal: 8 },
  prices: {
    marginTop: 'auto',
    paddingTop: 4,
    paddingBottom: 8,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'baseline',
    flexWrap: 'wrap',
    columnGap: 4,
  },
  overPicture: {
    position: 'absolute',
    width: '100%',
    height: pictureHeight,
    justifyContent: 'flex-end',
  },
  band: {
    minHeight: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  bandText: { ...type.note, color: '#fff', textAlign: 'center' },
  badge: { position: 'absolute', right: 0, bottom: 0, width: 22, height: 22 },
});
