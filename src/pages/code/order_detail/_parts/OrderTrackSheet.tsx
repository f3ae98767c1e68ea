import { Text, View } from 'react-native';
import type { RiderPosition } from '../../../../api/records/order';

interface Props {
  deliveryLocation?: RiderPosition;
  visible?: boolean;
  closeTrackModal: () => void;
}

export const OrderTrackSheet = (props: Props) => (
  <View>
    <Text>{Object.keys(props).length}</Text>
  </View>
);
