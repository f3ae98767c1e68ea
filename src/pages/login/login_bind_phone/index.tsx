import { observableRef, runInAction } from 'mobx';
import { Image, Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { IEventName } from '#/config/analyticsEvents';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { getStorage, removeStorage } from '#/platform/storageUtil';
import { Tappable } from '#/platform/Tappable';
import { like } from '#/utils/shape';
import { Heading, track } from '../_login/shared';

const { loginUserData } = AppConfig.localStorageKeys;

interface Greeted {
  avatarUrl?: string;
  nickName?: string;
}

/** Greets somebody who has no phone number yet. Only mini-programs can tell the phone's own number. */
export default class BindPhoneLoginPage extends Page {
  @observableRef accessor greeted: Greeted = {};

  override async componentDidMount() {
    track(IEventName.LOGIN_STAGE, { login_stage_type: 'b' });
    const greeted = await getStorage(loginUserData, like<Greeted>({ nickName: '' }));
    if (!greeted) return;
    runInAction(() => {
      this.greeted = greeted;
    });
    await removeStorage(loginUserData);
  }

  render() {
    const { avatarUrl, nickName } = this.greeted;
    const texts = this.texts('userCenter');
    const avatar = avatarUrl || getSrc('/img/common/icon_avatar_default.png', -1);
    return (
      <View style={styles.page}>
        <Image style={styles.avatar} source={{ uri: avatar }} alt="" />
        <Heading
          title={LangStore.template(texts.center_bind_phone_text1, {
            name: nickName || texts.center_phone_nickname,
          })}
        >
          {texts.center_bind_phone_tips}
        </Heading>
        <View style={styles.grant}>
          <Text style={styles.grantText}>{texts.center_bind_phone_button1_alipay}</Text>
        </View>
        <Tappable
          role="link"
          style={styles.other}
          onPress={() => Navigator.to(AppConfig.routes.loginPhoneSmscode)}
        >
          <Text style={styles.otherText}>{texts.center_bind_phone_text2}</Text>
        </Tappable>
      </View>
    );
  }
}

const styles = createStyles({
  page: { flexGrow: 1, paddingTop: 32, paddingHorizontal: 28, paddingBottom: 32 },
  avatar: { width: 72, height: 72, marginBottom: 24, borderRadius: 36 },
  grant: {
    height: 50,
    marginTop: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: colors.disabled,
  },
  grantText: { fontSize: 16, fontWeight: '500', color: colors.quiet },
  other: { alignItems: 'center', marginTop: 8, padding: 16 },
  otherText: { fontSize: 15, lineHeight: 22, fontWeight: '500', color: colors.link },
});
