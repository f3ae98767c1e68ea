import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { PopUp } from '#/kit/PopUp';
import { textStyles, type } from '#/kit/type';
import { restToPay } from '#/lang/phrases';
import { useLang, useStores } from '#/store/context';
import { minus } from '#/utils/decimalMath';

interface Props {
  orderPayment?: number;
  /** Amount that the balance can pay. */
  useBlance?: number;
  paymentCallBack: () => void;
  onColse: () => void;
}

export const PayconfirmModal = observer((props: Props) => {
  const { orderPayment = 0, useBlance = 0, paymentCallBack, onColse } = props;
  const texts = useLang('settlement');
  const { shoppingBagStore: bags } = useStores();
  const rest = minus(orderPayment, useBlance);
  return (
    <PopUp title={texts.sett_balance_title} onColse={onColse}>
      <View style={styles.body}>
        <Text style={textStyles.figure}>{bags.money(Math.min(useBlance, orderPayment))}</Text>
        {rest > 0 && <Text style={styles.rest}>{restToPay(rest, bags.shop.currency)}</Text>}
      </View>
      <Button text={texts.common_confirm} onPress={paymentCallBack} />
    </PopUp>
  );
});

const styles = createStyles({
  body: { paddingVertical: 16, gap: 6, alignItems: 'center' },
  rest: { ...type.text, color: colors.link },
});
