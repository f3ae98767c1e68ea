import { type StyleProp, Text, type ViewStyle } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { Icon } from './Icon';
import { type } from './type';

interface Props {
  text?: string;
  /** Before the text. Without one, an arrow stands behind it. */
  icon?: string;
  href: string;
  style?: StyleProp<ViewStyle>;
}

/** A few small words that lead to another page: to the rules of what is shown, or to more of it. */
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
