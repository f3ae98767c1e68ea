import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { PopUp } from '#/kit/PopUp';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

/** When there is an invoice, and for what. */
export const InvoiceExplainSheet = observer(({ onClose }: { onClose: () => void }) => {
  const texts = useLang('code');
  return (
    <PopUp title={texts.take_invoice_extitle} onColse={onClose}>
      <Text style={styles.text}>{texts.take_invoice_ex1}</Text>
      <Text style={styles.text}>{texts.take_invoice_ex2}</Text>
      <Text style={styles.text}>{texts.take_invoice_ex3}</Text>
      <Tappable style={styles.button} onPress={onClose}>
        <Text style={styles.buttonText}>{texts.common_i_know}</Text>
      </Tappable>
    </PopUp>
  );
});

const styles = createStyles({
  text: { marginBottom: 8, fontSize: 14, lineHeight: 20, color: '#5d5d5d' },
  button: {
    height: 40,
    marginTop: 12,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  buttonText: { fontSize: 15, fontWeight: '600', color: '#fff' },
});
