import type { ReactNode } from 'react';
import { askModal } from '#/adapter/feedback';
import { money } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { SeckillProductType } from '#/api/records/seckill';
import { PaymentWay } from '#/components/payment/PaymentWay';
import { LangStore } from '#/lang/langStore';
import { seckillTexts } from '#/texts/seckill';
import type { WonOrder } from './wonOrder';
import { payWonOrder } from './wonPayment';

interface Props {
  order: WonOrder;
  /** Asks for a confirmation first, on pages where the button does more than open the payment. */
  asksFirst?: boolean;
  /** Opens the page of the purchase. By default, it replaces the current page. */
  open?: (address: string) => void;
  /** Runs after an attempt without success, because the order may have changed. */
  onEnd: () => void;
  /** The button that opens the payment methods. */
  children: (choose: () => void) => ReactNode;
}

async function askIfSure() {
  const { common_tips: title } = LangStore.getLang('', 'seckill');
  return askModal({ title, content: seckillTexts.payAsk });
}

/** Payment methods for an order. Choosing one starts the payment. */
export const PayWonOrder = (props: Props) => {
  const { order, asksFirst = false, open = Navigator.redirect, onEnd, children } = props;
  const form = order.productType === SeckillProductType.goods ? 'cents' : 'short';
  const goOn = async (choose: () => void) => {
    if (!asksFirst || (await askIfSure())) choose();
  };
  return (
    <PaymentWay
      isAlipayPayment
      ableSingleWay
      price={money(order.amount, 'CNY', form)}
      onSelect={(method) => void payWonOrder(order, method, { open, onEnd })}
    >
      {(choose) => children(() => void goOn(choose))}
    </PaymentWay>
  );
};
