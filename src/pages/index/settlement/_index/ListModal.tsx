import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { MarkedText } from '#/kit/MarkedText';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { PlainImage } from '#/platform/PlainImage';
import { unitsOf } from '#/rules/bag/prices';
import type { MallShoppingBagItem } from '#/rules/bag/records';
import { useLang } from '#/store/context';
import { checkoutTexts } from '#/texts/checkout';
import { menuTexts } from '#/texts/menu';

type Item = Pick<
  MallShoppingBagItem,
  'uniqueId' | 'thumbnail' | 'name' | 'quantity' | 'limitSaleNum'
> & {
  /** Number that the customer may still order. */
  canSaleNum?: number;
};

interface Props {
  list?: Item[];
  /** "1" for goods over the purchase limit, "2" for goods that aren't delivered to the address. */
  type?: '1' | '2';
  /** The goods are bought directly, so there is no bag to go back to. */
  isBoughtAtOnce?: boolean;
  /** Goes back to the bag, or to the product page. */
  callback: () => void;
  /** Closes the list and stays at the checkout. */
  callbackC?: () => void;
}

/** Lists goods of the department store that can't be ordered, with the reason. */
export const ListModal = observer((props: Props) => {
  const { list = [], type = '1', isBoughtAtOnce = false, callback, callbackC } = props;
  const texts = useLang('settlement');
  const isFar = type === '2';
  const title = isFar
    ? LangStore.template(checkoutTexts.undeliverableCount, { num: unitsOf(list) })
    : checkoutTexts.adjustOrder;
  return (
    <Box name={title} style={styles.card} onClose={isFar ? callbackC : callback}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      {isFar && <Text style={styles.subtitle}>{checkoutTexts.adjustOrder}</Text>}
      <ScrollView nestedScrollEnabled style={styles.box}>
        {!isFar && <Text style={styles.heading}>{checkoutTexts.overLimit}</Text>}
        {list.map((item, index) => (
          <View key={item.uniqueId} style={[styles.item, index > 0 && styles.line]}>
            <PlainImage style={styles.picture} uri={item.thumbnail} />
            <View style={styles.words}>
              <Text numberOfLines={2} style={textStyles.label}>
                {item.name}
              </Text>
              {isFar ? (
                <Text style={styles.over}>{checkoutTexts.undeliverable}</Text>
              ) : (
                <Limit item={item} />
              )}
            </View>
          </View>
        ))}
      </ScrollView>
      <Button
        text={isBoughtAtOnce ? texts.common_i_know : checkoutTexts.backToBag}
        onPress={callback}
      />
      {isFar && <Button kind="quiet" text={checkoutTexts.stay} onPress={callbackC} />}
    </Box>
  );
});

const Limit = observer(({ item }: { item: Item }) => {
  const { canSaleNum = 0, quantity = 0, limitSaleNum = 0 } = item;
  if (canSaleNum <= 0) {
    const text = LangStore.template(menuTexts.limitReached, { count: limitSaleNum });
    return <Text style={styles.over}>{text}</Text>;
  }
  return (
    <Text style={textStyles.note}>
      <MarkedText
        text={LangStore.template(checkoutTexts.canOrder, { num: canSaleNum, quantity })}
        marks={{ over: { style: styles.over } }}
      />
    </Text>
  );
});

const styles = createStyles({
  card: { width: 320 },
  title: { ...type.heading, textAlign: 'center' },
  subtitle: { ...type.text, marginTop: 4, textAlign: 'center' },
  box: {
    flexGrow: 0,
    maxHeight: 300,
    marginTop: 16,
    marginBottom: 12,
    paddingHorizontal: 12,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: colors.line,
  },
  heading: {
    ...type.label,
    marginTop: 12,
    paddingLeft: 8,
    borderLeftWidth: 3,
    borderLeftColor: colors.gold,
  },
  item: { paddingVertical: 12, flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.line },
  picture: { width: 48, height: 48, borderRadius: 6, backgroundColor: colors.ground },
  words: { flex: 1, gap: 3 },
  over: { ...type.note, color: colors.red },
});
