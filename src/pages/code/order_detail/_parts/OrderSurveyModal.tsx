import { Text, View } from 'react-native';
import type { OrderRecord } from '../../../../api/records/order';
import type { Texts } from '../../../../store/texts';

interface Props {
  order?: OrderRecord;
  lang: Partial<Texts<'code'>>;
  onCloseModal: () => void;
}

export const OrderSurveyModal = (props: Props) => (
  <View>
    <Text>{Object.keys(props).length}</Text>
  </View>
);
