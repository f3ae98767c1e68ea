import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { colors } from '../../config/colors';
import { createStyles } from '../../framework/units';
import { useLang } from '../../store/context';

/** The end of a list. */
export const NoMoreLine = observer(() => (
  <Text style={styles.line}>- {useLang('common').common_no_more} -</Text>
));

const styles = createStyles({
  line: {
    paddingTop: 14,
    paddingBottom: 50,
    fontSize: 12,
    textAlign: 'center',
    color: colors.quiet,
  },
});
