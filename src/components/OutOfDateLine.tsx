import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '../config/colors';
import { layers } from '../config/layers';
import { createStyles } from '../framework/units';
import { Tappable } from '../platform/Tappable';
import { useLang } from '../store/context';

/** At the foot of what stays in view while the server can't be reached. It moves nothing. */
export const OutOfDateLine = observer(({ retry }: { retry: () => void }) => {
  const texts = useLang('common');
  return (
    <View role="status" style={styles.line}>
      <Text style={styles.text}>{texts.common_out_of_date}</Text>
      <Tappable aria-label={texts.common_reload} hitSlop={12} onPress={retry}>
        <Text style={styles.retry}>{texts.common_reload}</Text>
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  line: {
    position: 'absolute',
    left: 12,
    right: 12,
    bottom: 12,
    zIndex: layers.tip,
    paddingVertical: 11,
    paddingHorizontal: 16,
    borderRadius: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    backgroundColor: 'rgba(52, 52, 52, 0.92)',
  },
  text: { flex: 1, fontSize: 13, lineHeight: 18, color: '#fff' },
  retry: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: colors.gold },
});
