import { Text, View } from 'react-native';
import { sharedPicture } from '#/adapter/imageUtil';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';

interface Props {
  text?: string;
  button?: string;
  onClick: () => void;
}

/** Success message with a button for the next step. */
export const DonePage = ({ text, button, onClick }: Props) => (
  <View style={styles.page}>
    <Icon src={sharedPicture('storage-value/success-1120')} style={styles.picture} />
    <Text role="heading" style={styles.text}>
      {text}
    </Text>
    <Button text={button} style={styles.button} onPress={onClick} />
  </View>
);

const styles = createStyles({
  page: { flex: 1, alignItems: 'center', gap: 24, paddingTop: 96, backgroundColor: '#fff' },
  picture: { width: 80, height: 80 },
  text: { ...type.title, paddingHorizontal: 24, textAlign: 'center' },
  button: { width: 240, marginTop: 24, alignSelf: 'center' },
});
