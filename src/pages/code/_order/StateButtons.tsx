import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { ActionSheet } from '#/kit/ActionSheet';
import type { OrderStateButton, OrderStateButtonId } from '#/rules/orders/buttons';
import { useLang } from '#/store/context';
import { OrderButton } from './OrderButton';

interface Props {
  buttons: OrderStateButton[];
  /** Of the row: its place. */
  style?: StyleProp<ViewStyle>;
  onPress: (id: OrderStateButtonId) => void;
}

/** What customers come for. Of several, the first one stands out. */
const wanted: OrderStateButtonId[] = ['IMMEDIATE_PAY', 'OPEN_CUPBOARD', 'CONFIRM_PICK_UP_TEA'];

/** So many have room in one row, in any language. */
const most = 3;

/** What can be done with an order as it stands. The last ones are wanted most: of many, the first lie behind "More". */
export const StateButtons = observer(({ buttons, style, onPress }: Props) => {
  const { member_menu_more } = useLang('member');
  const [isOpen, setOpen] = useState(false);
  const main = wanted.find((id) => buttons.some((button) => button.id === id));
  const folded = buttons.length > most ? buttons.slice(0, 1 - most) : [];
  const close = () => setOpen(false);
  return (
    <View style={[styles.row, style]}>
      {folded.length > 0 && (
        <OrderButton name={member_menu_more} style={styles.button} onClick={() => setOpen(true)} />
      )}
      {buttons.slice(folded.length).map(({ id, text, color }) => (
        <OrderButton
          key={id}
          name={text}
          color={color && id !== main ? colors.link : color}
          borderColor={color && '#E9CBAA'}
          isMain={id === main}
          style={styles.button}
          onClick={() => onPress(id)}
        />
      ))}
      <ActionSheet
        visible={isOpen && folded.length > 0}
        buttons={folded.map(({ text }) => text() ?? '')}
        onItemClick={(index) => {
          close();
          if (folded[index]) onPress(folded[index].id);
        }}
        onSpaceClick={close}
        onCancelClick={close}
      />
    </View>
  );
});

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 6 },
  button: { minHeight: 32, paddingHorizontal: 10 },
});
