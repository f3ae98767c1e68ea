import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

/** Under a list that shows only its beginning. */
export const FoldRow = observer(({ isOpen, onPress }: { isOpen: boolean; onPress: () => void }) => {
  const { sett_list_open, sett_list_close } = useLang('settlement');
  return (
    <Tappable aria-expanded={isOpen} style={styles.row} onPress={onPress}>
      <Text style={styles.text}>{isOpen ? sett_list_close : sett_list_open}</Text>
      <Icon src="/img/common/gray_arrow_down.png" style={[styles.arrow, isOpen && styles.turned]} />
    </Tappable>
  );
});

const styles = createStyles({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
  },
  text: type.text,
  arrow: { width: 12, height: 12 },
  turned: { transform: [{ rotate: '180deg' }] },
});
