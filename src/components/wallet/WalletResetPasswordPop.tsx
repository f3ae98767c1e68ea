import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { Text } from 'react-native';
import { sharedPicture } from '#/adapter/imageUtil';
import { UiFeedback } from '#/adapter/uiFeedback';
import { asksForLogin } from '#/api/client';
import { refusalOf, request, WalletFuncode } from '#/api/wallet';
import { colors } from '#/config/colors';
import { usePageShow } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { useStores } from '#/store/context';
import { walletTexts } from '#/texts/wallet';
import { handleResetPwd } from './handleResetPwd';

interface Props {
  /** The page needs the wallet's password. Customers without one are asked to set it. */
  resetPopProps: boolean;
  /** Resets `resetPopProps`. */
  closeCallBack: () => void;
  onGetWalletReSetStatus?: (hasPayPassword: boolean) => void;
}

/** Asks customers whose wallet has no payment password to set one. */
export const WalletResetPasswordPop = observer((props: Props) => {
  const { resetPopProps, closeCallBack, onGetWalletReSetStatus } = props;
  const { user } = useStores();
  /** Undefined until known. */
  const [hasPayPassword, setHasPayPassword] = useState<boolean>();

  const learn = (has?: boolean) => {
    setHasPayPassword(has);
    onGetWalletReSetStatus?.(!!has);
  };
  const getShowFlag = async () => {
    const { contentData: answer } = await request({ funcode: WalletFuncode.hasPayPassword });
    if (answer.code === 0 && answer.data) return learn(answer.data.hasPayPassword);
    if (hasPayPassword === undefined) closeCallBack();
    // A till may be scanning a code in the middle of the page.
    if (!asksForLogin(answer.code))
      void UiFeedback.showToast({ title: refusalOf(answer) ?? '', isHigh: true });
  };
  usePageShow(() => void getShowFlag());
  const isAwaited = resetPopProps && hasPayPassword === undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each time that the host needs it.
  useEffect(() => {
    if (isAwaited) void getShowFlag();
  }, [isAwaited]);
  const changeCustomer = useRef(() => {});
  changeCustomer.current = () => {
    learn();
    if (user.customerId) void getShowFlag();
  };
  useEffect(() => user.onCustomerChange(() => changeCustomer.current()), [user]);

  const reset = () => {
    closeCallBack();
    void handleResetPwd();
  };

  if (!resetPopProps || hasPayPassword !== false) return null;
  return (
    <Box hasCross name={walletTexts.securityTitle} style={styles.card} onClose={closeCallBack}>
      <Icon src={sharedPicture('storage-value/jiaoyimima')} style={styles.picture} />
      <Text role="heading" style={styles.title}>
        {walletTexts.securityTitle}
      </Text>
      <Text style={styles.text}>{walletTexts.securityText}</Text>
      <Button text={walletTexts.securityReset} onPress={reset} />
    </Box>
  );
});

const styles = createStyles({
  card: {
    width: 300,
    padding: 24,
    alignItems: 'center',
  },
  picture: { width: 88, height: 104 },
  title: { marginTop: 12, fontSize: 18, lineHeight: 26, fontWeight: '600', color: colors.ink },
  text: {
    marginTop: 8,
    marginBottom: 24,
    fontSize: 14,
    lineHeight: 21,
    textAlign: 'center',
    color: colors.text,
  },
});
