import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LocationAdapter } from '#/adapter/location';
import { LogReporter } from '#/adapter/logReporter';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { FootRoom } from '#/kit/FootRoom';
import { Icon } from '#/kit/Icon';
import { SheetModal } from '#/kit/SheetModal';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { loginTexts } from '#/texts/login';
import { AgreementLine } from './AgreementLine';
import { LoginButtons } from './LoginButtons';

interface Props {
  /** Without it, the login can't be dismissed. */
  onClose?: () => void;
}

/** The login prompt: a sheet over the window, or part of the page if it can't be dismissed. */
export const LoginModal = observer(({ onClose }: Props) => {
  const { login_modal_welcome } = useLang('login');
  const sheet = <LoginSheet onClose={onClose} />;
  if (onClose) {
    return (
      <SheetModal name={login_modal_welcome} visible onDismiss={onClose}>
        {sheet}
      </SheetModal>
    );
  }
  // The page's header and the tab bar stay in reach, as the only ways out.
  return (
    <View role="dialog" aria-label={login_modal_welcome} style={styles.inPage}>
      {sheet}
    </View>
  );
});

/** Points and coupons exist for members in mainland China only. */
function useIsAbroad() {
  const [isAbroad, setIsAbroad] = useState(false);
  useEffect(() => {
    LocationAdapter.getRegion().then(
      (region) => setIsAbroad(region !== 'CN'),
      (error) => void LogReporter.script(error, 'components/login/LoginModal'),
    );
  }, []);
  return isAbroad;
}

const LoginSheet = observer(({ onClose }: Props) => {
  const texts = useLang('login');
  const isAbroad = useIsAbroad();
  return (
    <View style={styles.sheet}>
      <Icon src="/img/common/login2.gif" style={styles.figure} />
      {onClose && (
        <Tappable aria-label={commonTexts.close} style={styles.close} onPress={onClose}>
          <Icon src="/img/my/icon_del.png" style={styles.closeIcon} />
        </Tappable>
      )}
      <Text role="heading" style={styles.title}>
        {texts.login_modal_welcome}
      </Text>
      <Text style={styles.subtitle}>{isAbroad ? loginTexts.tipAbroad : texts.login_modal_tip}</Text>
      <LoginButtons />
      <AgreementLine />
      <FootRoom />
    </View>
  );
});

const styles = createStyles({
  inPage: {
    ...StyleSheet.absoluteFill,
    zIndex: layers.obstacle,
    justifyContent: 'flex-end',
    backgroundColor: 'rgba(0, 0, 0, 0.38)',
  },
  sheet: {
    alignItems: 'center',
    paddingTop: 40,
    paddingHorizontal: 32,
    paddingBottom: 8,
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
