import { observer } from 'mobx-react-lite';
import type { OrderStateButton, OrderStateButtonId } from '#/rules/orders/buttons';
import { OrderButton } from './OrderButton';

interface Props {
  buttons: OrderStateButton[];
  /** Of the texts that have a colour, where it is to be another than theirs. */
  color?: string;
  onPress: (id: OrderStateButtonId) => void;
}

/** What customers come for. Of several, the first one stands out. */
const wanted: OrderStateButtonId[] = ['IMMEDIATE_PAY', 'OPEN_CUPBOARD', 'CONFIRM_PICK_UP_TEA'];

/** What can be done with an order as it stands. */
export const StateButtons = observer(({ buttons, color, onPress }: Props) => {
  const main = wanted.find((id) => buttons.some((button) => button.id === id));
  return buttons.map(({ id, text, color: own }) => (
    <OrderButton
      key={id}
      name={text}
      color={own && ((id !== main && color) || own)}
      borderColor={own && '#E9CBAA'}
      isMain={id === main}
      onClick={() => onPress(id)}
    />
  ));
});
