import { action, autorun, observable } from 'mobx';
import { Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { forgetPages, keepPages } from '#/adapter/leftPages';
import { Navigator } from '#/adapter/navigate';
import { signAgreements } from '#/api/agreement';
import { type ApiResponse, asksForLogin, isBusy, isLost } from '#/api/client';
import { bindEmailApi, getLogin_v1, getLogin_v2, replaceEmail, replacePhone } from '#/api/login';
import type { Agreement } from '#/api/records/agreement';
import type { LoginResult } from '#/api/records/login';
import { bindPoneJava } from '#/api/user';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { splitAddress } from '#/framework/address';
import { currentPages } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import { Button } from '#/kit/Button';
import { MarkedText } from '#/kit/MarkedText';
import { textStyles } from '#/kit/type';
import { codeLength, VerifyCodeBoxes } from '#/kit/VerifyCodeBoxes';
import { LangStore } from '#/lang/langStore';
import { marked, together } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { loginTexts } from '#/texts/login';
import { digitsOf } from '#/utils/digits';
import { like } from '#/utils/shape';
import {
  CodeButton,
  Heading,
  isLogin,
  LoginRoom,
  onLogin,
  Pending,
  sendCode,
} from '../_login/shared';

/** Seconds between two codes. */
const pause = 120;

/** Milliseconds for which the server accepts a code. */
const validFor = 5 * 60_000;

interface Sent {
  /** When the last code was sent. */
  sentAt: number;
  /** What a lost response leaves open: whether the last code was sent, or whether it is used up. */
  doubt?: 'sent' | 'used';
  /** Those that the customer accepts with this login. */
  agreements: Agreement[];
}
const storedSent = like<Sent>({ sentAt: 0, agreements: [{ type: 0, path: '' }] });

/** Asks for the verification code, then logs in or saves the contact. */
export default class VerCodePage extends Page<RouteParams['/pages/login/ver_code/index']> {
  @observable accessor code = '';
  @observable accessor isChecking = false;
  /** Why the typed code was neither accepted nor refused. */
  @observable accessor obstacle = '';
  /** What the page knew before a reload or a restart of the app. */
  private readonly earlier = this.keeps(storedSent, () => {
    const { sentAt, doubt, user } = this;
    return { sentAt, doubt, agreements: user.agreements };
  });
  @observable accessor sentAt: number = this.earlier?.sentAt ?? Date.now();
  @observable accessor doubt: Sent['doubt'] = this.earlier
    ? this.earlier.doubt
    : this.params.isUnsure && 'sent';

  override componentDidMount() {
    const leave = () => this.leave();
    if (isLogin(this.params.mode)) this.listen(onLogin(this.user, leave));
    else this.onCustomerChange(leave);
    if (this.earlier) this.user.setAgreements(this.earlier.agreements);
    // Only home is kept of the pages below: others may need the shop, which phones don't store.
    const home = { ...splitAddress(routes.home), key: routes.home };
    const pages = [home, ...currentPages().slice(-2)];
    this.listen({ remove: autorun(() => void keepPages(this.sentAt + validFor, pages)) });
    this.listen({ remove: forgetPages });
  }

  @action private write(text: string) {
    this.code = digitsOf(text);
    if (this.code.length === codeLength) void this.submit();
  }

  @action private setChecking(isChecking: boolean) {
    this.isChecking = isChecking;
    if (isChecking) this.obstacle = '';
  }

  private async submit() {
    if (this.isChecking) return;
    const { code, user } = this;
    const { token } = user.getToken();
    this.setChecking(true);
    const answer = await this.send(code);
    if (isLogin(this.params.mode) && user.hasLoggedInSince(token)) return;
    if (answer.code === 0 || (await this.hasSucceededBefore(answer))) this.finish(answer.login);
    else this.explain(answer, code);
    this.setChecking(false);
    // The customer may have corrected the code while it was being checked.
    const isCorrected = this.code !== code && this.code.length === codeLength;
    if (isCorrected && this.isInView) void this.submit();
  }

  private async send(smsCode: string): Promise<ApiResponse & { login?: LoginResult }> {
    const { type, value, mode, zone = '' } = this.params;
    const isEmail = type === 'email';
    if (mode === 'change') {
      return isEmail ? replaceEmail(value, smsCode) : replacePhone(value, smsCode, zone);
    }
    if (mode === 'bind') {
      return isEmail
        ? bindEmailApi({ email: value, smsCode })
        : bindPoneJava({ phone: value, smsCode, phoneHasError: false });
    }
    const logIn = mode === 'wechat' ? getLogin_v2 : getLogin_v1;
    const answer = await (isEmail
      ? logIn({ channel: 'E', loginType: 'EMAIL_CODE', phone: null, email: value, smsCode, zone })
      : logIn({ channel: 'A', loginType: 'APP_CODE', phone: value, email: null, smsCode, zone }));
    return { ...answer, login: answer.code === 0 ? answer.data : undefined };
  }

  /** A code is refused, too, if it was used by an attempt whose response was lost. */
  private async hasSucceededBefore({ code }: ApiResponse) {
    const { type, value, mode } = this.params;
    if (this.doubt !== 'used' || isBusy(code) || mode === 'login') return false;
    await this.user.refreshUser();
    return this.user.userInfo[type] === value;
  }

  private finish(login?: LoginResult) {
    const { user } = this;
    const { type, value, mode } = this.params;
    const contact = type === 'email' ? { email: value } : { phone: value };
    if (isLogin(mode)) {
      if (login && mode === 'wechat') user.completeLogin(login, contact);
      else if (login) user.logIn(login, contact);
      void signAgreements(user.agreements);
      // `onLogin` has closed the page for a member.
      if (!user.isMember) this.leave();
      user.loginHandleCallBack();
    } else if (mode === 'change') {
      user.updateUser(contact);
      if (this.isInView) Navigator.tab(routes.my);
    } else {
      user.updateUser({
        ...contact,
        ...(type === 'email' ? { bindEmail: true } : { bindPhone: true }),
      });
      tell(this.texts('common').common_success);
      this.leave();
    }
  }

  @action private explain({ code, msg = '' }: ApiResponse, smsCode: string) {
    const { mode } = this.params;
    if (isLost(code)) this.doubt = 'used';
    if (isBusy(code)) {
      this.obstacle = msg;
      return;
    }
    tell(msg);
    if (isLogin(mode) && this.code === smsCode) this.code = '';
    // The page below asks for the login.
    if (mode !== 'login' && asksForLogin(code)) this.leave();
  }

  private async sendAnother() {
    const { type, value, zone = '' } = this.params;
    const outcome = await sendCode(type, value, zone);
    if (outcome !== 'refused') this.expect(outcome === 'unsure' ? 'sent' : undefined);
    return outcome === 'sent';
  }

  @action private expect(doubt: typeof this.doubt) {
    this.doubt = doubt;
    this.sentAt = Date.now();
    this.obstacle = '';
  }

  /** Goes back past the page that asked for the phone number or e-mail address. */
  private leave() {
    if (this.isInView) Navigator.back(2);
    else if (`/${currentPages().at(-1)?.path}` === routes.loginPhone) Navigator.back();
  }

  render() {
    const { value, mode } = this.params;
    const { code, isChecking, obstacle, doubt } = this;
    const texts = this.texts('login');
    const number = marked('value', value);
    return (
      <LoginRoom>
        <Heading title={texts.login_input_captcha}>
          <MarkedText
            text={doubt === 'sent' ? number : together(texts.login_captcha_send_to, number)}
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
        <View style={styles.state}>
          {isChecking && <Pending text={isLogin(mode) ? texts.landing : texts.sending_text} />}
          {!!obstacle && (
            <>
              <AlertText style={textStyles.text}>{obstacle}</AlertText>
              <Button
                kind="second"
                size="medium"
                text={loginTexts.again}
                disabled={code.length < codeLength}
                onPress={() => void this.submit()}
              />
            </>
          )}
          {doubt === 'sent' && !code && (
            <Text style={textStyles.text}>{loginTexts.maybeUnsent}</Text>
          )}
          <CodeButton
            after={pause - (Date.now() - this.sentAt) / 1000}
            pause={pause}
            isNeeded={!!doubt}
            label={texts.login_resent_vercode}
            sending={texts.sending_text}
            waiting={(second) => LangStore.template(texts.login_resend_countdown, { second })}
            send={() => this.sendAnother()}
          />
        </View>
      </LoginRoom>
    );
  }
}

const styles = createStyles({
  value: { fontWeight: '600', color: colors.ink },
  code: { marginTop: 40 },
  state: { alignItems: 'flex-start', gap: 16, marginTop: 28 },
});
