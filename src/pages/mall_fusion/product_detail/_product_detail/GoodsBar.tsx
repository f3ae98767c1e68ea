import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { settings } from '#/config/settings';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { openStore } from '#/pages/mall_fusion/_goods/AnsweredByStore';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { goodsTexts } from '#/texts/goods';
import type { OfferedGoods } from './offeredGoods';

interface Props {
  goods: OfferedGoods;
  isDelivered: boolean;
  /** Buys the goods immediately or adds them to the bag. */
  buy: (isAtOnce: boolean) => void;
}

interface EntryProps {
  icon: string;
  text?: string;
  onPress: () => void;
}

const Entry = ({ icon, text, onPress }: EntryProps) => (
  <Tappable style={styles.entry} onPress={onPress}>
    <Icon src={`/img/mall/${icon}.png`} style={styles.icon} />
    <Text numberOfLines={1} style={styles.entryText}>
      {text}
    </Text>
  </Tappable>
);

/** Buttons to buy the goods, or the reason why they aren't available. */
export const GoodsBar = observer(({ goods, isDelivered, buy }: Props) => {
  const texts = useLang('mall_fusion');
  const { shoppingBagStore: bags, user } = useStores();
  const { isSeckill, wxItem } = goods;
  const isSold = wxItem.isShelf === 1;
  const obstacles = [
    // Flash sales are delivered by courier, regardless of the shop.
    {
      isThere: !isSeckill && !bags.sellsMallGoods,
      reason: texts.mall_fusion_not_supported_the_moment,
    },
    { isThere: !isDelivered, reason: texts.mall_fusion_not_dilivery },
    { isThere: !isSold, reason: texts.mall_fusion_unshelf },
    { isThere: !(wxItem.itemStock > 0), reason: texts.mall_fusion_sold_out },
  ];
  const obstacle = obstacles.find(({ isThere }) => isThere);

  const atOnce = {
    text: isSeckill ? goodsTexts.saleNow : texts.mall_fusion_purchase_now,
    onPress: () => buy(true),
  };
  const intoBag = {
    kind: 'second' as const,
    text: texts.mall_fusion_add_to_bag,
    onPress: () => buy(false),
  };
  const purchases = isSeckill ? [atOnce] : [intoBag, atOnce];

  const askForHelp = () =>
    user.checkLoginPipeline({
      isCheckApi: false,
      loginCallBack: () =>
        Navigator.to(
          url(routes.webview, { url: settings.serviceWebChat, title: texts.mall_fusion_service }),
        ),
    });

  return (
    <Foot style={styles.bar}>
      <Entry
        icon="store_brh_home_page_normal"
        text={texts.mall_fusion_go_main}
        onPress={openStore}
      />
      <Entry
        icon="store_brh_service_normal"
        text={texts.mall_fusion_service}
        onPress={askForHelp}
      />
      <View style={styles.ways}>
        {obstacle ? (
          <Button disabled text={obstacle.reason} style={styles.way} />
        ) : (
          purchases.map((way) => <Button key={way.text} {...way} style={styles.way} />)
        )}
      </View>
    </Foot>
  );
});

const styles = createStyles({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  entry: { width: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center', gap: 2 },
  icon: { width: 22, height: 22 },
  entryText: { ...type.mark, color: colors.text },
  ways: { flex: 1, flexDirection: 'row', gap: 6, marginLeft: 6 },
  /** As wide as its text, plus a share of the remaining space. */
  way: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 4 },
});
