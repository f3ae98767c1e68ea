import { fireEvent, screen } from '@testing-library/react-native';
import { show } from '#/testing/render';
import { ReasonPickerModal } from './ReasonPickerModal';

test('the earlier reason is marked until another is chosen', async () => {
  const reasons = ['Too sweet', 'Too late', 'Spilled'].map((name, id) => ({ name, id }));
  const choose = jest.fn();
  await show(
    <ReasonPickerModal
      modalTitle="Reason"
      tagArray={reasons}
      chooseNow="Too late"
      onChooseTag={choose}
      onCloseModal={() => {}}
    />,
  );
  expect(screen.getByRole('radio', { checked: true, name: 'Too late' })).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('radio', { name: 'Spilled' }));
  expect(choose).toHaveBeenCalledWith(reasons[2]);
  expect(screen.getByRole('radio', { checked: true })).toHaveAccessibleName('Spilled');
});
