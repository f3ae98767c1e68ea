import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { SlideModal } from '#/kit/SlideModal';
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
    <SlideModal visible onBackPress={onClose}>
      <View style={styles.layer}>
        <View role="dialog" aria-modal aria-label={title ?? text} style={styles.card}>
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
        </View>
      </View>
    </SlideModal>
  );
});

const styles = createStyles({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  card: {
    width: 320,
    padding: 20,
    borderRadius: 16,
    alignItems: 'center',
    backgroundColor: '#fff',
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
