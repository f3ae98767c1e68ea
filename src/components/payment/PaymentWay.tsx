import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Text } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { SavedCard } from '#/api/records/card';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import {
  type PaymentMethodItem,
  type PaymentShop,
  paymentMethods,
  paymentRegion,
} from '#/store/payment/methods';
import { SelectPayment } from './SelectPayment';

interface Props {
  /** Its region decides the available methods. Default: mainland China. */
  shop?: PaymentShop;
  creditCard?: SavedCard[];
  isAlipayPayment?: boolean;
  onCurrentPayment?: (method: PaymentMethodItem) => void;
  /** The amount, if a tap on a method in the sheet pays it. */
  price?: string;
  /** Runs when the customer taps a method in the sheet. */
  onSelect?: (method: PaymentMethodItem) => void;
  /** The sheet opens only if this returns true. */
  onBeforeSetPayment?: () => boolean | undefined;
  /** Opens the sheet even for a single method. */
  ableSingleWay?: boolean;
  /** A balance that can pay, shown in the sheet above the methods. */
  balance?: ReactNode;
  /** Replaces the row that opens the sheet. */
  children?: (open: () => void) => ReactNode;
}

/** Lets the customer choose how to pay. The region's first method is preselected. */
export const PaymentWay = observer((props: Props) => {
  const { shop, creditCard: cards = [], isAlipayPayment = false, price, balance, children } = props;
  const { onCurrentPayment, onSelect, onBeforeSetPayment, ableSingleWay = false } = props;
  const { lang } = useStores().user;
  const texts = useLang('common');
  const methods = paymentMethods(paymentRegion(shop), { cards, isAlipayPayment, texts });
  const [first] = methods as [PaymentMethodItem];
  const [current, setCurrent] = useState(first);
  const [isOpen, setIsOpen] = useState(false);
  const isOffered = methods.some(
    ({ id, tokenId }) => id === current.id && tokenId === current.tokenId,
  );

  const choose = (method: PaymentMethodItem) => {
    setCurrent(method);
    onCurrentPayment?.(method);
  };

  // A newly loaded card keeps the customer's choice. A removed one resets it.
  const offer = [first.id, first.name, isAlipayPayment, lang].join();
  const offered = useRef('');
  useEffect(() => {
    if (offered.current === offer && isOffered) return;
    offered.current = offer;
    choose(first);
  });

  const open = () => {
    if (onBeforeSetPayment && !onBeforeSetPayment()) return;
    if (methods.length > 1 || ableSingleWay) setIsOpen(true);
  };

  const close = (method: PaymentMethodItem) => {
    setIsOpen(false);
    if (method.router) Navigator.to(method.router);
    else choose(method);
  };

  return (
    <>
      {children?.(open) ?? (
        <Tappable onPress={open} style={styles.row}>
          <Text style={styles.title}>{texts.common_pay_way}</Text>
          <PlainImage style={styles.icon} uri={current.icon.uri} />
          <Text style={styles.name} numberOfLines={1}>
            {current.name}
          </Text>
          {methods.length > 1 && (
            <Icon src="/img/common/more-arrow-right.png" style={styles.arrow} />
          )}
        </Tappable>
      )}
      {isOpen && (
        <SelectPayment
          visible
          modeOfPaymentList={methods}
          currentPayment={current}
          price={price}
          balance={balance}
          onClose={close}
          onSelect={onSelect}
          onDismiss={() => setIsOpen(false)}
        />
      )}
    </>
  );
});

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 50 },
  title: { ...type.label, flex: 1 },
  icon: { width: 16, height: 16, marginRight: 6 },
  name: { ...type.text, flexShrink: 1, color: colors.ink },
  arrow: { width: 14, height: 14, marginLeft: 4 },
});
