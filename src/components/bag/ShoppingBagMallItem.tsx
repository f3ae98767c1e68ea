import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { getSrc } from '#/adapter/imageUtil';
import { moneyOfFen } from '#/adapter/money';
import { UiFeedback } from '#/adapter/uiFeedback';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AdderSubtracter } from '#/kit/AdderSubtracter';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { variantText } from '#/lang/phrases';
import { PlainImage } from '#/platform/PlainImage';
import { leftToBuy, piecesOf } from '#/rules/bag/mallLimits';
import { pieceFenOf } from '#/rules/bag/prices';
import type { MallShoppingBagItem } from '#/rules/bag/records';
import { useLang, useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';
import { Tick } from './Tick';

interface Props {
  item: MallShoppingBagItem;
  isActivityItem?: boolean;
  isActivityItemLast?: boolean;
  /** "invalid" marks goods that are no longer sold. */
  styleType?: '' | 'invalid';
}

const round = (name: string) => getSrc(`/img/common/${name}.png`, -1);

/** An item of the department store in the bag. */
export const ShoppingBagMallItem = observer((props: Props) => {
  const { item, isActivityItem, isActivityItemLast, styleType = '' } = props;
  const { uniqueId, quantity, stock = Number.POSITIVE_INFINITY } = item;
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const isInvalid = styleType === 'invalid';

  const strategy = bags.departmentSaleStrategy[item.itemNo];
  const remaining = leftToBuy(strategy);
  const beyond = piecesOf(item.itemNo, bags.mallFusionBagList) - remaining;
  const isFull = beyond >= 0 || quantity >= stock;

  const change = (step: 1 | -1) =>
    bags.setMallFusionBagList(
      bags.mallFusionBagList
        .map((other) =>
          other.uniqueId === uniqueId ? { ...other, quantity: other.quantity + step } : other,
        )
        .filter((other) => other.quantity > 0),
    );
  const mallItemAddQuantity = () => {
    if (!isFull) change(1);
    else if (quantity < stock && remaining > 0) tell(limit);
  };
  const mallItemMinusQuantity = () => {
    if (quantity > 1) return change(-1);
    void UiFeedback.showModal({
      content: texts.index_confirm_delete_product,
      confirmText: texts.common_confirm,
      cancelText: texts.common_cancel,
      onConfirmPress: () => change(-1),
    });
  };
  const select = () => {
    const selection = bags.shoppingBagSelectedItemUniqueIds;
    const left = selection.filter((selected) => selected.uniqueId !== uniqueId);
    const isSelected = left.length < selection.length;
    bags.setShoppingBagSelectedItemUniqueIds(
      isSelected ? left : [...selection, { type: 'mallFusion', uniqueId }],
    );
  };

  const limit = LangStore.template(menuTexts.mallBagLimit, { count: remaining });
  const reached = (count: number | null | undefined) =>
    LangStore.template(menuTexts.limitReached, { count: count ?? 0 });
  /** Why the quantity can't grow, or is already too high. */
  const note =
    quantity >= stock
      ? stock > 0
        ? LangStore.template(menuTexts.mallBagOnlyLeft, { count: stock })
        : texts.index_sold_out
      : remaining <= 0
        ? reached(strategy?.limitSaleNum)
        : limit;

  const picture = <PlainImage style={styles.picture} uri={item.thumbnail} />;
  return (
    <View style={styles.row}>
      {isActivityItem ? (
        <View style={[styles.thread, isActivityItemLast && styles.threadEnd]} />
      ) : null}
      {isInvalid ? (
        <View style={styles.invalid}>
          <View style={styles.circle} />
          {picture}
        </View>
      ) : (
        <Tick checked={bags.bagOf().selectedKeys.has(uniqueId)} name={item.name} onPress={select}>
          {picture}
        </Tick>
      )}
      <View style={styles.words}>
        <Text numberOfLines={2} style={[styles.name, isInvalid && styles.grey]}>
          {item.name}
        </Text>
        {item.attrs ? (
          <Text style={[styles.attrs, isInvalid && styles.grey]}>{variantText(item.sku)}</Text>
        ) : null}
        {isInvalid ? (
          <Text style={styles.limit}>
            {item.limitSaleNum ? reached(item.limitSaleNum) : menuTexts.mallBagGone}
          </Text>
        ) : null}
        {isFull && !isInvalid ? (
          <Text style={beyond > 0 || quantity > stock ? styles.limit : styles.attrs}>{note}</Text>
        ) : null}
        {isInvalid ? null : (
          <View style={styles.foot}>
            <Text style={styles.price}>{moneyOfFen(pieceFenOf(item))}</Text>
            <AdderSubtracter
              of={item.name}
              count={quantity}
              minusImg={round('round_minus')}
              addImg={round(isFull ? 'round_add_disabled' : 'round_add_normal')}
              onAddAction={mallItemAddQuantity}
              onMinusAction={mallItemMinusQuantity}
            />
          </View>
        )}
      </View>
    </View>
  );
});

const styles = createStyles({
  row: { flexDirection: 'row', gap: 10, paddingHorizontal: 16, paddingVertical: 10 },
  thread: {
    position: 'absolute',
    left: 24.5,
    top: 0,
    bottom: 0,
    width: 1,
    backgroundColor: colors.line,
  },
  threadEnd: { bottom: '60%' },
  invalid: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  circle: { width: 18, height: 18, borderRadius: 9, backgroundColor: colors.disabled },
  picture: { width: 60, height: 60, borderRadius: 8, backgroundColor: colors.ground },
  words: { flex: 1, gap: 3 },
  name: type.label,
  grey: { color: colors.off },
  attrs: type.note,
  limit: { ...type.note, color: colors.red },
  foot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  price: type.item,
});
