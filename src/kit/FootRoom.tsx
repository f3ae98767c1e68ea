import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { useFootRoom } from '#/framework/shown';

/** The end of whatever stands at the foot of the window: the phone's own bar lies over it. */
export const FootRoom = observer(() => <View style={{ height: useFootRoom() }} />);
