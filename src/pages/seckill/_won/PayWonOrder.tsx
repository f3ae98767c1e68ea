import type { ReactNode } from 'react';
import { askModal } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { PaymentWay } from '#/components/payment/PaymentWay';
import { LangStore } from '#/lang/langStore';
import { seckillTexts } from '#/texts/seckill';
import { payWonOrder } from './payWonOrder';
import type { WonOrder } from './wonOrder';

interface Props {
  order: WonOrder;
  /** The page has more to do than this: the customer says first that they want to pay. */
  asksFirst?: boolean;
  /** How what was bought is opened: in place of the page, unless it is said otherwise. */
  open?: (address: string) => void;
  /** However it ended: the order may stand otherwise now. */
  onEnd: () => void;
  /** The button; it opens the ways to pay. */
  children: (choose: () => void) => ReactNode;
}

async function askIfSure() {
  const { common_tips: title } = LangStore.getLang('', 'seckill');
  return askModal({ title, content: seckillTexts.payAsk });
}

/** Whoever chooses a way to pay pays by it. */
export const PayWonOrder = (props: Props) => {
  const { order, asksFirst = false, open = Navigator.redirect, onEnd, children } = props;
  const goOn = async (choose: () => void) => {
    if (!asksFirst || (await askIfSure())) choose();
  };
  return (
    <PaymentWay
      isAlipayPayment
      ableSingleWay
      onSelect={(method) => void payWonOrder(order, method, open).then(onEnd)}
    >
      {(choose) => children(() => void goOn(choose))}
    </PaymentWay>
  );
};
