import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useFootRoom } from '#/framework/shown';

/** The end of whatever stands at the foot of the window: the phone's own bar lies over it. */
export const FootRoom = observer(() => <View style={[styles.room, { height: useFootRoom() }]} />);

const styles = StyleSheet.create({ room: { width: '100%', backgroundColor: '#fff' } });
