import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import {
  firstVariant,
  type MallActivity,
  type MallItemRecord,
  type MallOptionGroup,
  type MallSku,
} from '#/api/records/mall';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { AdderSubtracter } from '#/kit/AdderSubtracter';
import { Button } from '#/kit/Button';
import { Choice, Choices } from '#/kit/Choices';
import { Sheet } from '#/kit/Sheet';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import { mallEntry, mallKey } from '#/rules/bag/mallEntry';
import { leftToBuy, piecesOf, shortageOf } from '#/rules/bag/mallLimits';
import { variantWith } from '#/rules/bag/mallVariants';
import { addMallGoods } from '#/store/bag/mallGoods';
import { useLang, useStores } from '#/store/context';
import { goodsTexts } from '#/texts/goods';
import { SkuHead } from './SkuHead';

export interface SkuSelectorProps {
  iwxItem: MallItemRecord;
  skuInfoList?: MallSku[];
  skuTreeList?: MallOptionGroup[];
  /** Buys the goods directly, without the bag. */
  isPurchaseImmediately?: boolean;
  /** Purchase limit per customer and the number already bought; null if there is no limit. */
  limitSaleNum?: number | null;
  saleNum?: number | null;
  /** Whether the goods are in a flash sale, and which one. */
  isSeckill?: boolean;
  activityNo?: string;
  activitiesInfo?: MallActivity | null;
  onCloseAction: () => void;
}

const noVariants: MallSku[] = [];
const noGroups: MallOptionGroup[] = [];
const toastTime = 2000;
const round = (name: string) => getSrc(`/img/common/${name}.png`, -1);

