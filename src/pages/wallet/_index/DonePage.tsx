import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';

interface Props {
  text?: string;
  /** Where it goes on. */
  button?: string;
  onClick: () => void;
}

/** Something has been done, and this is next. */
export const DonePage = ({ text, button, onClick }: Props) => (
  <View style={styles.page}>
    <Icon src="/img/weapp/images/member/storage-value/success-1120.png" style={styles.picture} />
    <Text role="heading" style={styles.text}>
      {text}
    </Text>
    <Button text={button} style={styles.button} onPress={onClick} />
  </View>
);

const styles = createStyles({
  page: { flex: 1, alignItems: 'center', paddingTop: 96, backgroundColor: '#fff' },
  picture: { width: 80, height: 80 },
  text: {
    marginTop: 24,
    marginBottom: 56,
    paddingHorizontal: 24,
    fontSize: 20,
    lineHeight: 28,
    fontWeight: '600',
    textAlign: 'center',
    color: colors.ink,
  },
  button: { width: 240 },
});
