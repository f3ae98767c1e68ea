import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef } from 'react';
import { Animated, Easing, Platform, Pressable, StyleSheet, Text, View } from 'react-native';
import { layers } from '#/config/layers';
import { createStyles, u } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { WideImage } from '#/kit/WideImage';
import { LangStore } from '#/lang/langStore';
import { PlainImage } from '#/platform/PlainImage';
import { useLang } from '#/store/context';
import { partyTexts } from '#/texts/party';
import { type Draw, drawn } from './Draw';
import { Awarded, freeAmount } from './ResultBox';

/** The present is shaken until it opens. */
const swings = {
  inputRange: Array.from({ length: 11 }, (_, index) => (drawn / 10) * index),
  outputRange: Array.from(
    { length: 11 },
    (_, index) => ['0deg', '7deg', '0deg', '-7deg'][index % 4] ?? '',
  ),
};

/** Over the page while the draw runs. A tap hides it; the result comes all the same. */
export const Drawing = observer(({ draw }: { draw: Draw }) => {
  const time = useRef(new Animated.Value(0)).current;
  useEffect(() => {
    const [toValue, useNativeDriver] = [drawn, Platform.OS !== 'web'];
    const easing = Easing.linear;
    Animated.timing(time, { toValue, duration: drawn, easing, useNativeDriver }).start();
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
  label?: string;
  width: number;
  picture?: ReactNode;
  onClose: () => void;
  children: ReactNode;
}

/** A card with a picture; only the sign below closes it. */
const PictureWindow = observer(({ label, width, picture, onClose, children }: WindowProps) => {
  return (
    <Box hasCross name={label} style={[styles.card, { width: u(width) }]} onClose={onClose}>
      {picture}
      <View style={styles.words}>{children}</View>
    </Box>
  );
});

const Picture = ({ uri }: { uri?: string }) =>
  uri ? <WideImage uri={uri} width={u(wide)} proportion={1.675} /> : null;

const wide = 335;

const WinnerWindow = observer(({ draw }: { draw: Draw }) => (
  <PictureWindow
    label={useLang('party').party_activity_draw}
    width={wide}
    picture={<Picture uri={draw.theme?.winLotteryGit} />}
    onClose={() => draw.close('result')}
  >
    <Awarded draw={draw} />
  </PictureWindow>
));

const OthersWindow = observer(({ draw }: { draw: Draw }) => {
  const texts = useLang('party');
  const freeUserName = draw.winner?.user_name ?? '';
  const src = draw.isWon ? 'model-a' : 'model-b';
  return (
    <PictureWindow
      label={texts.party_activity_draw}
      width={280}
      picture={<Icon src={`/img/party/activity/${src}.png`} style={styles.model} />}
      onClose={() => draw.close('result')}
    >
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
    </PictureWindow>
  );
});

export const Terms = observer(({ draw }: { draw: Draw }) =>
  draw.terms.map((term) => (
    <Text key={term} style={textStyles.text}>
      {term}
    </Text>
  )),
);

const WayWindow = observer(({ draw }: { draw: Draw }) => {
  const { party_activity_view_method: title } = useLang('party');
  return (
    <PictureWindow
      label={title}
      width={wide}
      picture={<Picture uri={draw.theme?.lookLotteryWayGit} />}
      onClose={() => draw.close('way')}
    >
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Terms draw={draw} />
    </PictureWindow>
  );
});

const SentWindow = observer(({ draw }: { draw: Draw }) => {
  const { party_activity_issued: title } = useLang('party');
  return (
    <PictureWindow
      label={title}
      width={wide}
      picture={<Picture uri={draw.theme?.alreadySendRedpacketGit} />}
      onClose={() => draw.close('sent')}
    >
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      {draw.winner && (
        <Text style={styles.text}>
          {LangStore.template(partyTexts.activitySent, { amount: freeAmount(draw) })}
        </Text>
      )}
    </PictureWindow>
  );
});

/** In the order in which they came up. */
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
  card: { padding: 0, overflow: 'hidden' },
  model: { width: 280, height: 160 },
  words: { minHeight: 120, padding: 20, justifyContent: 'center', gap: 6 },
  title: { ...type.heading, textAlign: 'center' },
  text: { ...type.text, textAlign: 'center' },
});
