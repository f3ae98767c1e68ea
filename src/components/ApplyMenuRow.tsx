import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';

interface Props {
  content: string;
  /** The chosen value, or the prompt to choose one. */
  tipContent: string;
  choose: boolean;
  onChoose: () => void;
}

/** A form row whose value is picked elsewhere, in a sheet or on another page. */
export function ApplyMenuRow({ content, tipContent, choose, onChoose }: Props) {
  return (
    <Tappable style={styles.row} onPress={onChoose}>
      <Text style={styles.title}>{content}</Text>
      <Text style={[styles.tip, choose && styles.chosen]} numberOfLines={1}>
        {tipContent}
      </Text>
      <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
    </Tappable>
  );
}

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    paddingVertical: 8,
    paddingHorizontal: 16,
    backgroundColor: '#fff',
  },
  title: { ...type.item, flexShrink: 1 },
  tip: {
    ...type.item,
    flex: 1,
    marginLeft: 16,
    marginRight: 4,
    color: '#C2C2C2',
    textAlign: 'right',
  },
  chosen: { color: colors.ink },
  arrow: { width: 16, height: 16 },
});
