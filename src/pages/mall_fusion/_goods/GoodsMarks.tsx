import { observer } from 'mobx-react-lite';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import type { MallGoodsEntry } from '#/api/records/mall';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { useLang } from '#/store/context';
import { getMallActivityLabelText } from './MallActivityLabel';

export const OfferTag = ({ text }: { text?: string }) => (
  <Text numberOfLines={1} style={styles.tag}>
    {text}
  </Text>
);

export const ActivityTag = observer(({ activities }: Pick<MallGoodsEntry, 'activities'>) =>
  activities?.activityNo ? (
    <OfferTag text={getMallActivityLabelText(activities.martDiscountActivityRules)} />
  ) : null,
);

/** Fewer buyers are no argument. */
const many = 100;

export const Buyers = observer(({ count = 0 }: { count?: number }) => {
  const { mall_fusion_purchase_count } = useLang('mall_fusion');
  return count >= many ? (
    <Text numberOfLines={1} style={styles.buyers}>
      {LangStore.template(mall_fusion_purchase_count, { count })}
    </Text>
  ) : null;
});

/** Over the foot of a picture. */
export const SoldOutStrip = observer(({ style }: { style?: StyleProp<ViewStyle> }) => {
  const { mall_fusion_sold_out } = useLang('mall_fusion');
  return (
    <View style={[styles.strip, style]}>
      <Text style={styles.stripText}>{mall_fusion_sold_out}</Text>
    </View>
  );
});

/** Looks like a button; the whole card is one. */
export const AddMark = ({ isOff }: { isOff: boolean }) => (
  <Icon src={`/img/common/round_add_${isOff ? 'disabled' : 'normal'}.png`} style={styles.add} />
);

const styles = createStyles({
  tag: {
    ...type.mark,
    flexShrink: 1,
    paddingHorizontal: 4,
    borderWidth: 0.5,
    borderColor: colors.gold,
    borderRadius: 3,
    color: colors.link,
  },
  buyers: { ...type.mark, flexShrink: 1 },
  strip: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  stripText: { ...type.mark, color: '#fff' },
  add: { width: 22, height: 22 },
});
