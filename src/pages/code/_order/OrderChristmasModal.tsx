import { Text, View } from 'react-native';

interface Props {
  imgUrl?: string;
  onCloseClick: () => void;
}

export const OrderChristmasModal = (props: Props) => (
  <View>
    <Text>{Object.keys(props).length}</Text>
  </View>
);
