import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import type { ComboDetailReply } from '#/api/records/menu';
import { createStyles } from '#/framework/units';
import { Box, DialogButtons } from '#/kit/Box';
import { type } from '#/kit/type';
import { listText } from '#/lang/phrases';
import { useLang } from '#/store/context';

interface Props {
  combo: Partial<Pick<ComboDetailReply, 'limit_days' | 'start_time' | 'end_time'>>;
  onClose: () => void;
}

/** Tells on which days and at what times a combo meal is sold. */
export const ComboTimeTipModal = observer(({ combo, onClose: close }: Props) => {
  const texts = useLang('index');
  const { limit_days = [], start_time = '', end_time = '' } = combo;
  const weekdays = [
    texts.common_monday,
    texts.common_tuesday,
    texts.common_wednesday,
    texts.common_thursday,
    texts.common_friday,
    texts.common_saturday,
    texts.common_sunday,
  ];
  return (
    <Box name={texts.combo_meal_week_sale_period} closesBeside style={styles.card} onClose={close}>
      <Text role="heading" style={styles.title}>
        {texts.combo_meal_week_sale_period}
      </Text>
      <Text style={styles.text}>{listText(limit_days.map((day) => weekdays[day - 1] ?? ''))}</Text>
      <Text role="heading" style={styles.title}>
        {texts.combo_meal_day_sale_period}
      </Text>
      <Text style={styles.text}>{`${start_time} - ${end_time}`}</Text>
      <DialogButtons choices={[{ text: texts.common_know, onPress: close }]} />
    </Box>
  );
});

const styles = createStyles({
  card: { paddingTop: 24 },
  title: type.note,
  text: { ...type.item, marginTop: 4, marginBottom: 16 },
});
