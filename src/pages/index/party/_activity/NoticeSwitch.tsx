import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { Animated, Platform, Text, View } from 'react-native';
import { createStyles, u } from '#/framework/units';
import { textStyles } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  isOn: boolean;
  color?: string;
  onPress: () => void;
}

const duration = 150;

/** Lets the customer choose whether to be notified when another member draws. */
export const NoticeSwitch = observer(({ isOn, color, onPress }: Props) => {
  const { party_activity_notice } = useLang('party');
  const state = useRef(new Animated.Value(Number(isOn))).current;
  useEffect(() => {
    const useNativeDriver = Platform.OS !== 'web';
    Animated.timing(state, { toValue: Number(isOn), duration, useNativeDriver }).start();
  }, [state, isOn]);

  const opacity = state.interpolate({ inputRange: [0, 1], outputRange: [0.2, 1] });
  const translateX = state.interpolate({ inputRange: [0, 1], outputRange: [0, u(14)] });
  return (
    <Tappable
      role="switch"
      aria-checked={isOn}
      aria-label={party_activity_notice}
      hitSlop={12}
      style={styles.row}
      onPress={onPress}
    >
      <Text style={[textStyles.text, { color }]}>{party_activity_notice}</Text>
      <View style={styles.place}>
        <Animated.View style={[styles.pill, { opacity, backgroundColor: color }]} />
        <Animated.View style={[styles.knob, { transform: [{ translateX }] }]} />
      </View>
    </Tappable>
  );
});

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  place: { width: 32, height: 18 },
  pill: { position: 'absolute', inset: 0, borderRadius: 9 },
  knob: {
    position: 'absolute',
    top: 3,
    left: 3,
    width: 12,
    height: 12,
    borderRadius: 6,
    backgroundColor: '#fff',
  },
});
