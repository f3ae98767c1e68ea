import { observer } from 'mobx-react-lite';
import { type StyleProp, Text, type TextStyle } from 'react-native';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';

/** Marks gifts that only paid members can get. */
export const StarBadge = observer(({ style }: { style?: StyleProp<TextStyle> }) => {
  const { mall_star_member } = useLang('mall');
  return <Text style={[styles.badge, style]}>{mall_star_member}</Text>;
});

const styles = createStyles({
  badge: {
    ...type.mark,
    paddingHorizontal: 6,
    paddingVertical: 1,
    borderRadius: 4,
    color: '#F3D9B6',
    backgroundColor: '#3A2F29',
    overflow: 'hidden',
  },
});
