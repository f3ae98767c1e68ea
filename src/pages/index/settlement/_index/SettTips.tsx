import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { createStyles, textScale, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { SwiperAdapter } from '#/kit/SwiperAdapter';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { type ModeType, modeType } from '#/rules/checkout/records';
import { useLang, useStores } from '#/store/context';
import { checkoutTexts } from '#/texts/checkout';
import { commonTexts } from '#/texts/common';

interface Props {
  selectMode: ModeType;
  /** Whether the order has drinks. */
  zolveaGoods: boolean;
  /** Whether the order has goods of the department store. */
  mallGoods: boolean;
}

const height = 40;
const width = 299;

/** Tips about the order. Once closed, they return only when they change. */
export const SettTips = observer(({ selectMode, zolveaGoods, mallGoods }: Props) => {
  const texts = useLang('settlement');
  const { shop } = useStores().shoppingBagStore;
  const [closed, setClosed] = useState('');

  const noCoupons = AppConfig.isHKshop(shop.city_code)
    ? texts.sett_no_vip
    : checkoutTexts.noCoupons;
  const tips = [
    zolveaGoods && !AppConfig.isMainland(shop) && noCoupons,
    selectMode === modeType.TAKEOUT && zolveaGoods && checkoutTexts.contactless,
    mallGoods && !zolveaGoods && checkoutTexts.byCourier,
    mallGoods && zolveaGoods && checkoutTexts.partlyByCourier,
  ].filter((tip): tip is string => !!tip);
  const told = tips.join();
  const barHeight = u(height) * textScale();
  if (closed && closed !== told) setClosed('');
  if (!told || closed === told) return null;

  return (
    <View style={[styles.bar, { height: barHeight }]}>
      <SwiperAdapter
        key={told}
        vertical
        circular
        autoplay={tips.length > 1}
        interval={4000}
        width={u(width)}
        height={barHeight}
      >
        {tips.map((tip) => (
          <View key={tip} style={[styles.tip, { height: barHeight }]}>
            <Text numberOfLines={2} style={styles.text}>
              {tip}
            </Text>
          </View>
        ))}
      </SwiperAdapter>
      <Tappable aria-label={commonTexts.close} hitSlop={15} onPress={() => setClosed(told)}>
        <Icon src="/img/common/close-icon.png" style={styles.close} />
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  bar: {
    marginHorizontal: 12,
    marginTop: 10,
    paddingLeft: 16,
    paddingRight: 12,
    borderRadius: 12,
    overflow: 'hidden',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: colors.hint,
  },
  tip: { width, justifyContent: 'center' },
  text: { ...type.note, color: colors.link },
  close: { width: 14, height: 14 },
});
