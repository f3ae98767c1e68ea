import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';

/** Picture and name of the customer, or a link to the login. */
export const HeaderInfo = observer(() => {
  const { user } = useStores();
  const texts = useLang('common');
  const { loginStatus, userInfo } = user;
  const avatar = loginStatus
    ? user.avatar || '/img/my/me_img_head_login.png'
    : '/img/my/me_img_head_not_login.png';

  const openProfile = () =>
    void user.checkLoginPipeline({
      loginCallBack: () => Navigator.to(routes.personProfile),
    });

  return (
    <View style={styles.header}>
      <View style={styles.ground}>
        <Icon src="/img/my/member_overseas_bg.png" style={styles.picture} />
      </View>
      <Tappable style={styles.card} onPress={openProfile}>
        <Icon src={avatar} style={styles.avatar} />
        <Text style={styles.name} numberOfLines={1}>
          {loginStatus ? userInfo.name : texts.login}
        </Text>
        <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  header: { flexGrow: 1, minHeight: 380, justifyContent: 'flex-end' },
  /** Reaches behind the rounded corners of the card. */
  ground: { position: 'absolute', top: 0, left: 0, right: 0, bottom: 68 },
  picture: { width: '100%', height: '100%' },
  card: {
    height: 96,
    paddingTop: 8,
    paddingHorizontal: 24,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: '#fff',
  },
  avatar: { width: 60, height: 60, borderRadius: 30 },
  name: { ...type.heading, flex: 1, fontWeight: '500' },
  arrow: { width: 16, height: 16 },
});
