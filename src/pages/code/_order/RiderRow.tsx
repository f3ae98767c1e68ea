import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { makePhoneCall } from '#/adapter/systemUtil';
import type { OrderDelivery } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { companyIcon } from '#/rules/orders/orderState';
import { useLang } from '#/store/context';

const companies = [
  'sf_delivery',
  'mt_delivery',
  'td_delivery',
  'jd_delivery',
  'dd_delivery',
] as const;

interface Props {
  delivery: OrderDelivery;
  onContact?: () => void;
}

export const RiderRow = observer(({ delivery, onContact }: Props) => {
  const texts = useLang('code');
  const { company, delivery_name, delivery_phone: phoneNumber } = delivery;
  const icon = companyIcon(delivery);
  const companyName = companies[Number(company) - 1];
  const call = () => {
    onContact?.();
    if (phoneNumber) void makePhoneCall({ phoneNumber });
  };
  return (
    <View style={styles.row}>
      <View style={styles.about}>
        {icon && <Icon src={icon} style={styles.picture} />}
        <View style={styles.names}>
          <Text style={styles.rider}>{delivery_name}</Text>
          {companyName && <Text style={styles.company}>{texts[companyName]}</Text>}
        </View>
      </View>
      {!!phoneNumber && (
        <Tappable style={styles.call} hitSlop={4} onPress={call}>
          <Icon src="/img/code/detail/ic_phone.png" style={styles.phone} />
          <Text style={styles.callText}>{texts.take_concat_qishou}</Text>
        </Tappable>
      )}
    </View>
  );
});

const styles = createStyles({
  // With large texts, the call moves below the name.
  row: { minHeight: 48, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  about: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 48, height: 48, borderRadius: 24 },
  names: { flexShrink: 1, marginRight: 12 },
  rider: type.item,
  company: type.note,
  call: { minHeight: 48, marginLeft: 'auto', flexDirection: 'row', alignItems: 'center' },
  phone: { width: 16, height: 16, marginRight: 6 },
  callText: { ...type.text, color: colors.link },
});
