import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { SystemInfo } from '#/adapter/systemInfo';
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
  /** Nothing but the room that a home indicator needs below a page's own bar. */
  isOnlyEmpty?: boolean;
}

/** The button at the foot of a page, clear of the phone's home indicator. */
export function AdapterButton(props: Props) {
  const { title, color, onClick, disable = false, customStyle, isOnlyEmpty = false } = props;
  const hasIndicator = SystemInfo.checkIsIPhoneXSeries;
  if (isOnlyEmpty) return <View style={hasIndicator && styles.room} />;

  return (
    <View style={[styles.box, hasIndicator && styles.aboveIndicator, customStyle]}>
      <Tappable aria-disabled={disable} style={styles.button} onPress={onClick}>
        <View style={[styles.face, { backgroundColor: color }]}>
          <Text style={styles.title}>{title}</Text>
        </View>
      </Tappable>
    </View>
  );
}

const styles = createStyles({
  room: { width: '100%', height: 34, backgroundColor: '#fff' },
  box: { width: '100%' },
  aboveIndicator: { height: 96, paddingHorizontal: 16, paddingBottom: 10 },
  button: { width: '100%', height: 50, marginTop: 12, backgroundColor: '#fff' },
  face: { flex: 1, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  title: { ...type.item, color: '#fff' },
});
