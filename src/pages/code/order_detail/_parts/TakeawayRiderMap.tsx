import { Text, View } from 'react-native';
import type { OrderRecord, OrderWait, RiderPosition } from '../../../../api/records/order';

interface Props {
  orderInfo?: OrderRecord;
  deliveryLocation?: RiderPosition;
  exceptTime?: OrderWait;
  /** Asked for every half minute, while the page is in view. */
  refreshData: () => unknown;
  /** Each change clears the markers. */
  isMapRefresh: number;
  openTrackModal: () => void;
}

export const TakeawayRiderMap = (props: Props) => (
  <View>
    <Text>{Object.keys(props).length}</Text>
  </View>
);
