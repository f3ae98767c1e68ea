import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import type { ComboCategory } from '#/rules/menu/productDetail';
import { generateBusinessTimeTip } from '#/rules/shop/businessTime';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { useLang, useStores } from '#/store/context';
import type { CurrentShop } from '#/store/currentShop';
import { commonTexts } from '#/texts/common';
import { PictureDialog } from './PictureDialog';
import { changePartyShop } from './party/changePartyShop';

interface Props {
  /** The menu belongs to a group order. */
  isParty?: boolean;
  shop?: CurrentShop;
  /** 1 for delivery, 0 for pickup. */
  orderState?: 0 | 1;
  /** Combo meals that can be ordered in advance while the shop is closed. */
  comboData?: ComboCategory | null;
}

/**
 * Tells that the shop is closed. Once dismissed, it stays hidden until the shop or its state
 * changes.
 */
export const ShopStatusModal = observer((props: Props) => {
  const { isParty = false, shop = {}, orderState = 0, comboData } = props;
  const texts = useLang('index');
  const stores = useStores();
  const state = getShopState(shop, orderState);
  const occasion = `${shop.id}/${state}`;
  const [told, setTold] = useState({ occasion, isClosed: false });
  if (told.occasion !== occasion) setTold({ occasion, isClosed: false });
  const takesOrders = state === ShopState.SupportAppointment;
  if (told.isClosed || (state !== ShopState.OutOfService && !takesOrders)) return null;

  const close = () => setTold({ occasion, isClosed: true });
  const switchShop = () => {
    close();
    if (isParty) return changePartyShop(stores);
    Navigator.to(orderState === 0 ? routes.chooseShop : routes.chooseTakeawayStore);
  };
  const showCombos = () => {
    AppEvents.getInstance().events.trigger(eventNames.maiZengAnchor, comboData?.id ?? 0);
    close();
  };
  const toOther = { text: texts.index_switch_shop, onPress: switchShop };
  const cross = { text: commonTexts.close, onPress: close };

  if (takesOrders) {
    return (
      <PictureDialog
        picture="/img/index/content_img_order.png"
        title={texts.index_shop_status_tip2}
        hasLongTitle
        other={toOther}
        proposed={{ text: texts.index_shop_appointment_order, onPress: showCombos }}
        close={cross}
      />
    );
  }
  return (
    <PictureDialog
      picture="/img/index/content_img_rest.png"
      title={texts.index_shop_status_tip1}
      other={{ text: texts.index_stay_current, onPress: close }}
      proposed={toOther}
      close={cross}
    >
      <View style={styles.hours}>
        {generateBusinessTimeTip(shop.all_business_time_list).map((piece) => {
          const text = piece.trim();
          const isHours = /\d/.test(text);
          return text ? (
            <Text key={text} style={[styles.line, isHours && styles.strong]}>
              {text}
            </Text>
          ) : null;
        })}
      </View>
    </PictureDialog>
  );
});

const styles = createStyles({
  hours: { marginTop: 8, marginHorizontal: 20, gap: 2 },
  line: { ...type.text, textAlign: 'center' },
  strong: { fontWeight: '600', color: colors.link },
});
