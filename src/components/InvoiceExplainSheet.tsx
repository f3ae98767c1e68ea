import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { PopUp } from '#/kit/PopUp';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';

/** Explains when an invoice can be had and what it covers. */
export const InvoiceExplainSheet = observer(({ onClose }: { onClose: () => void }) => {
  const texts = useLang('code');
  return (
    <PopUp title={texts.take_invoice_extitle} onColse={onClose}>
      <Text style={styles.text}>{texts.take_invoice_ex1}</Text>
      <Text style={styles.text}>{texts.take_invoice_ex2}</Text>
      <Text style={styles.text}>{texts.take_invoice_ex3}</Text>
      <Button size="medium" text={texts.common_i_know} onPress={onClose} />
    </PopUp>
  );
});

const styles = createStyles({ text: { ...type.text, marginBottom: 12 } });
