import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';

interface Props {
  picture: string;
  title?: string;
  text?: string;
  /** Smaller text below. */
  note?: string;
  onClose: () => void;
  children: ReactNode;
}

export const PictureBox = ({ picture, title, text, note, onClose, children }: Props) => (
  <Box name={title ?? ''} hasCross style={styles.box} onClose={onClose}>
    <Icon src={picture} style={styles.picture} />
    <Text role="heading" style={styles.title}>
      {title}
    </Text>
    <Text style={styles.text}>{text}</Text>
    {!!note && <Text style={[textStyles.note, styles.centred]}>{note}</Text>}
    {children}
  </Box>
);

const styles = createStyles({
  box: { gap: 12 },
  picture: { alignSelf: 'center', width: 200, height: 128 },
  title: { ...type.heading, textAlign: 'center' },
  text: { ...type.text, textAlign: 'center' },
  centred: { textAlign: 'center' },
});
