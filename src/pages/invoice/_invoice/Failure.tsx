import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';

/** Banner that tells why an invoice failed. */
export const Failure = ({ text }: { text?: string }) =>
  text ? (
    <Text role="status" style={styles.banner}>
      {text}
    </Text>
  ) : null;

const styles = createStyles({
  banner: {
    ...type.text,
    paddingVertical: 10,
    paddingHorizontal: 16,
    color: colors.red,
    backgroundColor: '#FEF5F4',
  },
});
