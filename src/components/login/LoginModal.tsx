import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { asksForLogin } from '#/api/client';
import { leavePage } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { SheetModal } from '#/kit/SheetModal';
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

/** Asks for the login, over the page that needs it. */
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
  // Who can't stay without a login can still leave.
  const leave = () => {
    user.loginCloseAction();
    leavePage();
  };
  return <LoginSheet close={isForced ? leave : close} onLogin={onLogin} />;
});

interface SheetProps {
  close: () => void;
  onLogin: () => void;
}

const LoginSheet = observer(({ close, onLogin }: SheetProps) => {
  const texts = useLang('login');
  return (
    <SheetModal name={texts.login_modal_welcome} visible onDismiss={close}>
      <View style={styles.sheet}>
        <Icon src="/img/common/login2.gif" style={styles.figure} />
        <Tappable aria-label={texts.common_close} style={styles.close} onPress={close}>
          <Icon src="/img/my/icon_del.png" style={styles.closeIcon} />
        </Tappable>
        <Text role="heading" style={styles.title}>
          {texts.login_modal_welcome}
        </Text>
        <Text style={styles.subtitle}>{texts.login_modal_tip}</Text>
        <LoginButtons onLogin={onLogin} />
        <AgreementLine />
      </View>
    </SheetModal>
  );
});

const styles = createStyles({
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
