import type { ComponentProps, ReactNode } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { type } from './type';

interface ChoicesProps {
  title?: string;
  /** Shown before the title. */
  icon?: ReactNode;
  /** Allows several choices at once. */
  isMultiple?: boolean;
  style?: StyleProp<ViewStyle>;
  /** `Choice` elements. */
  children: ReactNode;
}

/** A titled group of options. */
export const Choices = ({ title, icon, isMultiple, style, children }: ChoicesProps) => (
  <View role={isMultiple ? 'group' : 'radiogroup'} aria-label={title} style={style}>
    <View style={styles.titleLine}>
      {icon}
      <Text style={styles.title}>{title}</Text>
    </View>
    <View style={styles.choices}>{children}</View>
  </View>
);

interface ChoiceProps extends Omit<ComponentProps<typeof Tappable>, 'style'> {
  name: string;
  isOn: boolean;
  /** Unavailable, or incompatible with another choice. */
  isOff?: boolean;
  /** Shown before the name. */
  icon?: ReactNode;
  /** Shown behind the name. */
  children?: ReactNode;
}

export const Choice = ({ name, isOn, isOff, icon, children, ...tap }: ChoiceProps) => (
  <Tappable
    role="radio"
    aria-checked={isOn}
    {...tap}
    style={[styles.choice, isOff && styles.off, isOn && styles.on]}
  >
    {icon}
    <Text style={[styles.name, isOn && styles.onName, isOff && styles.offName]}>{name}</Text>
    {children}
  </Tappable>
);

const styles = createStyles({
  titleLine: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  title: { ...type.text, color: colors.quiet },
  choices: { marginTop: 8, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  choice: {
    minWidth: 44,
    minHeight: 32,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: colors.ground,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    backgroundColor: colors.ground,
  },
  off: { borderStyle: 'dashed', borderColor: colors.line, backgroundColor: '#FAFAFA' },
  on: { borderStyle: 'solid', borderColor: colors.gold, backgroundColor: colors.hint },
  name: type.label,
  onName: { color: colors.link, fontWeight: '600' },
  offName: { color: colors.off },
});
