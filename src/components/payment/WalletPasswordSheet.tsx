import { observer } from 'mobx-react-lite';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { isLost, isTurnedAway } from '#/api/client';
import { postTradeConfirm } from '#/api/payment';
import { getOrderUserInfo } from '#/api/user';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { together } from '#/lang/phrases';
import { useLang } from '#/store/context';
import type { WalletShare } from '#/store/payment/walletPassword';
import { checkoutTexts } from '#/texts/checkout';
import { PasswordSheet } from './PasswordSheet';

interface Props extends WalletShare {
  /** False if the sheet has closed itself because the wallet can't pay. */
  onClose: (redirect?: false) => void;
  /** Runs after a successful payment. */
  onPaid: () => void;
}

const wrongPassword = 500011;
/** Messages for error codes that end the attempt to pay by wallet. */
const ends: Record<string, 'payWalletShort' | 'payWalletLocked'> = {
  500012: 'payWalletShort',
  500013: 'payWalletLocked',
};

/** Asks for the wallet's payment password and pays with it. */
export const WalletPasswordSheet = observer((props: Props) => {
  const { name, amount, rest, tradeNo, lookUp, onClose, onPaid } = props;
  const texts = useLang('settlement');
  const { order_again } = useLang('code');

  const pay = async (password: string) => {
    const userId =
      props.userId ?? (await waiting(texts.common_paying, getOrderUserInfo())).data?.id;
    if (!userId) return texts.common_network_error;
    const trade = { password, paymentChannel: 'ZOLVEA_ONLINE', userId } as const;
    const confirmation = postTradeConfirm({ ...trade, tradeNo: String(tradeNo) });
    const { code, msg } = await waiting(texts.common_paying, confirmation);
    const end = ends[code];
    if (code === wrongPassword || isTurnedAway(code)) return msg || texts.common_request_error;
    if (code === 0) {
      onPaid();
    } else if (isLost(code)) {
      // The payment may have succeeded although the response was lost. The order will tell.
      onClose();
      tell(checkoutTexts.payUnknown, 3000);
    } else if ((await lookUp()) === 'paid') {
      // The order was paid in another window.
      onClose();
    } else if (end) {
      onClose(false);
      void UiFeedback.showModal({
        content: checkoutTexts[end],
        cancelText: texts.common_cancel,
        confirmText: order_again,
        confirmColor: colors.gold,
        onConfirmPress: () => Navigator.tab(routes.menu),
      });
    } else {
      void UiFeedback.showModal({
        title: texts.sett_pay_wallet_fail,
        content: together(texts.sett_pay_fail_cause, msg),
        showCancel: false,
        confirmText: texts.common_confirm,
        confirmColor: colors.gold,
      });
    }
    return undefined;
  };

  return (
    <PasswordSheet
      title={texts.sett_zolvea_pay_password}
      name={name}
      amount={amount}
      note={rest}
      pay={pay}
      onClose={onClose}
    />
  );
});
