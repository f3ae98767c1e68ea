import { Text, View } from 'react-native';

interface Props {
  setVisible: (isVisible: boolean) => void;
}

export const CupboardWarnModal = (props: Props) => (
  <View>
    <Text>{Object.keys(props).length}</Text>
  </View>
);
