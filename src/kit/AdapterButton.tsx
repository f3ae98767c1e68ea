import { observer } from 'mobx-react-lite';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { useFootRoom } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { type } from './type';

interface Props {
  title?: string;
  color?: string;
  onClick?: () => void;
  /** The button still takes the tap: the caller says why nothing happens. */
  disable?: boolean;
  customStyle?: StyleProp<ViewStyle>;
  /** Nothing but the room that the phone's own bar needs below that of a page or a sheet. */
  isOnlyEmpty?: boolean;
}

/** The button at the foot of a page, clear of the phone's own bar. */
export const AdapterButton = observer((props: Props) => {
  const { title, color, onClick, disable = false, customStyle, isOnlyEmpty = false } = props;
  const height = useFootRoom();
  if (isOnlyEmpty) return <View style={[styles.room, { height }]} />;

  return (
    <View style={[styles.box, { paddingBottom: height }, customStyle]}>
      <Tappable aria-disabled={disable} style={styles.button} onPress={onClick}>
        <View style={[styles.face, { backgroundColor: color }]}>
          <Text style={styles.title}>{title}</Text>
        </View>
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  room: { width: '100%', backgroundColor: '#fff' },
  box: { width: '100%' },
  button: { width: '100%', height: 50, marginTop: 12, backgroundColor: '#fff' },
  face: { flex: 1, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  title: { ...type.item, color: '#fff' },
});
