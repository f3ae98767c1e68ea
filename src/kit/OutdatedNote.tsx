import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { type } from './type';

interface Props {
  /** Undefined if there is no connection. */
  reason?: string;
  retry: () => void;
}

/** Tells that a page or list couldn't be updated. It floats over the content, so nothing moves. */
export const OutdatedNote = observer(({ reason, retry }: Props) => {
  const texts = useLang('common');
  const text = reason ?? commonTexts.outOfDate;
  return (
    <Tappable aria-label={text} style={styles.note} onPress={retry}>
      <Text role="status" style={styles.text}>
        {text}
      </Text>
      <Text style={styles.retry}>{texts.common_reload}</Text>
    </Tappable>
  );
});

const styles = createStyles({
  note: {
    position: 'absolute',
    // Leaves room for a button at the foot of the page.
    bottom: 104,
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
  text: { ...type.text, flexShrink: 1, color: '#fff' },
  retry: { ...type.label, marginLeft: 12, color: colors.gold },
});
