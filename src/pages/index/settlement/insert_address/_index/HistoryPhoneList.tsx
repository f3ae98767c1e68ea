import { observer } from 'mobx-react-lite';
import { ScrollView, Text } from 'react-native';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { textStyles } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { rowHeight, titleWidth } from './FormRow';

interface Props {
  phoneList: readonly string[];
  onSelectItem: (phone: string) => void;
}

/** Offers phone numbers that were used before, below the field for the number. */
export const HistoryPhoneList = observer(({ phoneList, onSelectItem }: Props) => (
  <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.list}>
    {phoneList.map((phone) => (
      <Tappable key={phone} style={styles.row} onPress={() => onSelectItem(phone)}>
        <Text style={textStyles.label}>{phone}</Text>
      </Tappable>
    ))}
  </ScrollView>
));

const styles = createStyles({
  list: {
    position: 'absolute',
    zIndex: layers.tip,
    // Below the rows for the name, the title and the phone number.
    top: rowHeight * 3 - 4,
    left: titleWidth + 4,
    width: 180,
    maxHeight: 120,
    borderRadius: 8,
    backgroundColor: '#fff',
    boxShadow: '0 2px 12px rgba(0, 0, 0, 0.12)',
  },
  row: { height: 39, paddingHorizontal: 12, justifyContent: 'center' },
});
