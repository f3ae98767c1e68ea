import { View } from 'react-native';
import { useFootRoom } from '#/framework/shown';

/** Space for the phone's navigation bar, below anything at the foot of the window. */
export const FootRoom = ({ color = '#fff' }: { color?: string }) => (
  <View style={{ height: useFootRoom(color), backgroundColor: color }} />
);
