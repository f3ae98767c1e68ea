import { reaction } from 'mobx';
import { type ReactNode, useState } from 'react';
import { Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { Analytics } from '#/api/analytics';
import { isLost } from '#/api/client';
import { sendEmailSMS, sendPhoneSMS } from '#/api/login';
import { type IEventName, IEventType } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { useTimeLeft } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { Spinner } from '#/kit/Spinner';
import { textStyles, type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import type { User } from '#/store/user';

export type ContactType = 'phone' | 'email';

/**
 * What a verification code is for: "login"; "wechat" adds the phone number that a WeChat login
 * needs; "change" replaces a contact; "bind" adds a first one.
 */
export type Mode = 'login' | 'wechat' | 'change' | 'bind';

export const isLogin = (mode: Mode) => mode === 'login' || mode === 'wechat';

/** Calls `leave` when the customer has logged in, possibly in another window. */
export const onLogin = (user: User, leave: () => void) => ({
  remove: reaction(
    () => user.isMember && user.getToken().token,
    (token) => token && leave(),
  ),
});

export const mainlandZone = '86';

/** Calling code that the customer chose last; not stored. */
export const lastZone = { code: '' };

type LoginEvent = (typeof IEventName)['LOGIN_STAGE' | 'LOGIN_GET_USER_INFO'];
export const track = (name: LoginEvent, data: Record<string, string>) =>
  void Analytics.event(name, '登录', { type: IEventType.TRACK, data });

/** Sends a verification code. It is "unsure" whether that worked if the response was lost. */
export async function sendCode(type: ContactType, value: string, zone: string) {
  const { code, msg } = await (type === 'email' ? sendEmailSMS(value) : sendPhoneSMS(value, zone));
  if (code === 0) return 'sent';
  if (isLost(code)) return 'unsure';
  tell(msg);
  return 'refused';
}

/** Layout of the login pages, with wide margins. */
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

/**
 * Says what the page is waiting for. Unlike the loading indicator it blocks nothing, because a
 * response may never come.
 */
export const Pending = ({ text = '' }: { text?: string }) => (
  <View role="progressbar" aria-label={`${text}...`} style={styles.pending}>
    <Spinner aria-hidden />
    <Text style={textStyles.text}>{text}...</Text>
  </View>
);

interface CodeButtonProps {
  /** Seconds until the first code may be requested. */
  after?: number;
  /** Seconds between two codes. */
  pause: number;
  /** The last code may be lost or used up, so that the next one can be requested at once. */
  isNeeded?: boolean;
  label?: string;
  /** Shown while a code is being sent. */
  sending?: string;
  waiting: (seconds: number) => string;
  disabled?: boolean;
  /** Returns whether a code was sent. */
  send: () => Promise<boolean>;
}

/** Button that requests a code, and counts down until the next one is possible. */
export function CodeButton(props: CodeButtonProps) {
  const { after = 0, pause, isNeeded, label, sending, waiting, disabled, send } = props;
  const [readyAt, setReadyAt] = useState(() => Date.now() + after * 1000);
  const [isSending, setIsSending] = useState(false);
  const left = Math.ceil(useTimeLeft(readyAt) / 1000);

  if (isSending) return <Pending text={sending} />;
  if (left > 0 && !isNeeded) return <Text style={styles.tip}>{waiting(left)}</Text>;
  return (
    <Tappable
      hitSlop={12}
      disabled={disabled}
      onPress={async () => {
        setIsSending(true);
        if (await send()) setReadyAt(Date.now() + pause * 1000);
        setIsSending(false);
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
  pending: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  send: { ...type.label, color: colors.link },
  disabled: { color: colors.quiet },
});
