import { act } from '@testing-library/react-native';
import { handOverDrinks } from '#/components/bag/handOver';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { bagAt } from '#/testing/menuBag';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { callsTo } from '#/testing/steps';
import PartyRoomPage from './party';

const oauth = '/api/service-order/vip/spell/activity/oauth/';

test('only the code of a login that the app has opened is sent, once, and never reported', async () => {
  const opened = noteOpened();
  const { uniqueId: no } = standIn().world.parties.start(signIn(), { shop_id: 1 });
  await bagAt(1, {});
  /** Opens the room by a link with a code, and returns how many codes were sent so far. */
  const comeWith = async (code: string) => {
    const page = new PartyRoomPage({ no, code });
    const drawn = await showPage(page);
    drawn.unmount();
    page.componentWillUnmount();
    page.dispose();
    return callsTo(`${oauth}${code}`).length;
  };
  expect(await comeWith('strangers')).toBe(0);

  stores.user.setPartyOrder({ uniqueId: no });
  await act(() => handOverDrinks(stores, { needCode: true }));
  expect(opened.at(-1)).toContain(encodeURIComponent(`?no=${no}`));
  standIn().switches.answer({ path: oauth, code: 5, msg: 'Refused' });
  expect(await comeWith('MINE')).toBe(1);
  expect(await comeWith('later')).toBe(0);

  const logs = standIn().world.logs.join();
  expect(logs).toContain('Refused');
  expect(logs).not.toContain('MINE');
});
