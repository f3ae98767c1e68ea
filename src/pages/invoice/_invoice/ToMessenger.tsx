import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { useLang } from '#/store/context';

interface Props {
  onOpen: () => Promise<void>;
  onLeave: () => void;
}

/** Page from which the customer continues to the messenger to authorise an invoice. */
export const ToMessenger = observer(({ onOpen, onLeave }: Props) => {
  const texts = useLang('invoice');
  return (
    <View style={styles.page}>
      <Icon src="/img/invoice/default_img_kaipiao.png" style={styles.picture} />
      <Button text={texts.invoice_open_mei_button1} onPress={() => void onOpen()} />
      <Button kind="second" text={texts.invoice_open_mei_button2} onPress={onLeave} />
    </View>
  );
});

const styles = createStyles({
  page: { flex: 1, alignItems: 'center', gap: 16, paddingTop: 120, paddingHorizontal: 72 },
  picture: { width: 150, height: 150, marginBottom: 60 },
});
