import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  /** Something is missing; a tap may still say what. */
  isIdle: boolean;
  idleOpacity: number;
  onPress: () => void;
}

export const SubmitButton = observer(({ isIdle, idleOpacity, onPress }: Props) => (
  <Tappable
    aria-disabled={isIdle}
    style={[styles.button, isIdle && { opacity: idleOpacity }]}
    onPress={onPress}
  >
    <Text style={styles.text}>{useLang('common').common_submit}</Text>
  </Tappable>
));

const styles = createStyles({
  button: {
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: '#383A3C',
  },
  text: { fontSize: 16, fontWeight: '500', color: '#fff' },
});
