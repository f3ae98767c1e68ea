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
  /** What the server has against telling it anew; without it, there is no connection. */
  reason?: string;
  retry: () => void;
}

/** Over the foot of a page or a list that couldn't be had anew: what stands there was true a while ago. It moves nothing. */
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
    // Clear of a button that stands there.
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
