import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { useScrollRoom } from './shown';

/** Last part of a page's scrolling content, which keeps the phone's own bar from covering it. */
export const ScrollEnd = observer(() => {
  const height = useScrollRoom();
  return height > 0 ? <View style={{ width: '100%', height }} /> : null;
});
