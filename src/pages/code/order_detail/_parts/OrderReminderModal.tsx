import { Text, View } from 'react-native';

interface Props {
  isDelivering?: boolean;
  onClose: () => void;
}

export const OrderReminderModal = (props: Props) => (
  <View>
    <Text>{Object.keys(props).length}</Text>
  </View>
);
