import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useRef, useState } from 'react';
import { Image, ScrollView, Text, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { track } from '#/api/analytics';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { productKey } from '#/rules/bag/keys';
import type { IShoppingBagItem, RedemptionOffer } from '#/rules/bag/records';
import { goodsFields } from '#/rules/bag/reports';
import type { MenuProductRow, MenuSection } from '#/rules/menu/menuData';
import { useLang, useStores } from '#/store/context';
import { showSelectSpecificationView } from '#/store/menu/menuProductCache';
import { round, times } from '#/utils/decimalMath';
import { rowEntry } from '../menu/rowEntry';
import { BagLayer } from './BagLayer';
import type { BagFootProps } from './ShoppingBag';

interface OfferedRow {
  row: MenuProductRow;
  section: MenuSection;
  redemption_no: string;
  redemption_discount_value: string;
  /** What it costs along with the rest of the bag. */
  price: number;
}

/** The offers that this menu has, and has in stock. */
export function offeredRows(
  offers: readonly RedemptionOffer[],
  products: readonly MenuSection[],
): OfferedRow[] {
  return offers.flatMap(({ categoryId, productId, activityNo, discountValue }) => {
    const section = products.find(({ id }) => id === Number(categoryId));
    const row = section?.data.find(({ id }) => id === Number(productId));
    if (!section || !row?.has_stock) return [];
    const factor = discountValue || '1';
    return [
      {
        row,
        section,
        redemption_no: activityNo || '0',
        redemption_discount_value: factor,
        price: round(times(row.price, factor), 2),
      },
    ];
  });
}

interface Props extends BagFootProps {
  products: MenuSection[];
}

/** What the bag makes cheaper, to choose from. */
export const RedemptionSelect = observer(({ products, isParty = false, needCode }: Props) => {
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const [offers, setOffers] = useState<RedemptionOffer[]>([]);
  const [isOpen, setIsOpen] = useState(false);
  const { events } = AppEvents.getInstance();
  const rows = useMemo(() => offeredRows(offers, products), [offers, products]);

  const latest = useRef(products);
  latest.current = products;
  useEffect(() => {
    const subscriptions = [
      events.on(eventNames.redemptionProduct, (list) => {
        setOffers(list);
        events.trigger(
          eventNames.hasRedemptionActivity,
          offeredRows(list, latest.current).length > 0,
        );
      }),
      events.on(eventNames.showRedemptionActivity, setIsOpen),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [events]);

  if (!isOpen || !rows.length) return null;
  const close = () => events.trigger(eventNames.showRedemptionActivity, false);

  const openSheet = ({ row, section, redemption_no, redemption_discount_value }: OfferedRow) =>
    showSelectSpecificationView({
      productId: row.id,
      payload: {
        redemption_no,
        redemption_discount_value,
        category_name: section.name,
        category_id: section.id,
      },
    });

  const add = ({ row, section, redemption_no, price }: OfferedRow) => {
    const place = { categoryId: section.id, categoryName: section.name, shopId: bags.shop.id };
    const entry = rowEntry(row, place);
    const uniqueId = productKey(entry, redemption_no);
    const item: IShoppingBagItem = {
      ...entry,
      uniqueId,
      originUniqueId: uniqueId,
      redemptionNo: redemption_no,
      price: { ...entry.price, redemptionDiscountPrice: price },
    };
    bags.changeShoppingBagItem([], uniqueId, 1, item, { isParty });
    close();
    bags.toggleDetail(isParty);
    const data = { ...goodsFields(item, bags.buyWay), buyQuantity_var: 1 };
    track(IEventName.ADD_TO_BAG, '加入购物袋', data);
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
          <Tappable aria-label={texts.common_close} hitSlop={8} onPress={close}>
            <Icon src="/img/common/closex.png" style={styles.close} />
          </Tappable>
        </View>
        <ScrollView style={styles.list}>
          {rows.map((offer) => {
            const { row, price } = offer;
            return (
              <View key={row.id} style={styles.row}>
                <Tappable
                  aria-label={row.name}
                  style={styles.product}
                  onPress={() => openSheet(offer)}
                >
                  <Image style={styles.picture} source={{ uri: row.img_url }} alt="" />
                  <View style={styles.words}>
                    <Text numberOfLines={1} style={styles.name}>
                      {row.name}
                    </Text>
                    <Text style={styles.price}>
                      {bags.money(price)}

                      {'  '}
                      <Text style={styles.struck}>{bags.money(row.price)}</Text>
                    </Text>
                  </View>
                </Tappable>
                {row.is_single_specification ? (
                  <Tappable
                    aria-label={`${texts.common_add} ${row.name}`}
                    hitSlop={8}
                    onPress={() => add(offer)}
                  >
                    <Icon src="/img/common/round_add_normal.png" style={styles.add} />
                  </Tappable>
                ) : (
                  <Tappable hitSlop={8} style={styles.choose} onPress={() => openSheet(offer)}>
                    <Text style={styles.chooseText}>{texts.index_select_spec}</Text>
                  </Tappable>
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
    height: 44,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: colors.ground,
  },
  title: { fontSize: 14, fontWeight: '600', color: colors.ink },
  close: { width: 20, height: 20 },
  list: { flexGrow: 0, maxHeight: 320 },
  row: { height: 80, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center', gap: 8 },
  product: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
  picture: { width: 60, height: 60, borderRadius: 8, backgroundColor: colors.ground },
  words: { flex: 1, gap: 6 },
  name: { fontSize: 14, fontWeight: '600', color: colors.ink },
  price: { fontSize: 15, fontWeight: '600', color: colors.link },
  struck: {
    fontSize: 11,
    fontWeight: '400',
    color: colors.quiet,
    textDecorationLine: 'line-through',
  },
  add: { width: 24, height: 24 },
  choose: {
    height: 26,
    paddingHorizontal: 12,
    borderRadius: 13,
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  chooseText: { fontSize: 12, fontWeight: '600', color: '#fff' },
  end: { height: 10 },
});
