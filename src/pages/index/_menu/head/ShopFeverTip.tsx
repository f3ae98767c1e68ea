import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles, textScale, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import type { CurrentShopStore } from '#/store/currentShop';
import { commonTexts } from '#/texts/common';
import { changePartyShop } from '../party/changePartyShop';
import { heightOf } from './menuTop';

/** Cups in preparation up to which no warning is shown. */
const usualCups = 80;

export const isFeverish = ({ shopIsServing, shop }: CurrentShopStore) =>
  shopIsServing && (shop.making_cups_count ?? 1) > usualCups;

/** Whether the text leaves no room for the link beside it. */
const isWide = () => textScale() > 1.2;

/** Height of the tip and the space below it. */
export const feverTipHeight = () => heightOf(isWide() ? 3 * 17 : 17, 23);

interface Props {
  isParty: boolean;
  onClose: () => void;
}

/** Tells how many drinks are ahead of the customer's. */
export const ShopFeverTip = observer(({ isParty, onClose }: Props) => {
  const stores = useStores();
  const { takeoutAddress, shop } = stores.shoppingBagStore;
  const texts = useLang('index');
  const { making_cups_count: cups = 1, making_order_count: orders = 1 } = shop;

  const text = takeoutAddress
    ? texts.index_shop_fever_takeaway_not_open
    : texts.index_shop_fever_self_pick_not_open;
  const switchShop = () => {
    if (isParty) changePartyShop(stores);
    else Navigator.to(takeoutAddress ? routes.chooseTakeawayStore : routes.chooseShop);
    onClose();
  };
  const isLarge = isWide();
  const way = (
    <Tappable
      hitSlop={{ bottom: 8 }}
      style={isLarge ? undefined : styles.switch}
      onPress={switchShop}
    >
      <Text numberOfLines={1} style={styles.switchText}>
        {texts.index_switch_shop}
      </Text>
    </Tappable>
  );
  return (
    <View style={[styles.bar, { height: u(feverTipHeight() - 8) }]}>
      {/* Larger letters need its room. */}
      {textScale() > 1 ? null : <View style={styles.dot} />}
      <View style={styles.middle}>
        <Text role="status" numberOfLines={isLarge ? 2 : 1} style={styles.text}>
          {LangStore.template(text, { orders, cups })}
        </Text>
        {isLarge ? way : null}
      </View>
      {isLarge ? null : way}
      <Tappable
        aria-label={commonTexts.close}
        hitSlop={{ bottom: 8, right: 10 }}
        style={styles.close}
        onPress={onClose}
      >
        <Icon src="/img/common/closex.png" style={styles.cross} />
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  bar: {
    marginHorizontal: 16,
    marginBottom: 8,
    paddingLeft: 10,
    borderRadius: 8,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: colors.hint,
  },
  dot: { width: 6, height: 6, marginRight: 6, borderRadius: 3, backgroundColor: colors.red },
  middle: { flex: 1 },
  text: { ...type.note, color: colors.ink },
  switch: { alignSelf: 'stretch', paddingLeft: 8, justifyContent: 'center' },
  switchText: { ...type.note, fontWeight: '500', color: colors.link },
  close: { width: 30, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  cross: { width: 11, height: 11 },
});
