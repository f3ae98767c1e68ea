import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import type { PlaceEntry } from './places';

interface Props {
  address?: Partial<PlaceEntry>;
  selected?: boolean;
  onClickAction?: () => void;
  style?: StyleProp<ViewStyle>;
}

export const MapPlaceItem = ({ address = {}, selected = false, onClickAction, style }: Props) => (
  <Tappable aria-selected={selected} style={[styles.row, style]} onPress={onClickAction}>
    <View style={styles.about}>
      <Text numberOfLines={2} style={[textStyles.label, selected && styles.selected]}>
        {address.name}
      </Text>
      {!!address.address && (
        <Text numberOfLines={2} style={textStyles.note}>
          {address.address}
        </Text>
      )}
    </View>
    {selected && <Icon src="/img/common/menu_icon_check.png" style={styles.check} />}
  </Tappable>
);

const styles = createStyles({
  row: {
    minHeight: 62,
    marginHorizontal: 16,
    paddingVertical: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
  about: { flex: 1, gap: 4 },
  selected: { fontWeight: '600' },
  check: { width: 20, height: 20 },
});
