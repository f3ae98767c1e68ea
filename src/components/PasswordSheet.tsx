import { observer } from 'mobx-react-lite';
import { KeyboardAvoidingView, Pressable, Text, View } from 'react-native';
import { colors } from '../config/colors';
import { createStyles } from '../framework/units';
import { useLang } from '../store/context';
import { AdapterButton } from './AdapterButton';
import { SheetHeader } from './SheetHeader';
import { SlideModal } from './SlideModal';
import { VerifyCodeBoxes } from './VerifyCodeBoxes';

interface Props {
  title?: string;
  /** What pays, where more than one thing does. */
  name?: string;
  /** As customers read it. */
  amount: string;
  note?: string;
  password: string;
  refusal?: string;
  onType: (password: string) => void;
  onClose: () => void;
}

/** Asks for the payment password. Its owner holds what is typed. */
export const PasswordSheet = observer((props: Props) => {
  const { title, name, amount, note, password, refusal, onType, onClose } = props;
  const texts = useLang('common');
  return (
    <SlideModal visible animationType="slide" cancelable={false} onBackPress={onClose}>
      <Pressable style={styles.free} aria-label={texts.common_close} onPress={onClose} />
      <KeyboardAvoidingView behavior="padding" style={styles.sheet}>
        <SheetHeader title={title} onClose={onClose} />
        <View style={styles.body}>
          {!!name && <Text style={styles.name}>{name}</Text>}
          <Text style={styles.amount}>{amount}</Text>
          {!!note && <Text style={styles.rest}>{note}</Text>}
          <View style={styles.boxes}>
            <VerifyCodeBoxes isPassword value={password} label={title} handleChangeInput={onType} />
          </View>
          <Text role="alert" style={styles.refusal}>
            {refusal}
          </Text>
        </View>
        <AdapterButton isOnlyEmpty />
      </KeyboardAvoidingView>
    </SlideModal>
  );
});

const styles = createStyles({
  free: { flex: 1 },
  sheet: { borderTopLeftRadius: 16, borderTopRightRadius: 16, backgroundColor: '#fff' },
  body: { paddingHorizontal: 28, paddingTop: 4, paddingBottom: 20, alignItems: 'center' },
  name: { fontSize: 13, lineHeight: 18, color: colors.quiet },
  amount: {
    fontSize: 34,
    lineHeight: 46,
    fontWeight: '700',
    fontVariant: ['tabular-nums'],
    color: colors.ink,
  },
  rest: { fontSize: 14, lineHeight: 20, color: colors.link },
  boxes: { width: '100%', marginTop: 20 },
  refusal: {
    minHeight: 20,
    marginTop: 12,
    fontSize: 13,
    lineHeight: 20,
    textAlign: 'center',
    color: colors.red,
  },
});
