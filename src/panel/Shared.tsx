import { Image, StyleSheet, Text, View } from 'react-native';
import type { PhoneEvents } from '#/platform/phone';
import { fieldsOf, text } from '#/utils/shape';
import { Button, Section } from './controls';

const card = fieldsOf<{ title?: string; path?: string; imageUrl?: string }>({
  title: text,
  path: text,
  imageUrl: text,
});

/**
 * Address of the page on another phone. Browsers share no storage between `localhost` and
 * 127.0.0.1, so the other name acts as a friend's phone.
 */
function onFriendsPhone(path: string) {
  const { protocol, hostname, port } = location;
  const friend = hostname === 'localhost' ? '127.0.0.1' : 'localhost';
  return `${protocol}//${friend}:${port}${path}`;
}

/** Cards that the customer has shared in the messenger. A friend can open them. */
export function Shared({ outside }: { outside: PhoneEvents['outside'][] }) {
  const cards = outside.flatMap(({ details }) => {
    const { title, path, imageUrl } = card(details) ?? {};
    return path ? [{ title, path, imageUrl }] : [];
  });
  if (!cards.length) return null;
  return (
    <Section title="Shared with a friend">
      {cards.slice(0, 3).map(({ title, path, imageUrl }) => (
        <View key={path} style={styles.card}>
          <Image style={styles.picture} source={{ uri: imageUrl }} alt="" />
          <Text style={styles.title}>{title || path}</Text>
          <Button text="Open as a friend" onPress={() => open(onFriendsPhone(path), '_blank')} />
        </View>
      ))}
    </Section>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  picture: { width: 60, height: 48, borderRadius: 6 },
  title: { flex: 1, fontSize: 13, lineHeight: 18, color: '#343434' },
});
