import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { FootRoom } from '#/kit/FootRoom';
import { type } from '#/kit/type';
import type { Texts } from '#/lang/texts';
import { generateBusinessTimeTip } from '#/rules/shop/businessTime';
import { useLang, useStores } from '#/store/context';
import type { CurrentShopStore } from '#/store/currentShop';

function linesOf(store: CurrentShopStore, texts: Texts<'index'>) {
  const { shop, takeoutAddress } = store;
  /** Only pickup customers are told to try another shop. */
  const isUsual = !takeoutAddress && shop.shop_type !== 'VY';
  if (store.shopIsBusyButForPreMade) {
    return isUsual
      ? [texts.index_busy_for_tea_normal, texts.index_busy_but_for_fresh_normal]
      : [texts.index_busy_for_tea, texts.index_busy_but_for_fresh];
  }
  if (store.shopIsClosingForNight) {
    const [hours] = generateBusinessTimeTip(shop.all_business_time_list, false);
    return [texts.index_shop_close_for_night, hours];
  }
  if (store.shopIsTakeawayBusy) return [texts.index_shop_take_away_busy];
  if (store.shopIsBusy) {
    const advice = isUsual ? texts.index_shop_busy_tips_normal_take : texts.index_shop_busy_tips;
    return [texts.index_shop_busy, advice];
  }
  return store.shopIsOnlyTakeaway ? [texts.index_shop_only_takeaway] : [];
}

/**
 * Explains below the products why the shop doesn't serve as usual. While the bag bar is there, it
 * tells the same.
 */
export const ShopStateTip = observer(({ isParty = false }: { isParty?: boolean }) => {
  const { shoppingBagStore: store } = useStores();
  const [title, advice] = linesOf(store, useLang('index'));
  const hasBagBar = isParty ? store.isShowPartyBag : store.isShowShoppingBag;
  if (!title || hasBagBar) return null;
  return (
    <>
      <View role="status" style={styles.strip}>
        <Text style={styles.title}>{title}</Text>
        {advice ? <Text style={styles.advice}>{advice}</Text> : null}
      </View>
      <FootRoom color={colors.ink} />
    </>
  );
});

const styles = createStyles({
  strip: {
    minHeight: 40,
    paddingHorizontal: 12,
    paddingVertical: 6,
    // The advice stands beside the title if there is room.
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'center',
    columnGap: 8,
    rowGap: 1,
    backgroundColor: colors.ink,
  },
  title: { ...type.label, textAlign: 'center', color: '#fff' },
  advice: { ...type.note, textAlign: 'center', color: '#fff' },
});
