import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { Animated, Platform, Pressable, StyleSheet, Text } from 'react-native';
import { asksForLogin } from '#/api/client';
import { layers } from '#/config/layers';
import { createStyles, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { AgreementLine } from './AgreementLine';
import { LoginButtons } from './LoginButtons';

interface Props {
  /** The page that this pop-up belongs to. */
  identityPath: string;
  /** Of the page's latest answer. */
  code?: number | string;
  loginForce: boolean;
  onClose: () => void;
  /** The customer has logged in here. */
  onLogin: () => void;
}

/** Asks for the login, at the foot of the page that needs it. */
export const LoginModal = observer((props: Props) => {
  const { identityPath, code, loginForce, onClose, onLogin } = props;
  const { user } = useStores();
  const answered = asksForLogin(code);
  const asked = user.showLogin && user.currentIdentityPath === identityPath;
  if (!answered && !asked) return null;

  const close = () => {
    onClose();
    user.loginCloseAction();
  };
  const isForced = answered ? loginForce : user.isForceLogin;
  return <LoginSheet close={isForced ? undefined : close} onLogin={onLogin} />;
});

interface SheetProps {
  /** Without it there is no way past the login. */
  close?: () => void;
  onLogin: () => void;
}

const LoginSheet = observer(({ close, onLogin }: SheetProps) => {
  const texts = useLang('login');
  const shown = useRef(new Animated.Value(0)).current;

  useEffect(() => {
    const useNativeDriver = Platform.OS !== 'web';
    Animated.timing(shown, { toValue: 1, duration: 250, useNativeDriver }).start();
  }, [shown]);

  const translateY = shown.interpolate({ inputRange: [0, 1], outputRange: [u(360), 0] });
  return (
    <Animated.View style={[styles.backdrop, { opacity: shown }]}>
      {/* Not one thing to a screen reader: its buttons are. */}
      <Pressable style={styles.taps} accessible={false} disabled={!close} onPress={close}>
        <Animated.View
          role="dialog"
          aria-modal
          aria-label={texts.login_modal_welcome}
          style={[styles.sheet, { transform: [{ translateY }] }]}
        >
          <Icon src="/img/common/login2.gif" style={styles.figure} />
          {close && (
            <Tappable aria-label={texts.common_close} style={styles.close} onPress={close}>
              <Icon src="/img/my/icon_del.png" style={styles.closeIcon} />
            </Tappable>
          )}
          <Text role="heading" style={styles.title}>
            {texts.login_modal_welcome}
          </Text>
          <Text style={styles.subtitle}>{texts.login_modal_tip}</Text>
          <LoginButtons onLogin={onLogin} />
          <AgreementLine />
        </Animated.View>
      </Pressable>
    </Animated.View>
  );
});

const styles = createStyles({
  backdrop: {
    ...StyleSheet.absoluteFill,
    zIndex: layers.gate,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  taps: { flex: 1, justifyContent: 'flex-end' },
  sheet: {
    alignItems: 'center',
    paddingTop: 40,
    paddingHorizontal: 32,
    paddingBottom: 28,
    gap: 20,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: '#fff',
  },
  figure: { position: 'absolute', top: -74, width: 120, height: 100, resizeMode: 'contain' },
  close: { position: 'absolute', top: 12, right: 12, padding: 8 },
  closeIcon: { width: 18, height: 18 },
  title: type.title,
  subtitle: {
    ...type.text,
    marginTop: -12,
    textAlign: 'center',
  },
});
