import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Bar } from '#/kit/SkeletonBars';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { shopDistance } from '#/rules/shop/distance';
import { useLang } from '#/store/context';
import type { ShopInfo } from './RoomShop';

export const ModeTag = observer(({ isTakeaway }: { isTakeaway: boolean }) => {
  const { index_takeaway, index_self_pick } = useLang('index');
  return <Text style={styles.tag}>{isTakeaway ? index_takeaway : index_self_pick}</Text>;
});

interface Props {
  info?: ShopInfo;
  isTakeaway: boolean;
  /** The master can change the shop. */
  isMaster: boolean;
  onPress: () => void;
}

export const ShopLine = observer(({ info, isTakeaway, isMaster, onPress }: Props) => {
  return (
    <Tappable style={styles.line} onPress={onPress}>
      <Icon src="/img/order/store-logo.png" style={styles.logo} />
      {info ? (
        <View style={styles.words}>
          <View style={styles.nameLine}>
            <Text numberOfLines={1} style={styles.name}>
              {info.shopName}
            </Text>
            {isMaster && <Arrow />}
          </View>
          <Text style={styles.distance}>{shopDistance(info.shopDistance)}</Text>
        </View>
      ) : (
        <View aria-busy style={[styles.words, styles.bars]}>
          <Bar width={130} />
          <Bar width={80} height={12} />
        </View>
      )}
      <ModeTag isTakeaway={isTakeaway} />
    </Tappable>
  );
});

export const Arrow = () => <Icon src="/img/party/icon-arrow-gary.png" style={styles.arrow} />;

const styles = createStyles({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  logo: { width: 40, height: 40, borderRadius: 8 },
  words: { flex: 1, gap: 2 },
  bars: { gap: 8 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  name: { ...type.item, flexShrink: 1 },
  distance: type.note,
  arrow: { width: 14, height: 14 },
  tag: {
    ...type.note,
    paddingHorizontal: 8,
    borderRadius: 4,
    lineHeight: 20,
    color: colors.link,
    backgroundColor: '#FBF3EA',
  },
});
