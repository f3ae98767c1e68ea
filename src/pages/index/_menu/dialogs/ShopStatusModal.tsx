import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { PictureDialog, type PictureDialogProps } from '#/components/PictureDialog';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import type { DialogChoice } from '#/kit/Box';
import { type } from '#/kit/type';
import { Unasked } from '#/kit/Unasked';
import { isMadeFresh } from '#/rules/bag/records';
import type { ComboCategory } from '#/rules/menu/productDetail';
import { generateBusinessTimeTip } from '#/rules/shop/businessTime';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { useLang, useStores } from '#/store/context';
import type { CurrentShop } from '#/store/currentShop';
import { commonTexts } from '#/texts/common';
import { changePartyShop } from '../party/changePartyShop';

const busyPicture = '/img/common/limit-icon.gif';

type Question = Omit<PictureDialogProps, 'close' | 'onClose'>;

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
 * Tells that the shop can't serve as usual, and offers another one. Once dismissed, the question
 * stays hidden until the shop or its state changes.
 */
export const ShopStatusModal = observer((props: Props) => {
  const { isParty = false, shop, orderState = 0, comboData } = props;
  const texts = useLang('index');
  const stores = useStores();
  const state = getShopState(shop ?? {}, orderState);
  const occasion = `${shop?.id}/${state}`;
  const [told, setTold] = useState({ occasion: '', isClosed: false });
  if (!shop) return null;
  if (told.occasion !== occasion) {
    // Drinks that the shop can't make now leave the bag, with a message of their own.
    const { list } = stores.shoppingBagStore.bagOf(isParty);
    const isClosed = state === ShopState.BusySupportPreMade && list.some(isMadeFresh);
    setTold({ occasion, isClosed });
  }
  if (told.isClosed) return null;

  const close = () => setTold({ occasion, isClosed: true });
  const choice = (text: string | undefined, open: () => void) => ({
    text,
    onPress: () => {
      close();
      open();
    },
  });
  const isDelivered = orderState === 1;
  const stay = { text: texts.index_stay_current, onPress: close };
  const switchShop = choice(texts.index_switch_shop, () => {
    if (isParty) changePartyShop(stores);
    else Navigator.to(isDelivered ? routes.chooseTakeawayStore : routes.chooseShop);
  });
  const showCombos = choice(texts.index_shop_appointment_order, () =>
    AppEvents.getInstance().events.trigger(eventNames.maiZengAnchor, comboData?.id ?? 0),
  );
  const getDelivery = choice(texts.index_go_takeaway, () => Navigator.to(routes.shoppingAddress));
  /** Only pickup customers are told to try another shop. */
  const isUsual = !isDelivered && shop.shop_type !== 'VY';
  const answersOfBusy = (other: DialogChoice, proposed: DialogChoice) =>
    isDelivered ? { proposed: { text: texts.common_i_know, onPress: close } } : { other, proposed };

  const questions: Partial<Record<ShopState, Question>> = {
    [ShopState.OutOfService]: {
      picture: '/img/index/content_img_rest.png',
      title: texts.index_shop_status_tip1,
      children: <Hours shop={shop} />,
      other: stay,
      proposed: switchShop,
    },
    [ShopState.SupportAppointment]: {
      picture: '/img/index/content_img_order.png',
      title: texts.index_shop_status_tip2,
      hasLongTitle: true,
      other: switchShop,
      proposed: showCombos,
    },
    [ShopState.Busy]: {
      picture: busyPicture,
      title: isUsual ? texts.index_shop_busy_title_normal_take : texts.index_shop_busy_title,
      children: (
        <Advice text={isUsual ? texts.index_shop_busy_tip_take : texts.index_shop_busy_tip} />
      ),
      ...answersOfBusy(stay, switchShop),
    },
    [ShopState.BusySupportPreMade]: {
      picture: busyPicture,
      title: isUsual ? texts.index_making_busy_normal : texts.index_making_busy,
      children: (
        <Advice
          text={
            isUsual ? texts.index_busy_but_for_fresh_tip_normal : texts.index_busy_but_for_fresh_tip
          }
        />
      ),
      ...answersOfBusy(switchShop, { text: texts.index_go_order, onPress: close }),
    },
    // A group order can't change from pickup to delivery.
    [ShopState.OnlyTakeaway]:
      isDelivered || isParty
        ? undefined
        : {
            picture: '/img/index/ic_defualt_shouhuo_dizhi_n.png',
            title: texts.index_shop_only_takeaway,
            children: <Advice text={texts.index_shop_only_takeaway_tip} />,
            other: stay,
            proposed: getDelivery,
          },
  };
  const question = questions[state];
  if (!question) return null;
  return (
    <Unasked>
      <PictureDialog {...question} close={{ text: commonTexts.close, onPress: close }} />
    </Unasked>
  );
});

const Advice = ({ text }: { text?: string }) => <Text style={styles.advice}>{text}</Text>;

const Hours = ({ shop }: { shop: CurrentShop }) => (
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
);

const styles = createStyles({
  advice: { ...type.text, marginTop: 8, marginHorizontal: 20, textAlign: 'center' },
  hours: { marginTop: 8, marginHorizontal: 20, gap: 2 },
  line: { ...type.text, textAlign: 'center' },
  strong: { fontWeight: '600', color: colors.link },
});
