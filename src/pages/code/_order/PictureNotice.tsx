import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  /** Its path on the CDN. */
  picture: string;
  title?: string;
  text?: string;
  onClose: () => void;
}

/** Something of an order that the customer is to know. Only its button closes it. */
export const PictureNotice = observer(({ picture, title, text, onClose }: Props) => {
  const texts = useLang('code');
  return (
    <Box name={title ?? text} style={styles.card} onClose={onClose}>
      <Icon src={picture} style={styles.picture} />
      {!!title && (
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
      )}
      <Text style={styles.text}>{text}</Text>
      <Tappable style={styles.button} onPress={onClose}>
        <Text style={styles.buttonText}>{texts.take_i_know}</Text>
      </Tappable>
    </Box>
  );
});

const styles = createStyles({
  card: {
    width: 320,
    alignItems: 'center',
  },
  picture: { width: 270, height: 153 },
  title: {
    marginTop: 20,
    fontSize: 17,
    lineHeight: 24,
    fontWeight: '600',
    textAlign: 'center',
    color: colors.ink,
  },
  text: { marginTop: 8, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.text },
  button: {
    alignSelf: 'stretch',
    height: 44,
    marginTop: 28,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  buttonText: { fontSize: 15, fontWeight: '600', color: '#fff' },
});
