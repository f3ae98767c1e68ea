import { Text, View } from 'react-native';
import type { CupStickerInput } from '../../../api/records/cupSticker';

interface Props {
  isShow?: boolean;
  bgImage?: string;
  /** JSON of its texts: `to`, `from` and `content`. */
  inputVal?: string;
  inputList?: CupStickerInput[];
  animationType?: 'slide' | 'fade';
  onCloseModal: () => void;
}

export const CupStickerModal = (props: Props) => (
  <View>
    <Text>{Object.keys(props).length}</Text>
  </View>
);
