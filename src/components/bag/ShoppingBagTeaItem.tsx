import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import { track } from '#/api/analytics';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { AdderSubtracter } from '#/kit/AdderSubtracter';
import { Icon } from '#/kit/Icon';
import { SquareTag } from '#/kit/SquareTag';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { optionsText } from '#/lang/phrases';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { freeCupKeys } from '#/rules/bag/freeCups';
import {
  type IComboMealItem,
  type IShoppingBagItem,
  isCombo,
  isProduct,
  isRedeemed,
  type TeaBagItem,
} from '#/rules/bag/records';
import { goodsFields, reportedProducts } from '#/rules/bag/reports';
import { chosenPrices } from '#/rules/bag/unitPrice';
import { useLang, useStores } from '#/store/context';
import { OptionsText } from '../OptionsText';
import { UnitPrice } from '../UnitPrice';
import { Tick } from './Tick';

interface Props<Item extends TeaBagItem = TeaBagItem> {
  item: Item;
  isParty?: boolean;
}

/** Shown until the shop has confirmed a price. */
export const unknownAmount = '…';

const round = (name: string) => getSrc(`/img/common/${name}.png`, -1);

/** The customer has reached the limit of the reduced price. */
const isAtFullPrice = ({ price, dealPrice = 0, noDiscount }: IComboMealItem) =>
  price.discountPrice < 0 && dealPrice >= 0 && !noDiscount;

/** A drink or a combo meal in the bag. */
export const ShoppingBagTeaItem = observer(({ item, isParty = false }: Props) => {
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const bag = bags.bagOf(isParty);
  const { uniqueId } = item;

  const select = () => {
    const { selection, selectedKeys } = bag;
    const changed = selectedKeys.has(uniqueId)
      ? selection.filter((selected) => selected.uniqueId !== uniqueId)
      : [...selection, { type: 'zolvea' as const, uniqueId }];
    bags.setShoppingBagSelectedItemUniqueIds(changed, { isParty });
    if (isProduct(item)) void bags.getRedemptionsActivity({ isParty });
  };

  const change = (step: 1 | -1) => {
    if (step > 0 && isProduct(item) && isRedeemed(item)) return;
    if (isProduct(item)) {
      bags.changeShoppingBagItem(bag.activities.memberActivities, uniqueId, step, null, {
        isParty,
      });
    } else bags.changeComboMealItem(uniqueId, step, null, { isParty });
    for (const product of reportedProducts(item)) {
      const data = goodsFields(product, bags.buyWay);
      if (step > 0) track(IEventName.BAG_ADD, '购物袋页加号', data);
      else track(IEventName.BAG_REMOVE, '购物袋页减号', data);
    }
  };

  const canAdd = !(isProduct(item) && isRedeemed(item));
  return (
    <View style={styles.row}>
      <Tick checked={bag.selectedKeys.has(uniqueId)} name={item.name} onPress={select}>
        <PlainImage style={styles.picture} uri={item.productImgUrl} />
      </Tick>
      <View style={styles.words}>
        {isCombo(item) ? (
          <Combo item={item} isParty={isParty} />
        ) : (
          <Product item={item} isParty={isParty} />
        )}
        <View style={styles.foot}>
          {bag.isPricedElsewhere(item) ? (
            <Text style={styles.price}>{unknownAmount}</Text>
          ) : (
            <View style={styles.prices}>
              <UnitPrice price={chosenPrices(item)} />
            </View>
          )}
          <AdderSubtracter
            of={item.name}
            count={item.quantity}
            minusImg={round('round_minus')}
            addImg={round(canAdd ? 'round_add_normal' : 'round_add_disabled')}
            onAddAction={() => change(1)}
            onMinusAction={() => change(-1)}
          />
        </View>
        {isCombo(item) && isAtFullPrice(item) ? (
          <Text style={styles.attrs}>{texts.combo_meal_over_quantity}</Text>
        ) : null}
      </View>
    </View>
  );
});

