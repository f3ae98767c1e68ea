import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { DefaultThemeInfo } from '#/api/records/theme';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';

export const MissionCenterCard = observer(({ cover }: { cover?: DefaultThemeInfo }) => {
  const { user } = useStores();
  const texts = useLang('my');
  const open = () =>
    void user.checkLoginPipeline({ loginCallBack: () => Navigator.to(routes.missionCenter) });
  return (
    <Tappable style={styles.card} onPress={open}>
      <View style={styles.words}>
        <Text style={styles.title}>{texts.member_mission_center}</Text>
        <Text aria-hidden style={styles.subtitle}>
          MISSION CENTER
        </Text>
      </View>
      {cover?.areaTwoUrl ? (
        <PlainImage uri={cover.areaTwoUrl} style={styles.picture} />
      ) : (
        <Icon src="/img/my/me_img_mall.png" style={styles.picture} />
      )}
      <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
    </Tappable>
  );
});

const styles = createStyles({
  card: {
    marginTop: 12,
    marginHorizontal: 16,
    paddingVertical: 10,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 8,
    backgroundColor: '#fff',
  },
  words: { flex: 1, gap: 2 },
  title: type.item,
  subtitle: { ...type.mark, letterSpacing: 1 },
  picture: { width: 52, height: 52, borderRadius: 8 },
  arrow: { width: 16, height: 16, marginLeft: 8 },
});
