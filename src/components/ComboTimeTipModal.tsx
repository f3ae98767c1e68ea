import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Text } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { createStyles } from '#/framework/units';
import { Box, DialogButtons } from '#/kit/Box';
import { listText } from '#/lang/phrases';
import { useLang } from '#/store/context';

/** Where the question was asked: both pages can be on the stack. */
export type ComboTimeTipPlace = 'Menu' | 'ComboMealDetail';

export interface ComboTimeTip {
  /** 1 Monday to 7 Sunday. */
  limitDays?: readonly number[];
  /** "07:00 - 11:00" */
  time?: string;
  showPage?: ComboTimeTipPlace;
}

declare module '#/adapter/appEvents' {
  interface AppEventPayloads {
    comboMealTimeTip: [tip: ComboTimeTip];
  }
}

/** Tells when a combo meal is sold, as soon as somebody asks for it on the event bus. */
export const ComboTimeTipModal = observer(({ showPage }: { showPage: ComboTimeTipPlace }) => {
  const texts = useLang('index');
  const [tip, setTip] = useState<ComboTimeTip | null>(null);

  useEffect(() => {
    const { events } = AppEvents.getInstance();
    const subscription = events.on(eventNames.comboMealTimeTip, (asked) => {
      if ((asked.showPage ?? 'Menu') === showPage) setTip(asked);
    });
    return () => subscription.remove();
  }, [showPage]);

  if (!tip) return null;
  const { limitDays = [], time = '' } = tip;
  const weekdays = [
    texts.common_monday,
    texts.common_tuesday,
    texts.common_wednesday,
    texts.common_thursday,
    texts.common_friday,
    texts.common_saturday,
    texts.common_sunday,
  ];
  const close = () => setTip(null);
  return (
    <Box name={texts.combo_meal_week_sale_period} closesBeside style={styles.card} onClose={close}>
      <Text role="heading" style={styles.title}>
        {texts.combo_meal_week_sale_period}
      </Text>
      <Text style={styles.text}>{listText(limitDays.map((day) => weekdays[day - 1] ?? ''))}</Text>
      <Text role="heading" style={styles.title}>
        {texts.combo_meal_day_sale_period}
      </Text>
      <Text style={styles.text}>{time}</Text>
      <DialogButtons choices={[{ text: texts.common_know, onPress: close }]} />
    </Box>
  );
});

const styles = createStyles({
  card: { paddingTop: 24 },
  title: { fontSize: 13, lineHeight: 18, color: colors.quiet },
  text: { marginTop: 4, marginBottom: 16, fontSize: 16, lineHeight: 23, color: colors.ink },
});
