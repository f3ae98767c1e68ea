import { observer } from 'mobx-react-lite';
import { WalletPasswordSheet } from '#/components/payment/WalletPasswordSheet';
import type { MixWalletWithGiftStatus } from '#/rules/checkout/balance';
import { useLang, useStores } from '#/store/context';
import { minus } from '#/utils/decimalMath';
import { mixName } from './MixPay';

interface Props {
  /** What the balance pays. */
  orderPayment?: number;
  /** What the order costs. */
  orderTotal?: number;
  mixStatus?: MixWalletWithGiftStatus;
  tradeNo: number | string;
  /** False: the sheet has closed itself, because the balance doesn't suffice. */
  onColse: (redirect?: false) => void;
  /** The balance has paid. */
  paymentCallBack: () => void;
}

/** The balance pays its share of a new order. */
export const WalletPop = observer((props: Props) => {
  const { orderPayment = 0, orderTotal = 0, mixStatus, tradeNo } = props;
  const { onColse, paymentCallBack } = props;
  const { shoppingBagStore: bags } = useStores();
  const rest = minus(orderTotal, orderPayment);
  return (
    <WalletPasswordSheet
      name={mixName(useLang('settlement'), mixStatus)}
      amount={bags.money(Math.min(orderPayment, orderTotal))}
      rest={rest > 0 ? bags.money(rest) : ''}
      tradeNo={tradeNo}
      onClose={onColse}
      onPaid={paymentCallBack}
    />
  );
});
