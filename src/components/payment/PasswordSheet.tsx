import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AboveSheet } from '#/kit/AboveSheet';
import { AlertText } from '#/kit/AlertText';
import { FootRoom } from '#/kit/FootRoom';
import { SheetHeader } from '#/kit/SheetHeader';
import { SlideModal } from '#/kit/SlideModal';
import { textStyles, type } from '#/kit/type';
import { codeLength, VerifyCodeBoxes } from '#/kit/VerifyCodeBoxes';

interface Props {
  title?: string;
  /** What is paid with, if the payment is split. */
  name?: string;
  /** Formatted with its currency. */
  amount: string;
  note?: string;
  /**
   * Runs after the sixth digit. Returns an error message if the password is wrong, which clears the
   * boxes.
   */
  pay: (password: string) => Promise<string | undefined>;
  onClose: () => void;
}

/** Asks for the payment password, which never leaves this component except through `pay`. */
export const PasswordSheet = observer((props: Props) => {
  const { title, name, amount, note, pay, onClose } = props;
  const [password, setPassword] = useState('');
  const [refusal, setRefusal] = useState('');
  const isPaying = useRef(false);

  const enter = async (text: string) => {
    if (isPaying.current) return;
    setPassword(text);
    setRefusal('');
    if (text.length !== codeLength || text === password) return;
    isPaying.current = true;
    const why = await pay(text);
    isPaying.current = false;
    if (why === undefined) return;
    setPassword('');
    setRefusal(why);
  };
  // The sheet stays open until the response tells whether the payment succeeded.
  const close = () => {
    if (!isPaying.current) onClose();
  };

  return (
    <SlideModal visible name={title} animationType="slide" cancelable={false} onBackPress={close}>
      <AboveSheet hasCross onPress={close} />
      <View style={styles.sheet}>
        <SheetHeader title={title} onClose={close} />
        <View style={styles.body}>
          {!!name && <Text style={textStyles.note}>{name}</Text>}
          <Text style={textStyles.figure}>{amount}</Text>
          {!!note && <Text style={styles.rest}>{note}</Text>}
          <View style={styles.boxes}>
            <VerifyCodeBoxes
              isPassword
              value={password}
              label={title}
              handleChangeInput={(text) => void enter(text)}
            />
          </View>
          <AlertText style={styles.refusal}>{refusal}</AlertText>
        </View>
        <FootRoom />
      </View>
    </SlideModal>
  );
});

const styles = createStyles({
  sheet: { borderTopLeftRadius: 16, borderTopRightRadius: 16, backgroundColor: '#fff' },
  body: { paddingHorizontal: 28, paddingTop: 4, paddingBottom: 20, alignItems: 'center' },
  rest: { ...type.text, color: colors.link },
  boxes: { width: '100%', marginTop: 20 },
  refusal: { ...type.text, minHeight: 21, marginTop: 12, textAlign: 'center', color: colors.red },
});
