import { act, fireEvent, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import MenuTabPage from '#/pages/index';
import { stores } from '#/store/registry';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';

test('an ad for a sold-out drink unfolds its category, and scrolls to it', async () => {
  // The first sold-out drink stays visible; the ad is for the second.
  for (const id of [1001, 1002]) standIn().world.menus.sellOut(1, id);
  const page = new MenuTabPage({ shopId: '1' });
  await showPage(page);
  await pass(1500);
  const scrolls = jest.spyOn(ScrollView.prototype, 'scrollTo').mockReturnValue(undefined);
  await act(async () => {
    fireEvent.press(screen.getAllByRole('link', { name: '当季新品' })[0] as never);
    await settled();
  });
  expect(stores.shoppingBagStore.bagOf().opened?.row.id).toBe(1002);
  expect(screen.getByText('收起售罄商品')).toBeOnTheScreen();
  expect(scrolls.mock.calls.map(([to]) => Object(to).y > 0)).toEqual([true]);
  page.dispose();
});
