import { observableRef, runInAction } from 'mobx';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { IEventName } from '#/config/analyticsEvents';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { together } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { getStorage, removeStorage } from '#/platform/storageUtil';
import { like } from '#/utils/shape';
import { Heading, LoginRoom, track } from '../_login/shared';

const { loginUserData } = localStorageKeys;

interface Greeted {
  avatarUrl?: string;
  nickName?: string;
}

/**
 * Welcomes a customer without a phone number. Only mini-programs can read the phone's own number.
 */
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
      <LoginRoom>
        <PlainImage style={styles.avatar} uri={avatar} />
        <Heading
          title={together(texts.center_bind_phone_text1, nickName || texts.center_phone_nickname)}
        >
          {texts.center_bind_phone_tips}
        </Heading>
        <Button disabled text={texts.center_bind_phone_button1_alipay} style={styles.grant} />
        <Button
          kind="quiet"
          text={texts.center_bind_phone_text2}
          onPress={() => Navigator.to(routes.loginPhoneSmscode)}
        />
      </LoginRoom>
    );
  }
}

const styles = createStyles({
  avatar: { width: 72, height: 72, marginBottom: 24, borderRadius: 36 },
  grant: { marginTop: 44, marginBottom: 8 },
});
