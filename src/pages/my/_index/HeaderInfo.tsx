import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { cardShadow } from './cardShadow';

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
      <Icon src="/img/my/member_overseas_bg.png" style={styles.ground} />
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
  header: { height: 380 },
  ground: { width: '100%', height: 360 },
  card: {
    position: 'absolute',
    bottom: 0,
    left: 16,
    right: 16,
    height: 88,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    borderTopLeftRadius: 8,
    borderTopRightRadius: 8,
    backgroundColor: '#fff',
    ...cardShadow,
  },
  avatar: { width: 60, height: 60, borderRadius: 30 },
  name: { ...type.heading, flex: 1, fontWeight: '500' },
  arrow: { width: 16, height: 16 },
});
