import { observer } from 'mobx-react-lite';
import { type StyleProp, Text, type TextStyle } from 'react-native';
import type { MallGoodsEntry } from '#/api/records/mall';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { PictureStrip } from '#/kit/PictureStrip';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { useLang } from '#/store/context';
import { getMallActivityLabelText } from './MallActivityLabel';

export const OfferTag = observer(({ text }: { text?: string }) => (
  <Text numberOfLines={1} style={styles.tag}>
    {text}
  </Text>
));

export const ActivityTag = observer(({ activities }: Pick<MallGoodsEntry, 'activities'>) =>
  activities?.activityNo ? (
    <OfferTag text={getMallActivityLabelText(activities.martDiscountActivityRules)} />
  ) : null,
);

/** Smaller numbers of buyers aren't shown. */
const minShownBuyers = 100;

export const Buyers = observer(({ count = 0 }: { count?: number }) => {
  const { mall_fusion_purchase_count } = useLang('mall_fusion');
  return count >= minShownBuyers ? (
    <Text numberOfLines={1} style={styles.buyers}>
      {LangStore.template(mall_fusion_purchase_count, { count })}
    </Text>
  ) : null;
});

/** Strip over the lower edge of a picture. */
export const SoldOutStrip = observer(({ style }: { style?: StyleProp<TextStyle> }) => {
  const { mall_fusion_sold_out } = useLang('mall_fusion');
  return <PictureStrip text={mall_fusion_sold_out} style={style} />;
});

/** Only looks like a button, because the whole card is tappable. */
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
  add: { width: 22, height: 22 },
});
