import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import type { CurrentShopStore } from '#/store/currentShop';
import { commonTexts } from '#/texts/common';

/** Cups in preparation up to which no warning is shown. */
const usualCups = 80;

export const isFeverish = ({ shopIsServing, shop }: CurrentShopStore) =>
  shopIsServing && (shop.making_cups_count ?? 1) > usualCups;

/** Height of the tip and the space below it. */
export const feverTipHeight = 58;

/** Tells how many drinks are ahead of the customer's. */
export const ShopFeverTip = observer(({ onClose }: { onClose: () => void }) => {
  const { takeoutAddress, shop } = useStores().shoppingBagStore;
  const texts = useLang('index');
  const { making_cups_count: cups = 1, making_order_count: orders = 1 } = shop;

  const text = takeoutAddress
    ? texts.index_shop_fever_takeaway_not_open
    : texts.index_shop_fever_self_pick_not_open;
  const switchShop = () => {
    Navigator.to(takeoutAddress ? routes.chooseTakeawayStore : routes.chooseShop);
    onClose();
  };
  return (
    <View style={styles.bar}>
      <Tappable aria-label={commonTexts.close} hitSlop={6} style={styles.close} onPress={onClose}>
        <Icon src="/img/index/menu_btn_close.png" style={styles.cross} />
      </Tappable>
      <View role="status" style={styles.middle}>
        <View style={styles.track}>
          <View style={styles.fill} />
        </View>
        <Text numberOfLines={2} style={styles.text}>
          {LangStore.template(text, { orders, cups })}
        </Text>
      </View>
      <Tappable style={styles.switch} onPress={switchShop}>
        <Text numberOfLines={2} style={styles.switchText}>
          {texts.index_switch_shop}
        </Text>
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  bar: {
    height: feverTipHeight - 8,
    marginHorizontal: 16,
    marginBottom: 8,
    borderRadius: 12,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: colors.ink,
  },
  close: { width: 40, height: 50, paddingLeft: 4, alignItems: 'center', justifyContent: 'center' },
  cross: { width: 16, height: 16 },
  middle: { flex: 1, gap: 4 },
  track: { height: 4, borderRadius: 2, backgroundColor: '#8A8A8A' },
  fill: { width: '86%', height: 4, borderRadius: 2, backgroundColor: '#F1605D' },
  text: { ...type.note, color: '#fff' },
  switch: {
    width: 76,
    height: 26,
    marginLeft: 10,
    paddingLeft: 6,
    paddingRight: 12,
    borderLeftWidth: 1,
    borderLeftColor: 'rgba(255, 255, 255, 0.25)',
    justifyContent: 'center',
  },
  switchText: { ...type.note, lineHeight: 13, textAlign: 'center', color: '#F3CFA4' },
});
