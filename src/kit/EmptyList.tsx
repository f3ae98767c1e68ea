import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from './Icon';
import { type } from './type';

interface Props {
  /** Its path on the CDN. */
  picture: string;
  text?: string;
}

/** In place of a list that holds nothing. */
export const EmptyList = ({ picture, text }: Props) => (
  <View style={styles.empty}>
    <Icon src={picture} style={styles.picture} />
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = createStyles({
  empty: { alignItems: 'center', paddingTop: 112, paddingHorizontal: 32, gap: 16 },
  picture: { width: 180, height: 150 },
  text: { ...type.text, textAlign: 'center' },
});
