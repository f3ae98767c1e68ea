import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { MarkedText } from './MarkedText';
import { RoundCheckBox } from './RoundCheckBox';
import { textStyles } from './type';

interface Props {
  /** Its marked words open the agreement. */
  text?: string;
  /** Name of the agreement. */
  name?: string;
  hasAgreed: boolean;
  onAgree: (hasAgreed: boolean) => void;
  onRead: () => Promise<void>;
}

/** A checkbox with the text that the customer agrees to. */
export const AgreementTick = ({ text, name, hasAgreed, onAgree, onRead }: Props) => {
  const link = { style: styles.link, onPress: () => void onRead() };
  return (
    <View style={styles.line}>
      <RoundCheckBox checked={hasAgreed} name={name} onChange={onAgree}>
        <Text style={textStyles.note}>
          <MarkedText text={text} marks={{ link }} />
        </Text>
      </RoundCheckBox>
    </View>
  );
};

const styles = createStyles({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  link: { color: colors.link },
});