/** The reason for a lower price. */
const Tag = observer(({ item, isParty }: Props<IShoppingBagItem>) => {
  const texts = useLang('index');
  const bag = useStores().shoppingBagStore.bagOf(isParty);
  const { freeCupActivity: deal } = bag;
  if (isRedeemed(item)) return <SquareTag word={texts.index_exchange} />;
  if (item.price.discountPrice >= 0) return <SquareTag word={texts.index_discount} />;
  if (!deal || !freeCupKeys(deal, bag.selected).has(item.uniqueId)) return null;
  const { cup, free } = deal.policy_rule;
  return (
    <SquareTag word={LangStore.template(texts.index_mai_zeng_badge, { cup: cup - free, free })} />
  );
});

const Product = observer(
  ({ item, isParty, isPart = false }: Props<IShoppingBagItem> & { isPart?: boolean }) => (
    <View style={isPart && styles.part}>
      <View style={[styles.nameLine, styles.wrapping]}>
        <Text numberOfLines={2} style={[styles.name, isPart && styles.partName]}>
          {item.name}
        </Text>
        {item.nameImage ? <Icon src={item.nameImage} style={styles.nameImage} /> : null}
        {item.showTrademark ? <Icon src="/img/common/brand-icon.png" style={styles.brand} /> : null}
        <Tag item={item} isParty={isParty} />
      </View>
      {item.attrs ? <OptionsText text={optionsText(item.attrs)} style={styles.attrs} /> : null}
    </View>
  ),
);

const Combo = observer(({ item, isParty }: Props<IComboMealItem>) => {
  const texts = useLang('index');
  const { shop } = useStores().shoppingBagStore;
  const changeCombo = () => {
    const matched = item.items.map((part) => [
      part.comboMealPartitionNo ?? '',
      {
        productId: part.productId,
        productName: part.name,
        price: part.price,
        attributes: part.attrs,
        isPreMade: part.isPreMade,
      },
    ]);
    RoutePassParams.getInstance().setMatchedComboMeal(Object.fromEntries(matched));
    Navigator.to(
      url(routes.combo, {
        shop_id: shop.id,
        activity_no: item.activityNo,
        combo_meal_no: item.comboMealNo,
        uniqueId: item.uniqueId,
        isParty: isParty ? 1 : undefined,
      }),
    );
  };
  return (
    <>
      <View style={styles.nameLine}>
        <Text numberOfLines={1} style={styles.name}>
          {item.name}
        </Text>
        {item.price.discountPrice >= 0 ? <SquareTag word={texts.combo_meal_hui} /> : null}
        <View style={styles.space} />
        <Tappable role="link" hitSlop={8} onPress={changeCombo}>
          <Text style={styles.change}>{texts.combo_meal_modify_combo}</Text>
        </Tappable>
      </View>
      {item.items.map((part) => (
        <Product
          key={part.comboMealPartitionNo ?? part.uniqueId}
          item={part}
          isParty={isParty}
          isPart
        />
      ))}
    </>
  );
});

const styles = createStyles({
  row: { flexDirection: 'row', gap: 10, paddingHorizontal: 16, paddingVertical: 10 },
  picture: { width: 60, height: 60, borderRadius: 8, backgroundColor: colors.ground },
  words: { flex: 1, gap: 3 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  wrapping: { flexWrap: 'wrap' },
  name: { ...type.label, flexShrink: 1 },
  nameImage: { width: 30, height: 14 },
  brand: { width: 12, height: 12 },
  attrs: type.note,
  part: { marginTop: 2 },
  partName: { ...type.note, fontWeight: '400', color: colors.text },
  foot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 4 },
  prices: { flex: 1 },
  price: { ...type.item, flexShrink: 1 },
  space: { flex: 1 },
  change: { ...type.note, color: colors.link, textDecorationLine: 'underline' },
});
