import { useEffect, useState } from 'react';
import { Animated, Easing, Platform, Pressable, StyleSheet } from 'react-native';
import type { ShopAd } from '#/api/records/ad';
import { layers } from '#/config/layers';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { getSystemInfoSync } from '#/platform/systemInfo';

interface Props {
  /** Only the first two pictures fall. */
  data: Pick<ShopAd, 'image_url'>[];
  /** A new value checks again whether the effect is due. */
  update: number;
}

/** Storage key of the day of the month on which the effect was last due. */
const storageKey = 'FallingRecord';
const shownFor = 6000;
const pieces = 10;
const fallTime = 4000;
const pause = 300;
const size = 60;

/** Pictures that fall over the screen for a few seconds, once a day. */
export function FallingEffectOverlay({ data, update }: Props) {
  const [isShown, setIsShown] = useState(false);
  const hide = () => setIsShown(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: asked again with every update.
  useEffect(() => {
    let isGone = false;
    const check = async () => {
      const today = new Date().getDate();
      const last = await getStorage(storageKey);
      if (!isGone && last !== today) setIsShown(true);
      void setStorage(storageKey, today);
    };
    void check();
    return () => {
      isGone = true;
    };
  }, [update]);

  useEffect(() => {
    if (!isShown) return;
    const timer = setTimeout(() => setIsShown(false), shownFor);
    return () => clearTimeout(timer);
  }, [isShown]);

  if (!isShown) return null;
  const [first, second] = data;
  return (
    // A tap ends the effect early.
    <Pressable aria-hidden tabIndex={-1} style={styles.cover} onPress={hide}>
      {first?.image_url ? <Falling key={`1/${update}`} src={first.image_url} /> : null}
      {second?.image_url ? (
        <Falling key={`2/${update}`} src={second.image_url} width={0.8} />
      ) : null}
    </Pressable>
  );
}

/** `width` is the share of the window's width over which the pictures are spread. */
function Falling({ src, width = 1 }: { src: string; width?: number }) {
  const { windowWidth, windowHeight } = getSystemInfoSync();
  const [falls] = useState(() =>
    Array.from({ length: pieces }, () => ({
      way: new Animated.Value(0),
      left: Math.random() * width * windowWidth,
      angle: Math.random() * 180,
    })),
  );
  useEffect(() => {
    const fall = Animated.stagger(
      pause,
      falls.map(({ way }) =>
        Animated.timing(way, {
          toValue: 1,
          duration: fallTime,
          easing: Easing.linear,
          useNativeDriver: Platform.OS !== 'web',
        }),
      ),
    );
    fall.start();
    return () => fall.stop();
  }, [falls]);

  return falls.map(({ way, left, angle }) => {
    const along = (from: number | string, to: number | string) =>
      way.interpolate({ inputRange: [0, 1], outputRange: [from, to] as number[] | string[] });
    const transform = [
      { translateY: along(-100, windowHeight) },
      { rotate: along('0deg', `${angle}deg`) },
    ];
    return (
      <Animated.Image
        key={left}
        source={{ uri: src }}
        resizeMode="cover"
        style={[styles.piece, { left, transform }]}
      />
    );
  });
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, zIndex: layers.effect },
  piece: { position: 'absolute', width: size, height: size, borderRadius: size / 2 },
});
