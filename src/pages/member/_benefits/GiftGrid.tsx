import { Text, View } from 'react-native';
import type { NebbixCardOffer } from '#/api/records/membership';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { openingGifts } from './gifts';

interface Props {
  gifts: NebbixCardOffer['coupons'];
  onOpen?: (index: number) => void;
}

/** What comes with the paid membership at once. */
export const GiftGrid = ({ gifts, onOpen }: Props) => (
  <View style={styles.grid}>
    {gifts.slice(0, openingGifts.length).map(({ name, amount }, index) => (
      <Tappable key={name} disabled={!onOpen} style={styles.gift} onPress={() => onOpen?.(index)}>
        <Icon
          src={`/img/my/member_benefits/icon_gift_${openingGifts[index]?.icon}.png`}
          style={styles.icon}
        />
        <Text style={styles.name}>
          {name}
          <Text style={styles.amount}> x{amount}</Text>
        </Text>
      </Tappable>
    ))}
  </View>
);

const styles = createStyles({
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 16 },
  gift: { width: '33.33%', alignItems: 'center', gap: 8, paddingHorizontal: 4 },
  icon: { width: 44, height: 44 },
  name: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: colors.ink },
  amount: { fontWeight: '600', color: colors.gold },
});
