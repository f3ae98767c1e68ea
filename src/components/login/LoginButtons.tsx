import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { WeChatSdk } from '#/adapter/weChatSdk';
import { getLogin_v1 } from '#/api/login';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { Spinner } from '#/kit/Spinner';
import { type } from '#/kit/type';
import { isAppInView } from '#/platform/appReturn';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import type { User } from '#/store/user';
import { loginTexts } from '#/texts/login';
import { rest } from '#/utils/asyncUtil';

const enterPhone = (mode: 'login' | 'wechat') =>
  Navigator.to(url(routes.loginPhone, { type: 'phone', mode }));

/** Waits until the customer has been in this app for about three seconds. */
async function threeSecondsHere() {
  for (let seconds = 0; seconds < 3; ) {
    await rest(1000);
    if (isAppInView()) seconds += 1;
  }
}

async function logInByWeChat(user: User, setIsAtWork: (isAtWork: boolean) => void) {
  if (!(await WeChatSdk.isWXAppInstalled())) {
    return UiFeedback.showToast({ title: loginTexts.noWechat });
  }
  const { token } = user.getToken();
  const response = WeChatSdk.sendAuthRequest();
  // Customers who come back without a decision get no response, and need the button again.
  await Promise.race([response, threeSecondsHere()]);
  setIsAtWork(false);
  const { errCode, code: authCode } = await response;
  if (user.hasLoggedInSince(token)) return;
  if (errCode !== 0) return UiFeedback.showToast({ title: loginTexts.refused });
  setIsAtWork(true);
  const { code, data, msg } = await getLogin_v1({ loginType: 'AUTH_USER', authCode });
  if (code !== 0 || !data) return UiFeedback.showToast({ title: msg ?? '' });
  if (user.hasLoggedInSince(token)) return;
  user.logIn(data);
  if (data.guest) return enterPhone('wechat');
  user.loginHandleCallBack();
}

export const LoginButtons = observer(() => {
  const { user } = useStores();
  const texts = useLang('login');
  const [weChat, setWeChat] = useState(true);
  const [isAtWork, setIsAtWork] = useState(false);

  useEffect(() => {
    void WeChatSdk.isWXAppInstalled().then(setWeChat);
  }, []);

  const pressWeChat = async () => {
    if (isAtWork) return;
    setIsAtWork(true);
    await logInByWeChat(user, setIsAtWork).finally(() => setIsAtWork(false));
  };

  return (
    <View style={styles.ways}>
      <Button text={texts.login_phone_and_email} onPress={() => enterPhone('login')} />
      {weChat && (
        <>
          <View style={styles.more}>
            <View style={styles.rule} />
            <Text style={styles.moreText}>{texts.login_more}</Text>
            <View style={styles.rule} />
          </View>
          <Tappable
            aria-label={loginTexts.wechat}
            aria-busy={isAtWork}
            onPress={() => void pressWeChat()}
          >
            {isAtWork ? (
              <Spinner aria-hidden size="large" style={styles.icon} />
            ) : (
              <Icon src="/img/my/icon_wx.png" style={styles.icon} />
            )}
          </Tappable>
        </>
      )}
    </View>
  );
});

const styles = createStyles({
  ways: { alignSelf: 'stretch', alignItems: 'center' },
  more: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 24, marginBottom: 14 },
  rule: { width: 56, height: 1, backgroundColor: colors.line },
  moreText: type.note,
  icon: { width: 44, height: 44, borderRadius: 22 },
});
