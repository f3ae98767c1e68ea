import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { isUnlocked, type MemberBenefitGroup, type MemberBenefitItem } from './benefits';

interface Props {
  group: MemberBenefitGroup;
  /** Of the paid membership. */
  starLevel: number;
  tip?: string;
  onClickItem?: (item: MemberBenefitItem) => void;
}

/** Benefits side by side; grey are those that the member's level doesn't reach. */
export const BenefitItemGrid = observer(({ group, tip, starLevel, onClickItem }: Props) => {
  const texts = useLang('member');
  return (
    <View style={styles.group}>
      <Text role="heading" style={styles.heading}>
        {texts[group.title]}
      </Text>
      {!!tip && <Text style={styles.tip}>{tip}</Text>}
      <View style={styles.grid}>
        {group.data.map((item) => {
          const has = isUnlocked(group, item, starLevel);
          return (
            <Tappable
              key={item.title}
              disabled={!onClickItem}
              style={styles.item}
              onPress={() => onClickItem?.(item)}
            >
              <Icon src={`${item.icon}${has ? '' : '_dis'}.png`} style={styles.icon} />
              <Text style={[styles.name, !has && styles.locked]}>{texts[item.title]}</Text>
            </Tappable>
          );
        })}
      </View>
    </View>
  );
});

const styles = createStyles({
  group: { marginTop: 10, padding: 16, backgroundColor: '#fff' },
  heading: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.ink },
  tip: { marginTop: 8, fontSize: 13, lineHeight: 18, color: colors.quiet },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginTop: 16, rowGap: 18 },
  item: { width: '33.33%', alignItems: 'center', gap: 8, paddingHorizontal: 4 },
  icon: { width: 36, height: 36 },
  name: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: colors.ink },
  locked: { color: colors.quiet },
});
