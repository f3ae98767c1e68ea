import { useEffect, useRef } from 'react';
import { AccessibilityInfo, Animated, Easing, Platform, View } from 'react-native';
import { useIsPageInView } from '#/framework/shown';
import { createStyles, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';

const picture = '/img/seckill/line_up.gif';
/** Number of cups in the picture before it repeats. */
const cups = 5;
const room = 72;
const pause = 1200;
const step = 700;

/**
 * Decorative queue that moves up every two seconds. It stands still if the phone is set to reduce
 * motion.
 */
export function MovingQueue() {
  const moved = useRef(new Animated.Value(0)).current;
  const isInView = useIsPageInView();

  useEffect(() => {
    if (!isInView) return;
    const steps = Array.from({ length: cups }, (_, index) =>
      Animated.timing(moved, {
        toValue: -u(room) * (index + 1),
        delay: pause,
        duration: step,
        easing: Easing.inOut(Easing.quad),
        useNativeDriver: Platform.OS !== 'web',
      }),
    );
    const walk = Animated.loop(Animated.sequence(steps));
    let isGone = false;
    void AccessibilityInfo.isReduceMotionEnabled().then((isCalm) => {
      if (!isCalm && !isGone) walk.start();
    });
    return () => {
      isGone = true;
      walk.stop();
    };
  }, [isInView, moved]);

  return (
    <View style={styles.window}>
      <Animated.View style={[styles.queue, { transform: [{ translateX: moved }] }]}>
        {['here', 'coming', 'later'].map((part) => (
          <Icon key={part} src={picture} style={styles.cups} />
        ))}
      </Animated.View>
    </View>
  );
}

const styles = createStyles({
  window: {
    alignSelf: 'stretch',
    overflow: 'hidden',
    borderBottomWidth: 2,
    borderColor: '#EFE3D5',
  },
  queue: { flexDirection: 'row', width: 3 * cups * room },
  cups: { width: cups * room, height: 120 },
});
