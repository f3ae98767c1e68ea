import { reaction } from 'mobx';
import { type ReactNode, useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { UiFeedback } from '#/adapter/uiFeedback';
import { Analytics } from '#/api/analytics';
import { sendEmailSMS, sendPhoneSMS } from '#/api/login';
import { type IEventName, IEventType } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { tabMemory } from '#/platform/tabMemory';
import type { User } from '#/store/user';
import { like } from '#/utils/shape';

export type ContactType = 'phone' | 'email';

/** What the code is for: a login, the number that a WeChat login still lacks, another contact, a first one. */
export type Mode = 'login' | 'wechat' | 'change' | 'bind';

export const isLogin = (mode: Mode) => mode === 'login' || mode === 'wechat';

/** The customer has logged in, perhaps in another window, and needs no login page any more. */
export const onLogin = (user: User, leave: () => void) => ({
  remove: reaction(
    () => user.isMember,
    (isMember) => isMember && leave(),
  ),
});

export const mainlandZone = '86';

/** The calling code that the customer chose last; the next start knows none. */
export const lastZone = { code: '' };

const typedKey = 'typedContact';

/** The phone number or e-mail address that the customer typed last. */
export const typedContact = {
  value: tabMemory.read(typedKey, like<string>('')),
  keep(value: string) {
    typedContact.value = value;
    tabMemory.write(typedKey, value);
  },
};

type LoginEvent = (typeof IEventName)['LOGIN_STAGE' | 'LOGIN_GET_USER_INFO'];
export const track = (name: LoginEvent, data: Record<string, string>) =>
  void Analytics.event(name, '登录', { type: IEventType.TRACK, data });

/** Answers whether the code went out; if not, the customer is told why. */
export async function sendCode(type: ContactType, value: string, zone: string, waiting = '') {
  void UiFeedback.showLoading({ title: `${waiting}...` });
  const { code, msg } = await (type === 'email' ? sendEmailSMS(value) : sendPhoneSMS(value, zone));
  if (code === 0) UiFeedback.hideLoading();
  else void UiFeedback.showToast({ title: msg ?? '' });
  return code === 0;
}

/** Pages of the login have wide margins. */
export const LoginRoom = ({ children }: { children: ReactNode }) => (
  <View style={styles.room}>{children}</View>
);

export const Heading = ({ title, children }: { title?: string; children?: ReactNode }) => (
  <View style={styles.heading}>
    <Text role="heading" style={styles.title}>
      {title}
    </Text>
    {children && <Text style={styles.tip}>{children}</Text>}
  </View>
);

interface CodeButtonProps {
  /** Seconds until the first code may be asked for. */
  after?: number;
  /** Seconds from one code to the next. */
  pause: number;
  label?: string;
  waiting: (seconds: number) => string;
  disabled?: boolean;
  /** Answers whether a code went out. */
  send: () => Promise<boolean>;
}

/** Asks for a code, and counts the seconds until another one may be asked for. */
export function CodeButton({ after = 0, pause, label, waiting, disabled, send }: CodeButtonProps) {
  const [left, setLeft] = useState(after);

  useEffect(() => {
    if (left === 0) return;
    const timer = setTimeout(() => setLeft(left - 1), 1000);
    return () => clearTimeout(timer);
  }, [left]);

  if (left > 0) return <Text style={styles.tip}>{waiting(left)}</Text>;
  return (
    <Tappable
      hitSlop={12}
      disabled={disabled}
      onPress={async () => {
        if (await send()) setLeft(pause);
      }}
    >
      <Text style={[styles.send, disabled && styles.disabled]}>{label}</Text>
    </Tappable>
  );
}

const styles = createStyles({
  room: { flexGrow: 1, paddingTop: 32, paddingHorizontal: 28, paddingBottom: 32 },
  heading: { gap: 10 },
  title: type.title,
  tip: type.text,
  send: { ...type.label, color: colors.link },
  disabled: { color: colors.quiet },
});
