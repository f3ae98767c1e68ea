import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { KeyboardAvoidingView, Pressable, Text, View } from 'react-native';
import { Navigator } from '../adapter/navigate';
import { UiFeedback } from '../adapter/uiFeedback';
import { postTradeConfirm } from '../api/order';
import { colors } from '../config/colors';
import { routes } from '../config/routes';
import { createStyles } from '../framework/units';
import { useLang, useStores } from '../store/context';
import { LangStore } from '../store/lang';
import { AdapterButton } from './AdapterButton';
import { SheetHeader } from './SheetHeader';
import { SlideModal } from './SlideModal';
import { codeLength, VerifyCodeBoxes } from './VerifyCodeBoxes';

interface Props {
  /** What pays, where more than the wallet does. */
  name?: string;
  /** What the wallet pays, and what is left then, as customers read them. */
  amount: string;
  rest?: string;
  tradeNo: number | string;
  /** False: the sheet has closed itself, because the balance doesn't suffice. */
  onClose: (redirect?: false) => void;
  /** The wallet has paid. */
  onPaid: () => void;
}

const wrongPassword = 500011;
const balanceShort = 500012;

/** Takes the payment password, which the wallet asks for. */
export const WalletPasswordSheet = observer((props: Props) => {
  const { name, amount, rest, tradeNo, onClose, onPaid } = props;
  const texts = useLang('settlement');
  const { user } = useStores();
  const [password, setPassword] = useState('');
  const [refusal, setRefusal] = useState('');
  const isPaying = useRef(false);

  const confirm = async (typed: string) => {
    isPaying.current = true;
    void UiFeedback.showLoading({ title: texts.common_paying, mask: true });
    const { code, msg } = await postTradeConfirm({
      password: typed,
      paymentChannel: 'ZOLVEA_ONLINE',
      tradeNo: String(tradeNo),
      userId: user.userInfo.id,
    });
    isPaying.current = false;
    UiFeedback.hideLoading();
    if (code === 0) return onPaid();
    if (code === wrongPassword) {
      setPassword('');
      setRefusal(msg || (texts.common_request_error ?? ''));
    } else if (code === balanceShort) {
      onClose(false);
      void UiFeedback.showModal({
        content: texts.sett_pay_wallet_short,
        cancelText: texts.common_cancel,
        confirmText: texts.sett_pay_order_again,
        confirmColor: colors.gold,
        onConfirmPress: () => Navigator.tab(routes.menu),
      });
    } else {
      void UiFeedback.showModal({
        title: texts.sett_pay_wallet_fail,
        content: LangStore.template(texts.sett_pay_fail_cause, { reason: msg ?? '' }),
        showCancel: false,
        confirmText: texts.common_confirm,
        confirmColor: colors.gold,
      });
    }
  };
  const type = (text: string) => {
    if (isPaying.current) return;
    setPassword(text);
    setRefusal('');
    if (text.length === codeLength && text !== password) void confirm(text);
  };
  // Whether it is paid is known only with the answer.
  const close = () => {
    if (!isPaying.current) onClose();
  };

  return (
    <SlideModal visible animationType="slide" cancelable={false} onBackPress={close}>
      <Pressable style={styles.free} aria-label={texts.common_close} onPress={close} />
      <KeyboardAvoidingView behavior="padding" style={styles.sheet}>
        <SheetHeader title={texts.sett_zolvea_pay_password} onClose={close} />
        <View style={styles.body}>
          {!!name && <Text style={styles.name}>{name}</Text>}
          <Text style={styles.amount}>{amount}</Text>
          {!!rest && (
            <Text style={styles.rest}>
              {LangStore.template(texts.sett_need_pay, { price: rest })}
            </Text>
          )}
          <View style={styles.boxes}>
            <VerifyCodeBoxes
              isPassword
              value={password}
              label={texts.sett_zolvea_pay_password}
              handleChangeInput={type}
            />
          </View>
          <Text role="alert" style={styles.refusal}>
            {refusal}
          </Text>
        </View>
        <AdapterButton isOnlyEmpty />
      </KeyboardAvoidingView>
    </SlideModal>
  );
});

const styles = createStyles({
  free: { flex: 1 },
  sheet: { borderTopLeftRadius: 16, borderTopRightRadius: 16, backgroundColor: '#fff' },
  body: { paddingHorizontal: 28, paddingTop: 4, paddingBottom: 20, alignItems: 'center' },
  name: { fontSize: 13, lineHeight: 18, color: colors.quiet },
  amount: {
    fontSize: 34,
    lineHeight: 46,
    fontWeight: '700',
    fontVariant: ['tabular-nums'],
    color: colors.ink,
  },
  rest: { fontSize: 14, lineHeight: 20, color: colors.link },
  boxes: { width: '100%', marginTop: 20 },
  refusal: {
    minHeight: 20,
    marginTop: 12,
    fontSize: 13,
    lineHeight: 20,
    textAlign: 'center',
    color: colors.red,
  },
});
