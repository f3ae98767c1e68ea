import type { ReactNode } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from './Icon';
import { textStyles, type } from './type';

export interface BlockProps {
  /** Shown before the title. */
  icon?: string;
  title?: string;
  /** Short, quieter text behind the title. */
  tip?: string;
  /** A sentence below the title. */
  note?: string;
  /** Shown at the end of the title's line. */
  end?: ReactNode;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A section of a page, with a heading. Sections are 8 apart. */
export const Block = ({ icon, title, tip, note, end, style, children }: BlockProps) => (
  <View style={[styles.block, style]}>
    {!!title && (
      <View style={styles.head}>
        {!!icon && <Icon src={icon} style={styles.icon} />}
        <Text role="heading" style={styles.title}>
          {title}
          {!!tip && <Text style={styles.tip}> {tip}</Text>}
        </Text>
        {end}
      </View>
    )}
    {!!note && <Text style={textStyles.note}>{note}</Text>}
    {children}
  </View>
);

const styles = createStyles({
  block: { gap: 12, paddingVertical: 14, paddingHorizontal: 16, backgroundColor: '#fff' },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: { width: 24, height: 24, borderRadius: 12 },
  title: { ...type.heading, flex: 1 },
  // Android makes a line only as high as its last part, and would cut off the title.
  tip: { ...type.note, lineHeight: type.heading.lineHeight, fontWeight: '400' },
});
