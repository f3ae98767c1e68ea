import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { PushMessage } from '#/platform/phone';
import { Tappable } from '#/platform/Tappable';
import { useServerList } from './serverList';

interface Push {
  id: string;
  alias: string;
  at: number;
  title: string;
  text: string;
  extras: PushMessage['extras'];
}

interface Props {
  /** Alias under which the app is registered with the push vendor. */
  alias?: string;
  onOpen: (message: PushMessage) => void;
}

const shown = 10_000;

/** Shows a new push message at the top of the phone for ten seconds. */
export function Notification({ alias, onOpen }: Props) {
  const [newest] = useServerList<Push>('pushes').filter((push) => push.alias === alias);
  const [gone, setGone] = useState<string>();
  const id = newest && newest.at > Date.now() - shown ? newest.id : undefined;
  useEffect(() => {
    if (!id) return;
    const timer = setTimeout(() => setGone(id), shown);
    return () => clearTimeout(timer);
  }, [id]);
  if (!newest || !id || id === gone) return null;
  const open = () => {
    setGone(id);
    onOpen({ notificationEventType: 'notificationOpened', extras: newest.extras });
  };
  return (
    <Tappable style={styles.notification} onPress={open}>
      <Text style={styles.title}>{newest.title}</Text>
      <View>
        <Text style={styles.text}>{newest.text}</Text>
      </View>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  notification: {
    position: 'absolute',
    top: 20,
    left: 20,
    right: 20,
    padding: 14,
    borderRadius: 18,
    backgroundColor: '#FFFFFFF2',
    boxShadow: '0 6px 24px #0000002E',
  },
  title: { fontSize: 14, fontWeight: '600', color: '#343434' },
  text: { marginTop: 2, fontSize: 13, lineHeight: 18, color: '#666' },
});
