import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { Animated, Easing, Platform, Pressable, StyleSheet, Text, View } from 'react-native';
import { layers } from '#/config/layers';
import { createStyles, u } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { WideImage } from '#/kit/WideImage';
import { LangStore } from '#/lang/langStore';
import { PlainImage } from '#/platform/PlainImage';
import { useLang } from '#/store/context';
import { partyTexts } from '#/texts/party';
import { type Draw, drawingTime } from './Draw';
import { awardedText } from './ResultBox';

/** Rotations that shake the present while the draw runs. */
const swings = {
  inputRange: Array.from({ length: 11 }, (_, index) => (drawingTime / 10) * index),
  outputRange: Array.from(
    { length: 11 },
    (_, index) => ['0deg', '7deg', '0deg', '-7deg'][index % 4] ?? '',
  ),
};

/** Covers the page with an animation while the draw runs. A tap hides it. */
export const Drawing = observer(({ draw }: { draw: Draw }) => {
  const time = useRef(new Animated.Value(0)).current;
  useEffect(() => {
    const [toValue, useNativeDriver] = [drawingTime, Platform.OS !== 'web'];
    const easing = Easing.linear;
    Animated.timing(time, { toValue, duration: drawingTime, easing, useNativeDriver }).start();
  }, [time]);
  const transform = [
    {
      scale: time.interpolate({
        inputRange: [0, 200],
        outputRange: [0.3, 1],
        extrapolate: 'clamp',
      }),
    },
    { rotate: time.interpolate(swings) },
  ];
  return (
    <Pressable
      aria-busy
      aria-label={partyTexts.activityDrawing}
      style={styles.drawing}
      onPress={draw.hideDrawing}
    >
      <Animated.View style={{ transform }}>
        <PlainImage uri={draw.theme?.runningLotteryGif} style={styles.running} />
      </Animated.View>
    </Pressable>
  );
});

interface WindowProps {
  uri?: string;
  label?: string;
  /** Shown instead of a missing picture. By default the label is shown. */
  words?: string;
  onClose: () => void;
}

/** Shows a picture that contains all the text. Only the cross closes the window. */
const PictureWindow = observer(({ uri, label, words, onClose }: WindowProps) => (
  <Box hasCross name={label} style={styles.wide} onClose={onClose}>
    {uri ? (
      <WideImage uri={uri} label={label} width={u(wide)} proportion={1.05} />
    ) : (
      <View style={styles.words}>
        <Text style={styles.text}>{words || label}</Text>
      </View>
    )}
  </Box>
));

const wide = 335;

const WinnerWindow = observer(({ draw }: { draw: Draw }) => (
  <PictureWindow
    uri={draw.theme?.winLotteryGit}
    label={awardedText(useLang('party'), draw)}
    onClose={() => draw.close('result')}
  />
));

const OthersWindow = observer(({ draw }: { draw: Draw }) => {
  const texts = useLang('party');
  const freeUserName = draw.winner?.user_name ?? '';
  const src = draw.isWon ? 'model-a' : 'model-b';
  return (
    <Box
      hasCross
      name={texts.party_activity_draw}
      style={styles.card}
      onClose={() => draw.close('result')}
    >
      <Icon src={`/img/party/activity/${src}.png`} style={styles.model} />
      <View style={styles.words}>
        {draw.isWon ? (
          <>
            <Text role="heading" style={styles.title}>
              {texts.party_activity_not_winning_tips_a}
            </Text>
            <Text style={styles.text}>
              {LangStore.template(texts.party_activity_not_winning_tips_b, { freeUserName })}
            </Text>
          </>
        ) : (
          <Text style={styles.text}>{texts.party_activity_not_winning_tips_c}</Text>
        )}
      </View>
    </Box>
  );
});

const WayWindow = observer(({ draw }: { draw: Draw }) => (
  <PictureWindow
    uri={draw.theme?.lookLotteryWayGit}
    label={useLang('party').party_activity_view_method}
    words={draw.terms.join('\n')}
    onClose={() => draw.close('way')}
  />
));

const SentWindow = observer(({ draw }: { draw: Draw }) => (
  <PictureWindow
    uri={draw.theme?.alreadySendRedpacketGit}
    label={useLang('party').party_activity_issued}
    onClose={() => draw.close('sent')}
  />
));

/** The open windows, the latest on top. */
export const Windows = observer(({ draw }: { draw: Draw }) => {
  const ResultWindow = draw.winner?.is_mine ? WinnerWindow : OthersWindow;
  const views = { result: ResultWindow, way: WayWindow, sent: SentWindow };
  return draw.windows.map((name) => {
    const View = views[name];
    return <View key={name} draw={draw} />;
  });
});

const styles = createStyles({
  drawing: {
    ...StyleSheet.absoluteFill,
    zIndex: layers.effect,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.2)',
  },
  running: { width: 140, height: 140 },
  wide: { width: wide, padding: 0, overflow: 'hidden' },
  card: { width: 280, padding: 0, overflow: 'hidden' },
  model: { width: 280, height: 160 },
  words: { minHeight: 120, padding: 20, justifyContent: 'center', gap: 6 },
  title: { ...type.heading, textAlign: 'center' },
  text: { ...type.text, textAlign: 'center' },
});
