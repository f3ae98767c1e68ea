import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { GoodsItem } from '#/components/GoodsItem';
import { GoodsSetMeal } from '#/components/GoodsSetMeal';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { FoldRow } from '#/kit/FoldRow';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { optionsText } from '#/lang/phrases';
import { type IShoppingBagItem, isProduct, isRedeemed, type TeaBagItem } from '#/rules/bag/records';
import type { ModeType, ZolveaGoods } from '#/rules/checkout/records';
import { getUnMaterialDiscountPrice, listPrice } from '#/rules/checkout/unitPrices';
import { useLang, useStores } from '#/store/context';

interface Props {
  zolveaGoods?: Pick<ZolveaGoods, 'shoppingcart'>;
  /** Decides the prices: in Japan the tax differs between drinking in the shop and taking away. */
  selectMode: ModeType;
  /** Some of the drinks have to queue in the kitchen. */
  isMakeQueue?: boolean;
}

const foldedLength = 3;

export const ZolveaLists = observer(({ zolveaGoods, selectMode, isMakeQueue = false }: Props) => {
  const texts = useLang('settlement');
  const { shop } = useStores().shoppingBagStore;
  const [isOpen, setIsOpen] = useState(false);
  const items = zolveaGoods?.shoppingcart ?? [];
  return (
    <View>
      {AppConfig.isJapan(shop.country_code) && (
        <Text role="heading" style={styles.heading}>
          {texts.sett_tax_goods_tip}
        </Text>
      )}
      {isMakeQueue && (
        <View style={styles.tip}>
          <Icon src="/img/index/tips-icon.png" style={styles.tipIcon} />
          <Text style={styles.tipText}>{texts.sett_sugar_check}</Text>
        </View>
      )}
      {items.slice(0, isOpen ? undefined : foldedLength).map((item) => (
        <Entry key={item.uniqueId} item={item} selectMode={selectMode} />
      ))}
      {items.length > foldedLength && (
        <FoldRow
          isOpen={isOpen}
          onPress={() => setIsOpen(!isOpen)}
          more={texts.sett_show_more}
          less={texts.sett_show_less}
        />
      )}
    </View>
  );
});

const Entry = observer(({ item, selectMode }: { item: TeaBagItem; selectMode: ModeType }) => {
  const { currency } = useStores().shoppingBagStore;
  const { name, productImgUrl, quantity } = item;
  if (isProduct(item)) {
    return (
      <GoodsItem
        image={productImgUrl}
        name={name}
        desc={optionsText(item.attrs)}
        currency={currency}
        form="short"
        quantity={quantity}
        {...pricesOf(item, selectMode)}
      />
    );
  }
  const reduced = getUnMaterialDiscountPrice(item.price, selectMode);
  return (
    <GoodsSetMeal
      image={productImgUrl}
      setMealName={name}
      currency={currency}
      form="short"
      quantity={quantity}
      totalPrice={reduced > 0 ? reduced : listPrice(item, selectMode)}
      totalDiscount={reduced}
      setMealGoodsLists={item.items.map((part) => ({
        name: part.name,
        desc: optionsText(part.attrs),
      }))}
    />
  );
});

/** The list price of a drink, its reduced price, and the tag that explains it. */
export function pricesOf(item: IShoppingBagItem, mode: ModeType) {
  const reduced = getUnMaterialDiscountPrice(item.price, mode);
  const isFree = reduced === 0;
  return {
    price: isFree ? 0 : listPrice(item, mode),
    discountPrice: reduced,
    showTag: isRedeemed(item) ? 2 : reduced < 0 ? 0 : 1,
  };
}

const styles = createStyles({
  heading: { ...type.label, paddingTop: 10 },
  tip: { paddingTop: 10, flexDirection: 'row', alignItems: 'center', gap: 5 },
  tipIcon: { width: 14, height: 14 },
  tipText: { ...type.note, flexShrink: 1, color: colors.link },
});
