import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { Navigator } from '../adapter/navigate';
import { UiFeedback } from '../adapter/uiFeedback';
import { WeChatSdk } from '../adapter/weChatSdk';
import { getLogin_v1 } from '../api/login';
import { fetchUserInfo } from '../api/user';
import { AppConfig } from '../config/appConfig';
import { colors } from '../config/colors';
import { url } from '../framework/address';
import { createStyles } from '../framework/units';
import { useLang, useStores } from '../store/context';
import { Icon } from './Icon';
import { ZvCommonBtn } from './ZvCommonBtn';

const enterPhone = (mode: 'login' | 'wechat') =>
  Navigator.to(url(AppConfig.routes.loginPhone, { type: 'phone', mode }));

/** The ways to log in. */
export const LoginButtons = observer(() => {
  const { user } = useStores();
  const texts = useLang('login');
  const [weChat, setWeChat] = useState(true);

  useEffect(() => {
    void WeChatSdk.isWXAppInstalled().then(setWeChat);
  }, []);

  const readUser = async () => {
    const { code, data } = await fetchUserInfo();
    if (code === 0) user.updateUser(data);
  };

  const logInByWeChat = async () => {
    if (!(await WeChatSdk.isWXAppInstalled())) {
      return UiFeedback.showToast({ title: texts.login_no_wechat ?? '' });
    }
    const { errCode, code: authCode } = await WeChatSdk.sendAuthRequest();
    if (errCode !== 0) return UiFeedback.showToast({ title: texts.login_refused ?? '' });
    const { code, data, msg } = await getLogin_v1({ loginType: 'AUTH_USER', authCode });
    if (code !== 0 || !data) return UiFeedback.showToast({ title: msg ?? '' });
    user.logIn(data);
    void readUser();
    if (data.guest) enterPhone('wechat');
    else user.loginHandleCallBack();
  };

  return (
    <View style={styles.ways}>
      <ZvCommonBtn
        btStyle="dark"
        text={texts.login_phone_and_email}
        onClick={() => enterPhone('login')}
      />
      {weChat && (
        <>
          <View style={styles.more}>
            <View style={styles.rule} />
            <Text style={styles.moreText}>{texts.login_more}</Text>
            <View style={styles.rule} />
          </View>
          <Pressable role="button" aria-label={texts.login_wechat} onPress={logInByWeChat}>
            <Icon src="/img/my/icon_wx.png" style={styles.icon} />
          </Pressable>
        </>
      )}
    </View>
  );
});

const styles = createStyles({
  ways: { alignSelf: 'stretch', alignItems: 'center' },
  more: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 24, marginBottom: 14 },
  rule: { width: 56, height: 1, backgroundColor: colors.line },
  moreText: { fontSize: 12, color: colors.quiet },
  icon: { width: 44, height: 44, borderRadius: 22 },
});
