import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { FootRoom } from '#/kit/FootRoom';
import { Icon } from '#/kit/Icon';
import { SheetHeader } from '#/kit/SheetHeader';
import { SheetModal } from '#/kit/SheetModal';
import { textStyles, type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { PaymentId, type PaymentMethodItem } from '#/store/payment/methods';
import { paymentTexts } from '#/texts/payment';

interface Props {
  visible: boolean;
  modeOfPaymentList?: PaymentMethodItem[];
  currentPayment: PaymentMethodItem;
  /** The amount, if a tap on a method pays it; empty if unknown. Otherwise, a tap only chooses. */
  price?: string;
  /** Shown above the methods. */
  balance?: ReactNode;
  /** Gets the tapped method, or the current one if the customer chose none. */
  onClose?: (method: PaymentMethodItem) => void;
  onSelect?: (method: PaymentMethodItem) => void;
  /** Runs after the sheet has closed itself. */
  onDismiss?: () => void;
}

/** The sheet with the payment methods. */
export const SelectPayment = observer((props: Props) => {
  const { visible, modeOfPaymentList = [], currentPayment, price, balance } = props;
  const { onClose, onSelect, onDismiss } = props;
  const texts = useLang('common');
  const title = price ? `${texts.common_pay_way} ${price}` : texts.common_pay_way;
  const pays = price !== undefined;
  const close = () => onClose?.(currentPayment);

  return (
    <SheetModal name={title} visible={visible} hasCross onCancel={close} onDismiss={onDismiss}>
      <View style={styles.sheet}>
        <SheetHeader title={title} onClose={close} />
        {!!balance && <View style={styles.balance}>{balance}</View>}
        <ScrollView role={pays ? undefined : 'radiogroup'} contentContainerStyle={styles.methods}>
          {modeOfPaymentList.map((method) => (
            <Method
              key={method.tokenId ?? method.id}
              method={method}
              isCurrent={method.id === currentPayment.id && method.name === currentPayment.name}
              leadsOn={pays || method.id === PaymentId.ADD_CARD_PAYMENT}
              onPress={() => {
                onClose?.(method);
                onSelect?.(method);
              }}
            />
          ))}
        </ScrollView>
        <FootRoom />
      </View>
    </SheetModal>
  );
});

interface MethodProps {
  method: PaymentMethodItem;
  isCurrent: boolean;
  /** A tap opens the payment or a page, instead of choosing the method. */
  leadsOn: boolean;
  onPress: () => void;
}

const Method = observer(({ method, isCurrent, leadsOn, onPress }: MethodProps) => {
  const { name, icon, status } = method;
  const isClosed = status === 'maintain';
  const mark = leadsOn ? 'black_arrow_right' : isCurrent ? 'selected-icon' : 'unselected-icon';
  return (
    <Tappable
      role={leadsOn ? 'button' : 'radio'}
      aria-checked={leadsOn ? undefined : isCurrent}
      disabled={isClosed}
      style={[styles.method, isClosed && styles.closed]}
      onPress={onPress}
    >
      <PlainImage style={styles.icon} uri={icon.uri} />
      <Text style={styles.name} numberOfLines={1}>
        {name}
      </Text>
      {isClosed ? (
        <Text style={textStyles.note}>{paymentTexts.maintained}</Text>
      ) : (
        <Icon src={`/img/common/${mark}.png`} style={styles.mark} />
      )}
    </Tappable>
  );
});

const styles = createStyles({
  sheet: {
    maxHeight: '80%',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: '#fff',
  },
  balance: {
    marginHorizontal: 20,
    marginBottom: 10,
    paddingHorizontal: 12,
    borderRadius: 10,
    backgroundColor: colors.ground,
  },
  methods: { gap: 10, paddingHorizontal: 20, paddingBottom: 20 },
  method: { flexDirection: 'row', alignItems: 'center', gap: 12, height: 56 },
  closed: { opacity: 0.5 },
  icon: { width: 28, height: 28 },
  name: { ...type.item, flex: 1 },
  mark: { width: 24, height: 24 },
});
