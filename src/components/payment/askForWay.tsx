import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { isStill, session } from '#/adapter/session';
import type { SavedCard } from '#/api/records/card';
import { openOverlay } from '#/platform/overlay';
import { useLang } from '#/store/context';
import {
  type PaymentMethodItem,
  type PaymentRegion,
  paymentMethods,
} from '#/store/payment/methods';
import { fetchSavedCards } from '#/store/payment/savedCards';
import { soon } from '#/utils/asyncUtil';
import { SelectPayment } from './SelectPayment';

/** Milliseconds in which a tap may still be meant for the way that was there before. */
const settling = 500;

interface Props {
  region: PaymentRegion;
  /** Empty if unknown. Bank cards need it. */
  price: string;
  close: (method?: PaymentMethodItem) => void;
}

const WaysToPay = observer(({ region, price, close }: Props) => {
  const texts = useLang('common');
  const [cards, setCards] = useState<SavedCard[]>();
  /** When late cards have moved the other ways. */
  const movedAt = useRef(0);

  // Runs again when the customer returns from the page that adds a card.
  useEffect(() => {
    const load = async () => {
      const asked = fetchSavedCards(region).then((answer) => answer?.data ?? []);
      const inTime = await waiting(texts.common_loading, soon(asked, undefined));
      setCards(inTime ?? []);
      if (inTime) return;
      const late = await asked;
      if (late.length) movedAt.current = Date.now();
      setCards(late);
    };
    void load();
  }, [region, texts.common_loading]);

  if (!cards) return null;
  const methods = paymentMethods(region, { cards, isAlipayPayment: true, texts });
  // The sheet reports the current way if it is closed without a choice, so that is none of these.
  const none = { ...(methods[0] as PaymentMethodItem), name: '' };
  return (
    <SelectPayment
      visible
      price={price}
      modeOfPaymentList={price ? methods : methods.filter(({ tokenId }) => !tokenId)}
      currentPayment={none}
      onClose={(method) => {
        // The tap was meant for the way that has just been there.
        if (method !== none && Date.now() - movedAt.current < settling) return;
        if (method.router) Navigator.to(method.router);
        else close(method === none ? undefined : method);
      }}
      onDismiss={close}
    />
  );
});

/** Lets the customer choose a way to pay this price in a region. Undefined if they close the sheet. */
export function askForWay(region: PaymentRegion, price: string) {
  const { customerId } = session();
  return openOverlay<PaymentMethodItem | undefined>(
    (close) => <WaysToPay region={region} price={price} close={close} />,
    { cancelled: undefined, isQuestion: true, isValid: () => isStill(customerId) },
  );
}
