import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';

interface Props {
  /** Its path on the CDN. */
  icon?: string;
  title?: string;
  children: ReactNode;
}

/** Of a page about one order: the shop, the rider, the text. */
export const Part = ({ icon, title, children }: Props) => (
  <View style={styles.part}>
    {icon && (
      <View style={styles.head}>
        <Icon src={icon} style={styles.icon} />
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
      </View>
    )}
    {children}
  </View>
);

const styles = createStyles({
  part: { marginBottom: 8, paddingHorizontal: 20, paddingVertical: 18, backgroundColor: '#fff' },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 18 },
  icon: { width: 24, height: 24, borderRadius: 12 },
  title: { flexShrink: 1, fontSize: 15, fontWeight: '600', color: colors.ink },
});
