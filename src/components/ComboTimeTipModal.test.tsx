import { act, screen } from '@testing-library/react-native';
import '#/app/session';
import { AppEvents } from '#/adapter/appEvents';
import { eventNames } from '#/config/names';
import { pressBack } from '#/testing/pressBack';
import { show } from '#/testing/render';
import { type ComboTimeTip, ComboTimeTipModal } from './ComboTimeTipModal';

test('each page tells the hours for which it was asked', async () => {
  await show(
    <>
      <ComboTimeTipModal showPage="Menu" />
      <ComboTimeTipModal showPage="ComboMealDetail" />
    </>,
  );
  const ask = (tip: ComboTimeTip) =>
    act(() => AppEvents.getInstance().events.trigger(eventNames.comboMealTimeTip, tip));

  ask({ limitDays: [1, 3], time: '07:00 - 11:00' });
  expect(screen.getAllByText('Available on')).toHaveLength(1);
  expect(screen.getByText('Mon, Wed')).toBeTruthy();
  expect(screen.getByText('07:00 - 11:00')).toBeTruthy();

  ask({ limitDays: [7], time: '09:00 - 12:00', showPage: 'ComboMealDetail' });
  expect(screen.getByText('Sun')).toBeOnTheScreen();
  expect(screen.queryByText('Mon, Wed')).toBeNull();
  for (const left of ['Mon, Wed', undefined]) {
    pressBack();
    expect(screen.queryByText(/^(Mon|Sun)/)?.props.children).toBe(left);
  }
});
