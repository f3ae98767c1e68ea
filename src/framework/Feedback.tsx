import { observer } from 'mobx-react-lite';
import { ActivityIndicator, Image, Platform, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '#/platform/keyboard';
import { useIsCovered, useIsOutside } from '#/platform/overlay';
import { Tappable } from '#/platform/Tappable';
import { commonTexts } from '#/texts/common';
import { feedbackState } from './feedbackState';
import { pathInView } from './frame';
import { isTabPage } from './setup';
import { leavePage } from './stack';
import { TopLayer } from './TopLayer';
import { createStyles } from './units';

/** Does what the back key does, if the page needn't stay. Below a tab there is no page to go back to. */
function leave() {
  const { keepsPage } = feedbackState;
  feedbackState.leave();
  if (!keepsPage && !isTabPage(pathInView().slice(1))) leavePage();
}

/** Shows the toast, or the loading indicator if there is no toast. */
export const Feedback = observer(() => {
  const { shown, isWaiting, mayLeave } = feedbackState;
  const isOutside = useIsOutside();
  const isCovered = useIsCovered();
  // Screen readers don't find the button inside a progress bar.
  const isProgress = shown?.kind === 'loading' && !mayLeave;
  const { top, bottom } = useSafeAreaInsets();
  const keyboard = useKeyboardHeight();
  const covered = keyboard && keyboard + (Platform.OS === 'android' ? bottom : 0);
  // The empty layer stays mounted: browsers announce changes inside a live region, not a new
  // region.
  const isHidden = isOutside || (isCovered && shown?.kind === 'loading');
  if (!shown || isHidden) return <TopLayer />;
  const icon = shown.image ? (
    <Image style={styles.image} source={{ uri: shown.image }} />
  ) : (
    icons[shown.icon ?? 'none']()
  );
  return (
    <TopLayer text={shown.title}>
      <View
        // Phones leave out views that only arrange others, and taps would reach the page.
        collapsable={false}
        style={[StyleSheet.absoluteFill, styles.layer, shown.isHigh && [styles.high, { top }]]}
        pointerEvents={isWaiting || shown.mask ? 'auto' : 'none'}
      >
        {!shown.isHigh && <View style={styles.room} />}
        <View
          role={isProgress ? 'progressbar' : undefined}
          aria-label={isProgress ? shown.title : undefined}
          style={[styles.box, !!icon && styles.withIcon, shown.isHigh && styles.flat]}
        >
          {icon}
          {!!shown.title && <Text style={styles.text}>{shown.title}</Text>}
          {mayLeave && (
            <>
              <Text style={styles.note}>{commonTexts.longWait}</Text>
              <Tappable style={styles.leave} hitSlop={8} onPress={leave}>
                <Text style={styles.text}>{commonTexts.stopWaiting}</Text>
              </Tappable>
            </>
          )}
        </View>
        {/* Keeps long texts in the middle from reaching below the keyboard. */}
        <View style={[styles.room, { minHeight: covered }]} />
      </View>
    </TopLayer>
  );
});

const styles = createStyles({
  layer: { alignItems: 'center', paddingHorizontal: 40, paddingVertical: 12 },
  high: { paddingTop: 4 },
  /** Half of what the box leaves. With `flex: 1`, phones would add the `minHeight` to that half. */
  room: { height: '100%', flexShrink: 1 },
  box: {
    maxWidth: 280,
    borderRadius: 10,
    paddingVertical: 12,
    paddingHorizontal: 18,
    alignItems: 'center',
    gap: 12,
    backgroundColor: 'rgba(38, 36, 34, 0.88)',
  },
  /** One line fits into the header, whose title mustn't shine through. */
  flat: { paddingVertical: 8, backgroundColor: '#262422' },
  withIcon: { minWidth: 120, minHeight: 112, justifyContent: 'center' },
  text: { fontSize: 14, lineHeight: 20, color: '#fff', textAlign: 'center' },
  note: { fontSize: 12, lineHeight: 18, color: '#fff', textAlign: 'center' },
  leave: {
    paddingVertical: 7,
    paddingHorizontal: 20,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.6)',
  },
  image: { width: 40, height: 40 },
  check: {
    width: 34,
    height: 18,
    marginTop: -6,
    borderLeftWidth: 3,
    borderBottomWidth: 3,
    borderColor: '#fff',
    transform: [{ rotate: '-45deg' }],
  },
  cross: { fontSize: 38, lineHeight: 40, color: '#fff' },
});

const icons = {
  none: () => null,
  success: () => <View style={styles.check} />,
  error: () => <Text style={styles.cross}>×</Text>,
  loading: () => <ActivityIndicator aria-hidden color="#fff" size="large" />,
};
