import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { FormRow, rowHeight } from './FormRow';

interface Props {
  name: string;
  warnings: readonly string[];
  onPress: () => void;
}

/** A row of the address form that opens the map to choose the place. */
export const PlaceRow = observer(({ name, warnings, onPress }: Props) => {
  const texts = useLang('address');
  const shown = name || texts.insert_address_click_select;
  return (
    <FormRow title={texts.shopping_address}>
      <View style={styles.place}>
        <Tappable
          aria-label={`${texts.shopping_address} ${shown}`}
          style={styles.line}
          onPress={onPress}
        >
          <Text numberOfLines={2} style={[styles.name, !name && styles.hint]}>
            {shown}
          </Text>
          <Icon src="/img/common/black_arrow_right.png" style={styles.arrow} />
        </Tappable>
        {warnings.map((warning) => (
          <AlertText key={warning} style={styles.warning}>
            {warning}
          </AlertText>
        ))}
      </View>
    </FormRow>
  );
});

const styles = createStyles({
  place: { flex: 1 },
  line: { minHeight: rowHeight - 2, flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { ...type.text, flex: 1, color: colors.ink },
  hint: { color: colors.quiet },
  arrow: { width: 14, height: 14 },
  warning: { ...type.note, marginTop: -6, paddingBottom: 10, color: colors.red },
});
