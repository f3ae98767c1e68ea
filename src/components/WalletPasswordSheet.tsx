import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { Navigator } from '../adapter/navigate';
import { UiFeedback } from '../adapter/uiFeedback';
import { postTradeConfirm } from '../api/order';
import { colors } from '../config/colors';
import { routes } from '../config/routes';
import { useLang, useStores } from '../store/context';
import { LangStore } from '../store/lang';
import { PasswordSheet } from './PasswordSheet';
import { codeLength } from './VerifyCodeBoxes';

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
    <PasswordSheet
      title={texts.sett_zolvea_pay_password}
      name={name}
      amount={amount}
      note={rest && LangStore.template(texts.sett_need_pay, { price: rest })}
      password={password}
      refusal={refusal}
      onType={type}
      onClose={close}
    />
  );
});
