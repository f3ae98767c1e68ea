import { type StyleProp, Text, type ViewStyle } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { Icon } from './Icon';
import { type } from './type';

interface Props {
  text?: string;
  /** Shown before the text. Without it, an arrow follows the text. */
  icon?: string;
  href: string;
  style?: StyleProp<ViewStyle>;
}

/** A small link to another page, such as rules or further details. */
export const TextLink = ({ text, icon, href, style }: Props) => (
  <Tappable role="link" style={[styles.link, style]} onPress={() => Navigator.to(href)}>
    {icon && <Icon src={icon} style={styles.icon} />}
    <Text style={styles.text}>{text}</Text>
    {!icon && <Icon src="/img/my/icon_arrow.png" style={styles.icon} />}
  </Tappable>
);

const styles = createStyles({
  link: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 40 },
  icon: { width: 14, height: 14 },
  text: { ...type.note, flexShrink: 1 },
});
