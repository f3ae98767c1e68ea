import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { DetailCard } from './DetailCard';

interface Props {
  role?: 'link';
  /** Path on the CDN. */
  icon?: string;
  title?: string;
  /** Short text before the arrow. */
  hint?: string;
  onPress: () => void;
  children?: ReactNode;
}

export const EntryRow = ({ role, icon, title, hint, onPress, children }: Props) => (
  <Tappable role={role} onPress={onPress}>
    <DetailCard style={styles.row}>
      {!!icon && <Icon src={icon} style={styles.icon} />}
      <View style={styles.about}>
        <Text style={styles.title}>{title}</Text>
        {children}
      </View>
      {!!hint && <Text style={styles.hint}>{hint}</Text>}
      <Icon src="/img/code/detail/ic_arrow_right_light_grey.png" style={styles.arrow} />
    </DetailCard>
  </Tappable>
);

const styles = createStyles({
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { width: 32, height: 32 },
  about: { flex: 1 },
  title: type.label,
  hint: { ...type.text, color: colors.link },
  arrow: { width: 14, height: 14 },
});
