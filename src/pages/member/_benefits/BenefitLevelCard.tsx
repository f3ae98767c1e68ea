import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { MemberClubInfo } from '#/api/records/member';
import { LevelBar } from '#/components/LevelBar';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { memberNameOf, ordinaryLevelOf } from './benefits';

export type Tier = 'star' | 'vy';

interface Props {
  /** Paid members have both tiers and can switch between them. */
  isPaid: boolean;
  club: MemberClubInfo;
  tier: Tier;
  onChoose: (tier: Tier) => void;
  onAsk: () => void;
}

export const BenefitLevelCard = observer(({ isPaid, club, tier, onChoose, onAsk }: Props) => {
  const texts = useLang('member');
  const isStar = isPaid && tier === 'star';
  const level = ordinaryLevelOf(club);
  const [exp, max] = isStar
    ? [club.starLevelExp, club.starLevelExpMax]
    : [club.levelExp, club.levelExpMax];
  const label = isStar ? texts.member_benefits_star_exp : texts.member_benefits_vy_exp;
  const tabs = [
    ['star', club.starLevelExp, texts.member_star_exp],
    ['vy', club.levelExp, texts.member_vy_exp],
  ] as const;
  return (
    <View style={styles.card}>
      <View style={styles.top}>
        <View style={styles.ground}>
          <Icon
            src={`/img/my/member_benefits/me_rights_img_${isStar ? 'star' : 'vy'}.png`}
            style={styles.picture}
          />
        </View>
        {(isStar || level > 0) && (
          <Tappable style={styles.level} onPress={onAsk}>
            <Text style={styles.levelText}>
              {isStar ? memberNameOf(club.starLevel) : `Lv.${level}`}
            </Text>
            <Icon src="/img/my/icon_about.png" style={styles.about} />
          </Tappable>
        )}
        <Text style={styles.exp}>{together(label, `${exp}/${max}`)}</Text>
        <LevelBar value={exp} max={max} />
      </View>
      {isPaid && (
        <View role="tablist" style={styles.tabs}>
          {tabs.map(([name, value, title]) => (
            <Tappable
              key={name}
              role="tab"
              aria-selected={name === tier}
              style={styles.tab}
              onPress={() => onChoose(name)}
            >
              {name === tier && <View style={styles.pointer} />}
              <Text style={styles.value}>{value}</Text>
              <Text style={styles.caption}>{title}</Text>
            </Tappable>
          ))}
        </View>
      )}
    </View>
  );
});

const styles = createStyles({
  card: { marginHorizontal: 16, borderRadius: 10, overflow: 'hidden', backgroundColor: '#fff' },
  top: { minHeight: 130, padding: 20, justifyContent: 'flex-end', gap: 8 },
  ground: { position: 'absolute', inset: 0 },
  picture: { position: 'absolute', width: '100%', height: '100%' },
  level: { alignSelf: 'flex-start', flexDirection: 'row', alignItems: 'center', gap: 6 },
  levelText: { ...type.title, flexShrink: 1 },
  about: { width: 16, height: 16 },
  exp: { ...type.note, color: colors.ink },
  tabs: { flexDirection: 'row' },
  tab: { flex: 1, alignItems: 'center', gap: 2, paddingVertical: 14 },
  pointer: {
    position: 'absolute',
    top: 0,
    borderLeftWidth: 7,
    borderRightWidth: 7,
    borderTopWidth: 7,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderTopColor: '#E8C58F',
  },
  value: type.heading,
  caption: type.note,
});
