import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon, type Picture } from './Icon';
import { type } from './type';

interface Props {
  picture: Picture;
  text?: string;
  /** A button or link that leads on. */
  children?: ReactNode;
}

/** Shown in place of an empty list. */
export const EmptyList = ({ picture, text, children }: Props) => (
  <View style={styles.empty}>
    <Icon src={picture} style={styles.picture} />
    <Text style={styles.text}>{text}</Text>
    {children && <View style={styles.way}>{children}</View>}
  </View>
);

const styles = createStyles({
  empty: { alignItems: 'center', paddingTop: 112, paddingHorizontal: 32, gap: 16 },
  picture: { width: 180, height: 150, resizeMode: 'contain' },
  text: { ...type.text, textAlign: 'center' },
  way: { marginTop: 6 },
});
