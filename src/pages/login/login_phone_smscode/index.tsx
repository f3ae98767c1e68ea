import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { isLost } from '#/api/client';
import { getLogin_v2 } from '#/api/login';
import { getSmsCodeJava } from '#/api/user';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { MarkedText } from '#/kit/MarkedText';
import { type } from '#/kit/type';
import { marked, together } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { digitsOf, phoneOf } from '#/utils/digits';
import { Field, PhoneInput } from '../_login/fields';
import { CodeButton, lastZone, mainlandZone, track } from '../_login/shared';
import { UnbindWarningBox } from '../_login/UnbindWarningBox';

/** Seconds between two codes. */
const pause = 60;
/** Error code of the server: the phone number belongs to another account. */
const takenNumber = 505113;

/** Login with phone number and code on one page. */
export default class SmsCodeLoginPage extends Page {
  @observable accessor zone = mainlandZone;
  @observable accessor phone = '';
  @observable accessor smsCode = '';
  @observable accessor showUnbindWarm = false;
  @observable accessor isLoggingIn = false;
  /** The code may be used up by a login whose response was lost. */
  @observable accessor needsCode = false;

  override componentDidMount() {
    track(IEventName.LOGIN_STAGE, { login_stage_type: 'c' });
  }

  @action override componentDidShow() {
    this.zone = lastZone.code || mainlandZone;
  }

  /** Shows and reports errors of the app itself. */
  private async attempt<T>(run: () => Promise<T>) {
    try {
      return await run();
    } catch (error) {
      this.tell(this.texts('common').common_reload_failed);
      void ErrorMonitor.pointScriptError({ error, page: routes.loginPhoneSmscode.slice(1) });
      return undefined;
    }
  }

  private tell(title = '') {
    void UiFeedback.showToast({ title });
  }

  private get number() {
    return digitsOf(phoneOf(this.phone, this.zone));
  }

  private async sendCode() {
    const { zone, number: phone } = this;
    const { code, msg } = await getSmsCodeJava({ phone, zone, phoneHasError: true });
    this.tell(code === 0 ? this.texts('common').common_send_success : msg);
    if (code === 0) this.needCode(false);
    return code === 0;
  }

  @action private needCode(isNeeded: boolean) {
    this.needsCode = isNeeded;
  }

  @action private setLoggingIn(isLoggingIn: boolean) {
    this.isLoggingIn = isLoggingIn;
  }

  private async logIn() {
    const { zone, user, number: phone } = this;
    const smsCode = digitsOf(this.smsCode);
    const loginType = 'APP_CODE';
    this.setLoggingIn(true);
    const { code, data } = await getLogin_v2({ channel: 'A', phone, smsCode, loginType, zone });
    this.setLoggingIn(false);
    if (code === takenNumber) return this.warn(true);
    if (isLost(code)) this.needCode(true);
    if (code === 0 && data) user.completeLogin(data, { phone });
    if (code !== 0 || !data || data.guest) {
      return this.tell(this.texts('common').common_reload_failed);
    }
    if (this.isInView) Navigator.back(2);
    user.loginHandleCallBack();
    track(IEventName.LOGIN_GET_USER_INFO, { login_type: 'c' });
  }

  @action private warn(shown: boolean) {
    this.showUnbindWarm = shown;
  }

  render() {
    const { isLoggingIn } = this;
    const texts = this.texts('userCenter');
    const ready = !!this.phone && !!this.smsCode;
    return (
      <View style={styles.page}>
        <Icon src="/img/my/user_center/login_ico_head.png" style={styles.picture} />
        <PhoneInput
          value={this.phone}
          code={this.zone}
          placeholder={texts.center_phone_login_input1}
          onInput={action((text: string) => {
            this.phone = text;
          })}
        />
        <Field
          value={this.smsCode}
          placeholder={texts.center_phone_login_input2}
          inputMode="numeric"
          autoComplete="one-time-code"
          onChangeText={action((text: string) => {
            this.smsCode = text;
          })}
          after={
            <CodeButton
              pause={pause}
              isNeeded={this.needsCode}
              label={texts.center_phone_login_sms}
              sending={texts.loading_text}
              waiting={(seconds) => `${seconds}s`}
              disabled={!this.phone}
              send={async () => !!(await this.attempt(() => this.sendCode()))}
            />
          }
        />
        <Button
          text={isLoggingIn ? texts.common_loading : texts.center_phone_login_button}
          isAtWork={isLoggingIn}
          disabled={!ready}
          style={styles.button}
          onPress={() => void this.attempt(() => this.logIn())}
        />
        <Text style={styles.terms}>
          <MarkedText
            text={together(
              texts.center_phone_login_text1,
              marked('privacy', texts.center_entry_privacy2),
              texts.common_and,
              marked('service', texts.common_mini_guide),
            )}
            marks={{
              privacy: {
                style: styles.link,
                onPress: () => Navigator.to(routes.protocolPrivacy),
              },
              service: {
                style: styles.link,
                onPress: () => Navigator.to(routes.protocolNewRuleMember),
              },
            }}
          />
        </Text>
        {this.showUnbindWarm && <UnbindWarningBox onButton={() => this.warn(false)} />}
      </View>
    );
  }
}

const styles = createStyles({
  page: { flexGrow: 1, paddingTop: 24, paddingHorizontal: 28, paddingBottom: 32 },
  picture: { width: 80, height: 80, marginBottom: 28, alignSelf: 'center' },
  button: { marginTop: 36, marginBottom: 20 },
  terms: { ...type.note, textAlign: 'center' },
  link: { color: colors.link },
});
