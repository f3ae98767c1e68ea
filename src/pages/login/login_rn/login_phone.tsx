import { action, computed, observable, observableRef } from 'mobx';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { loginTexts } from '#/texts/login';
import { digitsOf, phoneOf } from '#/utils/digits';
import { like } from '#/utils/shape';
import { EmailInput, PhoneInput } from '../_login/fields';
import {
  type ContactType,
  Heading,
  isLogin,
  LoginRoom,
  mainlandZone,
  onLogin,
  Pending,
  sendCode,
} from '../_login/shared';

/** Keys of the texts for logging in, and for adding a contact to an account. */
const wordings = {
  phone: {
    placeholder: 'login_placeholder_phone',
    login: ['login_phone_content', 'login_switch_email'],
    bind: ['login_change_phone_content', 'login_switch_bind_email'],
  },
  email: {
    placeholder: 'login_placeholder_email',
    login: ['login_email_content', 'login_switch_phone'],
    bind: ['login_change_email_content', 'login_switch_bind_phone'],
  },
} as const;

interface Form {
  type: ContactType;
  zone: string;
  /** Both inputs, so that neither is lost when the customer switches between them. */
  typed: Record<ContactType, string>;
}
const blank: Form = { type: 'phone', zone: mainlandZone, typed: { phone: '', email: '' } };

/** Asks for the phone number or e-mail address to which a verification code is sent. */
export default class LoginPhonePage extends Page<RouteParams['/pages/login/login_rn/login_phone']> {
  private readonly begun: Form = this.keeps(like(blank), () => {
    const { type, zone, typed } = this;
    return { type, zone, typed };
  }) ?? { ...blank, type: this.params.type === 'email' ? 'email' : 'phone' };
  @observable accessor type = this.begun.type;
  @observable accessor zone = this.begun.zone;
  @observableRef accessor typed = this.begun.typed;
  @observable accessor isSending = false;

  private mode = this.params.mode ?? 'login';

  @computed get value() {
    const { phone, email } = this.typed;
    return this.type === 'phone' ? digitsOf(phoneOf(phone, this.zone)) : email.replace(/\s/g, '');
  }

  override componentDidMount() {
    this.takes(eventNames.zoneCode, (code) => this.setZone(String(code)));
    if (isLogin(this.mode)) this.listen(onLogin(this.user, this.goBack));
    else this.onCustomerChange(this.goBack);
  }

  @action private setZone(zone: string) {
    this.zone = zone;
  }

  @action private write(text: string) {
    this.typed = { ...this.typed, [this.type]: text };
  }

  @action private switchType() {
    this.type = this.type === 'phone' ? 'email' : 'phone';
  }

  @action private setSending(isSending: boolean) {
    this.isSending = isSending;
  }

  private async next() {
    const { type, value, mode, zone } = this;
    if (!value || this.isSending) return;
    this.setSending(true);
    const outcome = await sendCode(type, value, zone);
    this.setSending(false);
    // The customer may have corrected the number meanwhile.
    if (outcome === 'refused' || !this.isInView || value !== this.value) return;
    const isUnsure = outcome === 'unsure' || undefined;
    const { source } = this.params;
    Navigator.to(url(routes.verCode, { type, value, mode, zone, source, isUnsure }));
  }

  render() {
    const { type, mode, typed, zone, isSending } = this;
    const texts = this.texts('login');
    const { placeholder, ...wording } = wordings[type];
    const [heading, other] = wording[mode === 'login' ? 'login' : 'bind'];
    const loginType = type === 'email' ? texts.email : this.texts('profile').profile_phone;
    const field = {
      value: typed[type],
      placeholder: texts[placeholder],
      onInput: (text: string) => this.write(text),
      onSubmit: () => void this.next(),
    };
    return (
      <LoginRoom>
        <Heading title={texts[heading]}>
          {LangStore.template(texts.login_registered_tip, { loginType })}
        </Heading>
        <View style={styles.field}>
          {type === 'phone' ? <PhoneInput {...field} code={zone} /> : <EmailInput {...field} />}
        </View>
        <View style={styles.foot}>
          {isSending && <Pending text={texts.sending_text} />}
          {isLogin(mode) && !isSending && (
            <Tappable style={styles.other} onPress={() => this.switchType()}>
              <Text style={styles.otherText}>{texts[other]}</Text>
            </Tappable>
          )}
          <Tappable
            aria-label={loginTexts.next}
            disabled={!this.value || isSending}
            style={[styles.next, !!this.value && !isSending && styles.ready]}
            onPress={() => void this.next()}
          >
            <Icon src="/img/my/icon_next.png" style={styles.arrow} />
          </Tappable>
        </View>
      </LoginRoom>
    );
  }
}

const styles = createStyles({
  field: { marginTop: 40 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 20, marginTop: 32 },
  other: { flexShrink: 1, paddingVertical: 14 },
  otherText: { ...type.label, color: colors.link },
  next: {
    width: 60,
    height: 60,
    marginLeft: 'auto',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 30,
    backgroundColor: colors.off,
  },
  ready: { backgroundColor: colors.ink },
  arrow: { width: 26, height: 26 },
});
