import { Text, View } from 'react-native';

interface Props {
  pickupTeaNum?: string;
  qrcodeUrl?: string;
  onCloseClick: () => void;
}

export const PickUpTeaCodeModal = (props: Props) => (
  <View>
    <Text>{Object.keys(props).length}</Text>
  </View>
);
