import { action, observable } from 'mobx';
import { View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { signAgreements } from '#/api/agreement';
import {
  bindEmailApi,
  getLogin_v1,
  getLogin_v2,
  type LoginFields,
  replaceEmail,
  replacePhone,
} from '#/api/login';
import { bindPoneJava, getUserInfoJava } from '#/api/user';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { currentPages } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { MarkedText } from '#/kit/MarkedText';
import { codeLength, VerifyCodeBoxes } from '#/kit/VerifyCodeBoxes';
import { LangStore } from '#/lang/langStore';
import { marked, together } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { digitsOf } from '#/utils/digits';
import { CodeButton, Heading, isLogin, LoginRoom, onLogin, sendCode } from '../_login/shared';

/** Seconds between two codes. */
const pause = 120;

/** Asks for the verification code, then logs in or saves the contact. */
export default class VerCodePage extends Page<RouteParams['/pages/login/ver_code/index']> {
  @observable accessor code = '';
  private waiting = false;

  override componentDidMount() {
    const leave = () => {
      if (!this.waiting && this.isInView) this.leave();
    };
    if (isLogin(this.params.mode)) this.listen(onLogin(this.user, leave));
  }

  @action private write(text: string) {
    this.code = digitsOf(text);
    if (this.code.length === codeLength) void this.submit();
  }

  private async submit() {
    if (this.waiting) return;
    this.waiting = true;
    const { code } = this;
    const { mode } = this.params;
    if (mode === 'change') await this.replace();
    else if (mode === 'bind') await this.bind();
    else await this.logIn();
    this.waiting = false;
    // The customer may have corrected the code while it was being checked.
    const isCorrected = this.code !== code && this.code.length === codeLength;
    if (isCorrected && this.isInView) void this.submit();
  }

  private async logIn() {
    const { type, value, mode, zone = '' } = this.params;
    const contact: LoginFields =
      type === 'email'
        ? { channel: 'E', loginType: 'EMAIL_CODE', phone: null, email: value }
        : { channel: 'A', loginType: 'APP_CODE', phone: value, email: null };
    const logIn = mode === 'wechat' ? getLogin_v2 : getLogin_v1;

    void UiFeedback.showLoading({ title: `${this.texts('login').landing ?? ''}...` });
    const smsCode = this.code;
    const { code, data, msg } = await logIn({ ...contact, smsCode, zone });
    if (code !== 0 || !data) {
      if (this.code === smsCode) this.write('');
      return UiFeedback.showToast({ title: msg ?? '' });
    }
    const { user } = this;
    user.logIn(data, { phone: '', email: '', [type]: value });
    void signAgreements(user.agreements);
    const known = await getUserInfoJava();
    if (known.code === 0) user.updateUser(known.data);
    UiFeedback.hideLoading();
    this.leave();
    user.loginHandleCallBack();
  }

  private async replace() {
    const { type, value, zone = '' } = this.params;
    void UiFeedback.showLoading({ title: `${this.texts('login').sending_text ?? ''}...` });
    const { code, msg } = await (type === 'email'
      ? replaceEmail(value, this.code)
      : replacePhone(value, this.code, zone));
    if (code !== 0) return UiFeedback.showToast({ title: msg ?? '' });
    UiFeedback.hideLoading();
    this.user.updateUser({ [type]: value });
    if (this.isInView) Navigator.tab(AppConfig.routes.my);
  }

  private async bind() {
    const { type, value } = this.params;
    void UiFeedback.showLoading({ title: `${this.texts('login').sending_text ?? ''}...` });
    const { code, msg } = await (type === 'email'
      ? bindEmailApi({ email: value, smsCode: this.code })
      : bindPoneJava({ phone: value, smsCode: this.code, phoneHasError: false }));
    if (code !== 0) return UiFeedback.showToast({ title: msg ?? '' });
    const bound = type === 'email' ? { bindEmail: true } : { bindPhone: true };
    this.user.updateUser({ ...bound, [type]: value });
    void UiFeedback.showToast({ title: this.texts('common').common_success ?? '' });
    this.leave();
  }

  /** Goes back past the page that asked for the phone number or e-mail address. */
  private leave() {
    if (this.isInView) Navigator.back(2);
    else if (`/${currentPages().at(-1)?.path}` === AppConfig.routes.loginPhone) Navigator.back();
  }

  render() {
    const { type, value, zone = '' } = this.params;
    const texts = this.texts('login');
    return (
      <LoginRoom>
        <Heading title={texts.login_input_captcha}>
          <MarkedText
            text={together(texts.login_captcha_send_to, marked('value', value))}
            marks={{ value: { style: styles.value } }}
          />
        </Heading>
        <View style={styles.code}>
          <VerifyCodeBoxes
            value={this.code}
            label={texts.login_input_captcha}
            handleChangeInput={(text) => this.write(text)}
          />
        </View>
        <View style={styles.again}>
          <CodeButton
            after={pause}
            pause={pause}
            label={texts.login_resent_vercode}
            waiting={(second) => LangStore.template(texts.login_resend_countdown, { second })}
            send={() => sendCode(type, value, zone, texts.sending_text)}
          />
        </View>
      </LoginRoom>
    );
  }
}

const styles = createStyles({
  value: { fontWeight: '600', color: colors.ink },
  code: { marginTop: 40 },
  again: { alignItems: 'flex-start', marginTop: 28 },
});
