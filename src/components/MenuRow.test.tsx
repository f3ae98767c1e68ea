import { fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { show } from '#/testing/render';
import { MenuRow } from './MenuRow';

test('a row opens its page at once for members and after the login for guests, except for saved cards', async () => {
  const to = jest.spyOn(Navigator, 'to').mockImplementation(() => {});
  const onClick = jest.fn();
  await show(
    <>
      <MenuRow content="Cards" href={routes.firstData} />
      <MenuRow content="Profile" href={routes.personProfile} onClick={onClick} />
      <MenuRow content="Clear" onClick={onClick} />
    </>,
  );
  const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

  signOut();
  press('Cards');
  expect(to.mock.calls.splice(0)).toEqual([[routes.firstData]]);
  press('Profile');
  expect(to).not.toHaveBeenCalled();
  expect(stores.user).toMatchObject({ showLogin: true });
  stores.user.loginHandleCallBack();
  expect(to.mock.calls.splice(0)).toEqual([[routes.personProfile]]);

  signIn();
  press('Profile');
  expect(to).toHaveBeenCalledWith(routes.personProfile);
  expect(onClick).not.toHaveBeenCalled();
  press('Clear');
  expect(onClick).toHaveBeenCalledTimes(1);
});
