import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';

interface Props {
  /** Path on the CDN. */
  picture: string;
  title?: string;
  text?: string;
  onClose: () => void;
}

/** Notice about an order. Only its button closes it. */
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
      <Button text={texts.take_i_know} style={styles.button} onPress={onClose} />
    </Box>
  );
});

const styles = createStyles({
  card: { width: 320, alignItems: 'center' },
  picture: { width: 270, height: 153 },
  title: { ...type.heading, marginTop: 20, textAlign: 'center' },
  text: { ...type.text, marginTop: 8, textAlign: 'center' },
  button: { marginTop: 28 },
});
