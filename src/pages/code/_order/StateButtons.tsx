import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { createStyles } from '#/framework/units';
import { ActionSheet } from '#/kit/ActionSheet';
import type { OrderStateButton, OrderStateButtonId } from '#/rules/orders/buttons';
import { useLang } from '#/store/context';
import { OrderButton } from './OrderButton';

interface Props {
  buttons: OrderStateButton[];
  style?: StyleProp<ViewStyle>;
  onPress: (id: OrderStateButtonId) => void;
}

/** The first of these actions that an order offers is highlighted. */
const mainButtons: OrderStateButtonId[] = ['IMMEDIATE_PAY', 'OPEN_CUPBOARD', 'CONFIRM_PICK_UP_TEA'];

function mainOf(buttons: OrderStateButton[]) {
  const has = (id: OrderStateButtonId) => buttons.some((button) => button.id === id);
  const main = mainButtons.find(has);
  // A shelf only hands out drinks for their code.
  return main === 'CONFIRM_PICK_UP_TEA' && has('PICK_UP_TEA_CODE') ? 'PICK_UP_TEA_CODE' : main;
}

/** Number of buttons that fit in one row in every language. */
const maxButtons = 3;

/** Buttons for the state of an order. With too many, the first ones move behind "More". */
export const StateButtons = observer(({ buttons, style, onPress }: Props) => {
  const { member_menu_more } = useLang('member');
  const [isOpen, setOpen] = useState(false);
  const main = mainOf(buttons);
  const folded = buttons.length > maxButtons ? buttons.slice(0, 1 - maxButtons) : [];
  const close = () => setOpen(false);
  return (
    <View style={[styles.row, style]}>
      {folded.length > 0 && (
        <OrderButton name={member_menu_more} style={styles.button} onClick={() => setOpen(true)} />
      )}
      {buttons.slice(folded.length).map(({ id, text }) => (
        <OrderButton
          key={id}
          name={text}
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
