import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { track } from '#/api/analytics';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { type OfferedRow, offeredRows } from '#/rules/bag/redemptions';
import { chosenPrices } from '#/rules/bag/unitPrice';
import type { MenuSection } from '#/rules/menu/menuData';
import { useLang, useStores } from '#/store/context';
import { showSelectSpecificationView } from '#/store/menu/menuProductCache';
import { commonTexts } from '#/texts/common';
import { UnitPrice } from '../UnitPrice';
import { BagLayer } from './BagLayer';
import type { BarProps } from './ShoppingBagBar';

interface Props extends BarProps {
  products: MenuSection[];
}

/** The products that the customer can add at a reduced price. */
export const RedemptionSelect = observer(({ products, isParty = false, needCode }: Props) => {
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const bag = bags.bagOf(isParty);
  const { offers } = bag;
  const rows = offeredRows(offers.list, products, bags.shop);
  // Closes the list when the customer leaves the menu.
  useEffect(() => () => offers.setIsOpen(false), [offers]);

  if (!offers.isOpen || !rows.length) return null;
  const close = () => offers.setIsOpen(false);

  const openSheet = ({ row, redemption_no, redemption_discount_value }: OfferedRow) => {
    const { id: productId, category_name, category_id } = row;
    const offer = { redemption_no, redemption_discount_value };
    showSelectSpecificationView({ productId, payload: { ...offer, category_name, category_id } });
  };

  const add = ({ row, entry: item }: OfferedRow) => {
    bag.select(item.uniqueId);
    bags.changeShoppingBagItem(bag.activities.memberActivities, item.uniqueId, 1, item, {
      isParty,
    });
    close();
    bags.toggleDetail(isParty);
    track(IEventName.ADD_TO_BAG, '加入购物袋', {
      goodsId_var: String(item.productId),
      goodsName_var: row.skus[0]?.name ?? '',
      fstCat_var: item.categoryName,
      buyQuantity_var: 1,
      goodsSpecif_var: '',
      goodsSpecifId_var: String(item.skuId),
    });
  };

  return (
    <BagLayer
      name={texts.index_shop_redemption_tip}
      isParty={isParty}
      needCode={needCode}
      onClose={close}
    >
      <View style={styles.panel}>
        <View style={styles.head}>
          <Text style={styles.title}>{texts.index_shop_redemption_tip}</Text>
          <Tappable aria-label={commonTexts.close} hitSlop={8} onPress={close}>
            <Icon src="/img/common/closex.png" style={styles.close} />
          </Tappable>
        </View>
        <ScrollView style={styles.list}>
          {rows.map((offer) => {
            const { row, entry } = offer;
            return (
              <View key={row.id} style={styles.row}>
                <Tappable
                  aria-label={row.name}
                  style={styles.product}
                  onPress={() => openSheet(offer)}
                >
                  <PlainImage style={styles.picture} uri={row.img_url} />
                  <View style={styles.words}>
                    <Text numberOfLines={1} style={styles.name}>
                      {row.name}
                    </Text>
                    <UnitPrice price={chosenPrices(entry)} style={styles.price} />
                  </View>
                </Tappable>
                {row.is_single_specification ? (
                  <Tappable
                    aria-label={`${commonTexts.add} ${row.name}`}
                    hitSlop={8}
                    onPress={() => add(offer)}
                  >
                    <Icon src="/img/common/round_add_normal.png" style={styles.add} />
                  </Tappable>
                ) : (
                  <Button
                    kind="second"
                    size="small"
                    text={texts.index_select_spec}
                    onPress={() => openSheet(offer)}
                  />
                )}
              </View>
            );
          })}
          <View style={styles.end} />
        </ScrollView>
      </View>
    </BagLayer>
  );
});

const styles = createStyles({
  panel: {
    borderTopLeftRadius: 14,
    borderTopRightRadius: 14,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  head: {
    minHeight: 44,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: colors.ground,
  },
  title: type.label,
  close: { width: 20, height: 20 },
  list: { flexGrow: 0, maxHeight: 320 },
  row: {
    minHeight: 80,
    paddingVertical: 10,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  product: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
  picture: { width: 60, height: 60, borderRadius: 8, backgroundColor: colors.ground },
  words: { flex: 1, gap: 6 },
  name: type.label,
  price: { color: colors.link },
  add: { width: 24, height: 24 },
  end: { height: 10 },
});
