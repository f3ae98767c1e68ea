import { Text, View } from 'react-native';
import type { OrderRecord } from '../../../../api/records/order';

interface Props {
  orderInfo?: OrderRecord;
}

export const OrderDetailInfo = (props: Props) => (
  <View>
    <Text>{Object.keys(props).length}</Text>
  </View>
);
