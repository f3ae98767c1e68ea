import { type StyleProp, Text, type TextStyle } from 'react-native';
import { createStyles } from '#/framework/units';
import { type } from './type';

interface Props {
  text?: string;
  style?: StyleProp<TextStyle>;
}

/** A text over the foot of a picture, such as "sold out". */
export const PictureStrip = ({ text, style }: Props) => (
  <Text numberOfLines={1} style={[styles.strip, style]}>
    {text}
  </Text>
);

const styles = createStyles({
  strip: {
    ...type.mark,
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingVertical: 3,
    textAlign: 'center',
    color: '#fff',
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
});