export const MallFusionSkuSelector = observer((props: SkuSelectorProps) => {
  const { iwxItem: item, skuInfoList = noVariants, skuTreeList = noGroups } = props;
  const { isPurchaseImmediately = false, limitSaleNum, saleNum, onCloseAction } = props;
  const { isSeckill = false, activityNo = '', activitiesInfo = null } = props;
  const texts = useLang('mall_fusion');
  const { shoppingBagStore: bags, user } = useStores();
  const [chosenId, setChosenId] = useState(() => firstVariant(skuInfoList)?.skuId);
  const [quantity, setQuantity] = useState(1);
  /** The customer tried to exceed the stock or the limit. */
  const [isRefused, setIsRefused] = useState(false);

  // The page may have reloaded the goods, so the variant is looked up again.
  const sku = skuInfoList.find(({ skuId }) => skuId === chosenId) ?? firstVariant(skuInfoList);
  const stock = sku?.stock ?? item.itemStock;
  const limit = { limitSaleNum, saleNum };
  const bag = isPurchaseImmediately ? [] : bags.mallFusionBagList;
  const inBag = bag.find(({ uniqueId }) => uniqueId === mallKey(item, sku))?.quantity ?? 0;
  const ofItem = piecesOf(item.itemNo, bag);
  const shortageAt = (count: number) =>
    shortageOf({ quantity: count, inBag, ofItem, stock, limit });
  const shortage = shortageAt(quantity);
  const isSoldOut = stock <= 0;

  const choose = (other: MallSku) => {
    setChosenId(other.skuId);
    setQuantity(1);
    setIsRefused(false);
  };
  const left = leftToBuy(limit) - ofItem;
  const refuse = (reason: typeof shortage) => {
    setIsRefused(true);
    if (reason === 'stock') {
      if (isSoldOut) tell(texts.mall_fusion_sold_out, toastTime);
      else tell(texts.mall_fusion_understock);
    } else if (left > 0) {
      tell(LangStore.template(texts.mall_fusion_limit_sale_tips, { canSaleNum: left }));
    }
  };
  const change = (count: number) => {
    const refusal = count > quantity ? shortageAt(count) : undefined;
    if (refusal) return refuse(refusal);
    setIsRefused(false);
    setQuantity(Math.max(count, 1));
  };

  const entry = () => mallEntry({ wxItem: item, skuTreeList }, sku, quantity, activitiesInfo);
  const buy = () => {
    bags.setMallFusionImmediatelyBuyBagList([entry()]);
    onCloseAction();
    Navigator.to(url(routes.settlement, { isSeckill, activityNo }));
  };
  const add = () => {
    addMallGoods(bags, [entry()]);
    tell(texts.mall_fusion_add_bag_success, toastTime);
    onCloseAction();
  };
  const confirm = () => {
    if (shortage) return refuse(shortage);
    if (isPurchaseImmediately) void user.checkLoginPipeline({ loginCallBack: buy });
    else add();
  };

  /** The stock is used up, so the remaining purchase limit doesn't matter. */
  const isShort = !isSoldOut && quantity + inBag >= stock;
  const limitText = () => {
    const { template } = LangStore;
    const all = template(texts.mall_fusion_limit_sale_tips_a, { limitSaleNum });
    if (left <= 0) return together(all, goodsTexts.limitReached);
    const isUsed = !!saleNum || ofItem > 0;
    return isUsed && !isShort ? together(all, template(goodsTexts.limitLeft, { left })) : all;
  };
  const notes = [
    limitSaleNum && limitText(),
    isShort && LangStore.template(goodsTexts.inStock, { count: stock }),
    inBag > 0 && LangStore.template(goodsTexts.inBag, { count: inBag }),
  ].filter(Boolean);

  return (
    <Sheet name={item.name} onClose={onCloseAction}>
      <SkuHead item={item} sku={sku} groups={skuTreeList} onClose={onCloseAction} />
      <ScrollView style={styles.body} contentContainerStyle={styles.content}>
        {skuTreeList.map(({ keyId, keyName, treeValList }) => (
          <Choices key={keyId} title={keyName}>
            {treeValList.map(({ valId, valName }) => {
              const variant = variantWith({ skuInfoList, skuTreeList }, sku, keyId, valId);
              const isOut = !!variant && variant.stock <= 0;
              return (
                <Choice
                  key={valId}
                  aria-disabled={!variant}
                  name={valName}
                  isOn={!!sku?.skuInfoNames.some((option) => option.valId === valId)}
                  isOff={!variant || isOut}
                  onPress={() => variant && choose(variant)}
                >
                  {isOut && <Text style={textStyles.mark}>{texts.mall_fusion_sold_out}</Text>}
                </Choice>
              );
            })}
          </Choices>
        ))}
        <View>
          <View style={styles.quantity}>
            <Text style={styles.groupName}>{texts.mall_fusion_purchase_num}</Text>
            <AdderSubtracter
              count={quantity}
              minusImg={round('round_minus')}
              addImg={round(shortageAt(quantity + 1) ? 'round_add_disabled' : 'round_add_normal')}
              onMinusAction={() => change(quantity - 1)}
              onAddAction={() => change(quantity + 1)}
            />
          </View>
          <Text
            role={isRefused ? 'alert' : undefined}
            style={[styles.note, (isRefused || shortage) && styles.refusal]}
          >
            {notes.join(' · ')}
          </Text>
        </View>
      </ScrollView>

      <View style={styles.foot}>
        <Button
          text={isSoldOut ? texts.mall_fusion_sold_out : texts.common_ensure}
          aria-disabled={!!shortage}
          onPress={confirm}
        />
      </View>
    </Sheet>
  );
});

const styles = createStyles({
  body: { flexGrow: 0, flexShrink: 1 },
  content: { gap: 18, paddingHorizontal: 16, paddingVertical: 4 },
  groupName: { ...type.text, color: colors.quiet },
  quantity: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  note: { ...type.note, minHeight: 17 },
  refusal: { color: colors.red },
  foot: { paddingHorizontal: 16, paddingTop: 12, paddingBottom: 12 },
});
