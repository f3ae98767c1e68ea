import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { PaymentWay } from '#/components/payment/PaymentWay';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { labelText } from '#/lang/phrases';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { MixPay, mixName } from './MixPay';
import type { PayMeans } from './PayMeans';

/** Shows how the amount beside it is paid. A tap opens the choice. */
export const PaidWith = observer(({ means }: { means: PayMeans }) => {
  const { common_pay_way } = useLang('common');
  const { shoppingBagStore: bags } = useStores();
  const { currentPayment: method, selectWallet, mixPayInfoStatus, orderPayment, toPay } = means;
  const balanceName = mixName(mixPayInfoStatus.mixStatus);
  const balance = balanceName && (
    <MixPay
      mixPayInfoStatus={mixPayInfoStatus}
      orderPayment={orderPayment}
      selectWallet={selectWallet}
      onSelectMixPay={means.onSelectMixPay}
    />
  );
  const isCovered = selectWallet && toPay <= 0;
  const way = isCovered ? `${balanceName} ${bags.money(orderPayment)}` : method?.name;
  return (
    <PaymentWay
      isAlipayPayment
      shop={bags.shop}
      creditCard={means.creditCard}
      balance={balance}
      onCurrentPayment={means.onCurrentPayment}
    >
      {(open) => (
        <Tappable
          aria-label={labelText(common_pay_way, way)}
          hitSlop={{ top: 14, bottom: 10 }}
          style={styles.row}
          onPress={open}
        >
          {!isCovered && method && <PlainImage style={styles.icon} uri={method.icon.uri} />}
          <Text style={styles.way}>{way}</Text>
          <Icon src="/img/common/more-arrow-right.png" style={styles.arrow} />
        </Tappable>
      )}
    </PaymentWay>
  );
});

const styles = createStyles({
  row: { minHeight: 20, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start' },
  icon: { width: 16, height: 16, marginRight: 5 },
  way: { ...type.text, flexShrink: 1, lineHeight: 20, color: colors.ink },
  arrow: { width: 14, height: 14, marginLeft: 2 },
});
