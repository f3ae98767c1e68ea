import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { routes } from '#/config/routes';
import { useBarPlace } from '#/framework/NavigationBar';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { shopNameHeight } from './menuTop';

/** Up to so many cups in the making nobody needs a warning. */
const usualCups = 80;

/** Tells how many drinks are made before the customer's. Closed, it is gone for as long as the menu lives. */
export const ShopFeverTip = observer(() => {
  const { shopIsServing, takeoutAddress, shop } = useStores().shoppingBagStore;
  const texts = useLang('index');
  const [isOpen, setIsOpen] = useState(true);
  const { height } = useBarPlace();
  const { making_cups_count: cups = 1, making_order_count: orders = 1 } = shop;
  if (!isOpen || !shopIsServing || cups <= usualCups) return null;

  const text = takeoutAddress
    ? texts.index_shop_fever_takeaway_not_open
    : texts.index_shop_fever_self_pick_not_open;
  // Below the shop's name and the choice of pickup or delivery.
  const top = height + shopNameHeight + 5;
  const close = () => setIsOpen(false);
  const switchShop = () => {
    Navigator.to(takeoutAddress ? routes.chooseTakeawayStore : routes.chooseShop);
    close();
  };
  return (
    <View style={[styles.bar, { top }]}>
      <Tappable aria-label={commonTexts.close} hitSlop={6} style={styles.close} onPress={close}>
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
    position: 'absolute',
    // Wide and opaque enough to hide the lines that it lies on.
    left: 10,
    right: 10,
    zIndex: layers.tip,
    height: 50,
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
