import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import { MarkedText } from '#/kit/MarkedText';
import { textStyles, type } from '#/kit/type';

interface Props {
  /** Why the code was refused. */
  warning?: string;
  /** Names another place to look. The words marked "look" are the link. */
  maybe?: string;
  onLook: () => void;
}

/** The error below a field for a code. */
export const CodeWarning = ({ warning, maybe, onLook }: Props) =>
  warning ? (
    <View style={styles.warning}>
      <AlertText style={styles.text}>{warning}</AlertText>
      {maybe && (
        <Text style={textStyles.text}>
          <MarkedText text={maybe} marks={{ look: { style: styles.link, onPress: onLook } }} />
        </Text>
      )}
    </View>
  ) : null;

const styles = createStyles({
  warning: { gap: 4, paddingHorizontal: 4 },
  text: { ...type.text, color: colors.red },
  link: { color: colors.link },
});
