import { observer } from 'mobx-react-lite';
import { tell } from '#/adapter/feedback';
import { setClipboardData } from '#/adapter/systemUtil';
import { createStyles } from '#/framework/units';
import { useLang } from '#/store/context';
import { orderButton } from '#/store/orderConstants';
import { OrderButton } from './OrderButton';

export async function copy(data: string, told?: string) {
  await setClipboardData({ data });
  tell(told);
}

interface Props {
  text: string;
  /** Message after copying, in place of the usual one. */
  told?: string;
}

export const CopyButton = observer(({ text, told }: Props) => {
  const { take_toast_order_copy } = useLang('code');
  return (
    <OrderButton
      {...orderButton.copy}
      style={styles.button}
      onClick={() => void copy(text, told ?? take_toast_order_copy)}
    />
  );
});

const styles = createStyles({
  button: { minHeight: 22, paddingVertical: 0, paddingHorizontal: 8 },
});
