import { Text, View } from 'react-native';
import type { PrintedCupSticker } from '../../../api/records/order';

interface Props {
  cupStickersInfo?: PrintedCupSticker;
  /** "slide": the sticker comes up from below. */
  animationType?: 'slide' | 'fade';
}

export const CupStickerEntry = (props: Props) => (
  <View>
    <Text>{Object.keys(props).length}</Text>
  </View>
);
