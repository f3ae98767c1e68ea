import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { ActivityIndicator, Text, View } from 'react-native';
import { isToday } from '#/api/serverTime';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { noteBottom, useFrame } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { LangStore } from '#/lang/langStore';
import { clausesText } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { timeFormat } from '#/utils/timeUtils';
import { type } from './type';
import { useRetry } from './useRetry';

interface Props {
  /** Undefined if there is no connection. */
  reason?: string;
  /** When the data was loaded, if that is known. */
  loadedAt?: number;
  retry: () => unknown;
}

/**
 * Tells that a page or list couldn't be updated. It floats over the content, so nothing moves. What
 * it covers can be scrolled into view.
 */
export const OutdatedNote = observer(({ reason, loadedAt, retry }: Props) => {
  const texts = useLang('common');
  const { isAtWork, onPress } = useRetry(retry);
  const frame = useFrame();
  useLayoutEffect(() => frame?.addNote(), [frame]);
  const text = reason ?? commonTexts.outOfDate;
  const time = loadedAt && timeFormat(loadedAt, isToday(loadedAt) ? 'HH:mm' : 'MM-DD HH:mm');
  const since = time ? LangStore.template(commonTexts.loadedAt, { time }) : '';
  return (
    <Tappable
      aria-label={clausesText(text, since)}
      aria-busy={isAtWork}
      style={styles.note}
      onPress={onPress}
    >
      <View style={styles.about}>
        <Text role="status" style={styles.text}>
          {text}
        </Text>
        {!!since && <Text style={styles.since}>{since}</Text>}
      </View>
      {isAtWork ? (
        <ActivityIndicator size="small" color={colors.gold} style={styles.end} />
      ) : (
        <Text style={[styles.retry, styles.end]}>{texts.common_reload}</Text>
      )}
    </Tappable>
  );
});

const styles = createStyles({
  note: {
    position: 'absolute',
    bottom: noteBottom,
    alignSelf: 'center',
    maxWidth: 343,
    zIndex: layers.notice,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 20,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: 'rgba(52, 52, 52, 0.92)',
  },
  about: { flexShrink: 1 },
  text: { ...type.text, color: '#fff' },
  since: { ...type.note, color: '#fff' },
  retry: { ...type.label, flexShrink: 0, color: colors.gold },
  end: { marginLeft: 12 },
});
