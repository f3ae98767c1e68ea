import { View } from 'react-native';
import { useFootRoom } from '#/framework/shown';

/** The end of whatever stands at the foot of the window, where the phone has a bar of its own. */
export const FootRoom = ({ color = '#fff' }: { color?: string }) => (
  <View style={{ height: useFootRoom(color), backgroundColor: color }} />
);
