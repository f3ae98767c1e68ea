import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';

export interface BlockProps {
  /** Its path on the CDN. */
  icon?: string;
  title?: string;
  /** At the end of the title's line. */
  aside?: ReactNode;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** What belongs together on a page about an order. */
export const Block = ({ icon, title, aside, style, children }: BlockProps) => (
  <View style={[styles.block, style]}>
    {!!title && (
      <View style={styles.head}>
        {!!icon && <Icon src={icon} style={styles.icon} />}
        <Text role="heading" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {aside}
      </View>
    )}
    {children}
  </View>
);

/** A page's blocks, one below the other. What is typed into stays above the keyboard. */
export const Blocks = ({ children }: { children: ReactNode }) => (
  <ScrollView
    automaticallyAdjustKeyboardInsets
    keyboardShouldPersistTaps="handled"
    contentContainerStyle={styles.blocks}
  >
    {children}
  </ScrollView>
);

const styles = createStyles({
  blocks: { gap: 8, paddingTop: 8, paddingBottom: 34 },
  block: { padding: 16, backgroundColor: '#fff' },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 12 },
  icon: { width: 24, height: 24, borderRadius: 12 },
  title: { ...type.item, flex: 1 },
});
