import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { FriendFace } from '../FriendFace';

export interface Info {
  label?: string;
  value?: string;
  /** Shows an avatar before the value, which is a friend's name. */
  friend?: { icon?: string };
}

export const InfoLine = ({ label, value, friend }: Info) => (
  <View style={styles.line}>
    <Text style={styles.label}>{label}</Text>
    {friend && <FriendFace src={friend.icon} style={styles.face} />}
    <Text style={styles.value}>{value}</Text>
  </View>
);

const styles = createStyles({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { ...type.note, flexShrink: 0 },
  face: { width: 16, height: 16, borderRadius: 8 },
  value: { ...type.note, flexShrink: 1 },
});
