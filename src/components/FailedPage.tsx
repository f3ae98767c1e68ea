import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { createStyles } from '../framework/units';
import { Tappable } from '../platform/Tappable';
import { useLang } from '../store/context';

/** In place of a page that could not be shown. It may be the connection, so it has texts of its own. */
export const FailedPage = observer(({ retry }: { retry?: () => void }) => {
  const texts = useLang('common');
  const reload = texts.common_reload ?? '重新加载';
  return (
    <View style={styles.page}>
      <View style={styles.cup}>
        <View style={styles.straw} />
        <View style={styles.tea} />
      </View>
      <Text style={styles.text}>{texts.common_reload_failed ?? '网络开小差了'}</Text>
      {retry && (
        // By its name it is known when it comes up again at once.
        <Tappable aria-label={reload} style={styles.button} onPress={retry}>
          <Text style={styles.buttonText}>{reload}</Text>
        </Tappable>
      )}
    </View>
  );
});

const styles = createStyles({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    padding: 32,
    backgroundColor: '#fff',
  },
  cup: {
    width: 64,
    height: 80,
    borderWidth: 3,
    borderTopWidth: 5,
    borderColor: '#D9CFC3',
    borderBottomLeftRadius: 14,
    borderBottomRightRadius: 14,
    justifyContent: 'flex-end',
  },
  straw: {
    position: 'absolute',
    top: -28,
    left: 34,
    width: 4,
    height: 28,
    borderRadius: 2,
    backgroundColor: '#D9CFC3',
    transform: [{ rotate: '12deg' }],
  },
  tea: {
    height: 14,
    borderBottomLeftRadius: 10,
    borderBottomRightRadius: 10,
    backgroundColor: '#F0E6D8',
  },
  text: { fontSize: 15, lineHeight: 22, color: '#777', textAlign: 'center' },
  button: {
    height: 40,
    paddingHorizontal: 28,
    borderRadius: 8,
    justifyContent: 'center',
    backgroundColor: '#DBA871',
  },
  buttonText: { fontSize: 15, fontWeight: '600', color: '#fff' },
});
