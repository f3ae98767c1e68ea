import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { MissionMemberInfo } from '#/api/records/mission';
import type { DefaultThemeInfo } from '#/api/records/theme';
import { LevelBar } from '#/components/LevelBar';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { TextLink } from '#/kit/TextLink';
import { type } from '#/kit/type';
import { memberNameOf } from '#/pages/member/_benefits/benefits';
import { PlainImage } from '#/platform/PlainImage';
import { useLang, useStores } from '#/store/context';

interface Props {
  member?: MissionMemberInfo;
  /** Cover of the member card, whose picture is shown here, too. */
  cover?: DefaultThemeInfo;
}

export const MissionHeader = observer(({ member, cover }: Props) => {
  const { user } = useStores();
  const texts = useLang('mission_center');
  const { levelName = '--', exp = 0, expMax = 0, usableScore = 0, isStar } = member ?? {};
  const name = isStar ? memberNameOf(user.userInfo.star_level) : levelName;
  const hasCover = cover?.hasDefaultSkin === 0 && !!cover.areaTwoUrl;
  return (
    <View style={styles.header}>
      <View style={styles.about}>
        <Text style={styles.label}>{texts.mission_center_current_level}</Text>
        <Text style={styles.level}>{name}</Text>
        <Text style={styles.label}>
          {texts.mission_center_experience}: {exp}/{expMax}
        </Text>
        <LevelBar value={exp} max={expMax} />
        <TextLink
          text={`${texts.mission_center_current_points ?? ''}: ${usableScore}`}
          href={routes.myPoints}
        />
      </View>
      {hasCover ? (
        <PlainImage uri={cover.areaTwoUrl} style={styles.picture} />
      ) : (
        <Icon src="/img/my/me_img_mall.png" style={styles.picture} />
      )}
    </View>
  );
});

const styles = createStyles({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    marginTop: 8,
    padding: 16,
    backgroundColor: '#fff',
  },
  about: { flex: 1, gap: 6 },
  label: type.note,
  level: type.title,
  picture: { width: 108, height: 108, borderRadius: 8 },
});
