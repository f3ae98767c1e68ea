import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { rowHeight, titleWidth } from './AddressInputItem';

interface Props {
  /** Empty until a place is chosen. */
  name: string;
  /** What is wrong with it. */
  warnings: readonly string[];
  onPress: () => void;
}

/** The place on the map. */
export const PlaceRow = observer(({ name, warnings, onPress }: Props) => {
  const texts = useLang('address');
  return (
    <View style={styles.row}>
      <Tappable style={styles.line} onPress={onPress}>
        <Text style={styles.title}>{texts.shopping_address}</Text>
        <Text numberOfLines={2} style={[styles.text, !name && styles.hint]}>
          {name || texts.insert_address_click_select}
        </Text>
        <Icon src="/img/common/black_arrow_right.png" style={styles.arrow} />
      </Tappable>
      {warnings.map((warning) => (
        <Text key={warning} role="alert" style={styles.warning}>
          {warning}
        </Text>
      ))}
    </View>
  );
});

const styles = createStyles({
  row: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.line },
  line: {
    minHeight: rowHeight,
    paddingHorizontal: 16,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
  },
  title: { ...type.label, width: titleWidth, paddingRight: 8 },
  text: { ...type.text, flex: 1, paddingRight: 8, color: colors.ink },
  hint: { color: colors.quiet },
  arrow: { width: 14, height: 14 },
  warning: {
    ...type.note,
    marginTop: -4,
    paddingBottom: 10,
    paddingLeft: titleWidth + 16,
    paddingRight: 16,
    color: colors.red,
  },
});
