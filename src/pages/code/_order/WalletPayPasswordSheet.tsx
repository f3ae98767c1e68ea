import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import type { Amount } from '#/api/records/order';
import { WalletPasswordSheet } from '#/components/payment/WalletPasswordSheet';
import { minus } from '#/utils/decimalMath';
import { money } from '#/utils/money';
import { PaymentPresenter } from './PaymentPresenter';

interface Props {
  /** What the whole order costs. */
  orderTotal: Amount;
  /** As the order names it. */
  currencyType?: string;
  onClose: () => void;
  /** The wallet has paid its share. */
  paymentSuccess: () => void;
}

/** The wallet pays its share of the order that `PaymentPresenter` is at. With the next order, it is over. */
export const WalletPayPasswordSheet = observer((props: Props) => {
  const { orderTotal, currencyType, onClose, paymentSuccess } = props;
  const [paymentData] = useState(PaymentPresenter.paymentData);
  const isOver = PaymentPresenter.paymentData !== paymentData;
  useEffect(() => {
    if (isOver) onClose();
  }, [isOver, onClose]);
  const share = paymentData.find(({ payType }) => payType === 'ZOLVEA');
  const amount = Number(share?.amount ?? 0);
  // Gift cards may have paid before: only what a channel still has to take is left.
  const next = paymentData.find(({ payType }) => payType !== 'ZOLVEA' && payType !== 'GIFT');
  const rest = next ? Number(next.amount ?? minus(orderTotal, amount)) : 0;
  return (
    <WalletPasswordSheet
      amount={money(amount, currencyType)}
      rest={rest > 0 ? money(rest, currencyType) : ''}
      tradeNo={share?.centerPaymentTradeNo ?? ''}
      onClose={onClose}
      onPaid={() => {
        onClose();
        paymentSuccess();
      }}
    />
  );
});
