import { BigData } from '#/api/analytics';
import type { DeliveryAddress } from '#/api/records/address';
import type { LoginResult } from '#/api/records/login';
import { DefaultClubInfo } from '#/api/records/member';
import { logInAndGoOn } from '#/components/login/askLogin';
import { localStorageKeys as keys } from '#/config/names';
import { feedbackState } from '#/framework/feedbackState';
import { type PhoneEvents, phone } from '#/platform/phone';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import { signIn } from '#/testing/customer';
import { settled, standIn } from '#/testing/setup';
import { callsTo, pass } from '#/testing/steps';
import type { Customer } from '../../server/world/customers';
import { stores } from './registry';
import { User } from './user';

const { user } = stores;
const check = '/api/service-member/vip/user/type/check';

test('a stored member is back shortly after the start, and goes on without being asked', async () => {
  await setStorage(keys.user, { id: 42, is_guest: false });
  await setStorage(keys.token, { token: 'T', expired_at: '' });
  const told: PhoneEvents['outside'][] = [];
  const subscription = phone.on('outside', (event) => told.push(event));
  const fresh = new User();
  // The constructor starts `restore`, which awaits the storage, so a new `User` counts as a guest
  // until both reads are done.
  expect(fresh.isGuest).toBe(true);
  await settled();
  subscription.remove();
  expect(fresh.isGuest).toBe(false);
  // The stored record has two fields; `setUser` fills the rest from `dfUser` and writes the
  // completed record back, which is why the storage equals `userInfo` below.
  expect(fresh.userInfo).toEqual({ ...fresh.dfUser, id: 42, is_guest: false });
  expect(told).toContainEqual({ what: 'Push alias', details: { alias: '42', sequence: 42 } });
  expect(await getStorage(keys.user)).toEqual(fresh.userInfo);
  expect(await getStorage(keys.guestState)).toBe(false);
  const run = jest.fn();
  // With `isCheckApi: false` a guest would get the gate without any request, so the one run here
  // comes from the restored membership alone.
  await fresh.checkLoginPipeline({ isCheckApi: false, loginCallBack: run });
  expect([run.mock.calls.length, fresh.showLogin]).toEqual([1, false]);
});

// A stored record with such an id is unusable, so `restore` sees no user but does have a token,
// and calls `refreshUser` once. The server's id then replaces the bad one.
test.each(['x', null, -1, 1.5])('a member whose stored id is %p is asked for anew', async (id) => {
  const { record } = signIn();
  await setStorage(keys.user, { ...record, id });
  const fresh = new User();
  await settled();
  expect(callsTo('/api/service-member/vip/user/wx/info')).toHaveLength(1);
  expect([fresh.isMember, fresh.userInfo.id]).toEqual([true, record.id]);
});

test('a customer who logs out while the last customer is read from the storage stays logged out', async () => {
  await setStorage(keys.user, { id: 42, is_guest: false });
  await setStorage(keys.token, { token: 'T', expired_at: '' });
  const fresh = new User();
  // The logout comes before the storage has answered. `restore` compares `tokenObj` and `userInfo`
  // by reference with those it saw at its start. The logout's empty token has the same content as
  // the initial one, so a comparison by value would let 'T' and id 42 back in.
  fresh.logOut();
  await settled();
  expect([fresh.isMember, fresh.loginStatus, fresh.userInfo.id]).toEqual([false, false, 0]);
});

describe('an action that needs a member', () => {
  const run = jest.fn();
  const ask = (isForce = false) =>
    user.checkLoginPipeline({ triggerPath: '/pages/a', loginCallBack: run, isForce });

  // `checkLoginPipeline` resets the gate and the waiting action itself, so it is enough to take
  // away membership here: `isMember` needs both a token and `isGuest` being false.
  beforeEach(() => {
    run.mockClear();
    user.setUser({ is_guest: true });
    user.setToken({ token: '', expired_at: '' });
  });

  test('runs at once for a member, without asking the server, until their session is over', async () => {
    user.setUser({ id: 1, is_guest: false });
    user.setToken({ token: 'T', expired_at: '' });
    await ask();
    expect(run).toHaveBeenCalledTimes(1);
    expect(standIn().switches.calls).toHaveLength(0);

    // `isGuest` is still false, but without a token `isMember` is false too. The pipeline now asks
    // the server, and the answer opens the gate while the action waits.
    user.setToken({ token: '', expired_at: '' });
    await ask();
    expect([run.mock.calls.length, user.showLogin]).toEqual([1, true]);
  });

  test('runs for a token whose user became a member elsewhere', async () => {
    const { customers } = standIn().world;
    // Only the token changes and `isGuest` stays true, so the local state can't decide. The check
    // answers with code 0, and `upLogin(false)` runs the action.
    user.setToken(customers.logIn(customers.add({ phone: '13800000001' })));
    await ask();
    expect(run).toHaveBeenCalledTimes(1);
    expect(user.showLogin).toBe(false);
  });

  test('waits for a guest’s login and runs only once, or is dropped with the gate', async () => {
    await ask(true);
    expect([user.showLogin, user.currentIdentityPath, user.isForceLogin]).toEqual([
      true,
      '/pages/a',
      true,
    ]);
    expect(run).not.toHaveBeenCalled();
    // `runLoginCallBack` swaps the waiting action for a no-op before calling it, so the second
    // call below finds nothing left and the count stays 1.
    user.loginHandleCallBack();
    expect(run).toHaveBeenCalledTimes(1);
    expect(user.showLogin).toBe(false);
    // The next login is for something else.
    user.loginHandleCallBack();
    expect(run).toHaveBeenCalledTimes(1);

    await ask();
    user.loginCloseAction();
    // `upLogin(false)` runs whatever is waiting. After `loginCloseAction` that is the no-op, so
    // the count shows that the action was dropped and not merely hidden with the gate.
    user.upLogin(false);
    expect(run).toHaveBeenCalledTimes(1);
  });

  // The pipeline runs the action for code 0, so an answer with code 0 but no usable id has to
  // reach it as a failure. A message from the server is shown as it is; without one the general
  // text appears.
  test.each([
    [{ code: 5, msg: '稍后再试' }, '稍后再试'],
    [{ code: 0, data: {} }, '服务出小差啦'],
    [{ code: 0, msg: '请先注册', data: {} }, '请先注册'],
    [{ code: 0, data: { id: 0 } }, '服务出小差啦'],
  ])('is dropped with a reason when the check ends with %j', async (answer, reason) => {
    user.setToken({ token: 'T', expired_at: '' });
    standIn().switches.answer({ path: check, ...answer });
    await ask();
    expect(feedbackState.shown?.title).toBe(reason);
    user.upLogin(false);
    expect(run).not.toHaveBeenCalled();
    feedbackState.clear();
  });

  test('belongs to the last page that asked', async () => {
    user.setToken({ token: 'T', expired_at: '' });
    standIn().switches.answer({ path: check, code: 5, msg: 'late', delay: 20 });
    // The first request is still under way when page b asks and raises `loginRequests`. The late
    // answer finds another number and returns. Otherwise its code 5 would show a message, clear
    // the path and close the gate of page b.
    const first = ask();
    user.setToken({ token: 'U', expired_at: '' });
    await user.checkLoginPipeline({ triggerPath: '/pages/b', loginCallBack: run });
    await pass(20);
    await first;
    expect([user.showLogin, user.currentIdentityPath]).toEqual([true, '/pages/b']);
    user.loginHandleCallBack();
    expect(run).toHaveBeenCalledTimes(1);
  });
});

test('nothing of a customer is left for the next one', async () => {
  const { customers } = standIn().world;
  const mei = customers.add({ phone: '13800000001', birthday: '1990-03-05', name: 'Mei' });
  const logIn = (customer: typeof mei) => {
    const { name: nickName, avatar_url: avatarUrl, bindEmail, bindPhone } = customer.record;
    const token = customers.logIn(customer);
    user.logIn({ ...token, guest: false, nickName, avatarUrl, bindEmail, bindPhone });
  };
  logIn(mei);
  await user.refreshUser();
  expect(user.userInfo).toEqual(mei.record);

  logIn(customers.add({ phone: '13800000002', name: 'Lin' }));
  // Nothing is awaited after the login, so this is the record before the server's answer:
  // `setUser` starts from `dfUser`, and Mei's id, phone and birthday are gone at once.
  expect(user.userInfo).toMatchObject({ id: 0, name: 'Lin', phone: '', birthday: '' });

  const late = user.refreshUser();
  user.logOut();
  // `refreshUser` doesn't compare sessions itself, so this relies on `fetchUserInfo` not handing
  // on Lin's record once she has logged out.
  await late;
  expect(user.userInfo).toEqual({ ...user.dfUser, is_guest: true });
});

test('a user record changes only the fields that it has, and never the identity of the member', async () => {
  const path = '/api/service-member/vip/user/wx/info';
  const known = { birthday: '1990-03-05', email: 'mei@example.com', star_level: 3 };
  const { record } = signIn({ phone: '13800000001', ...known });
  const forget = jest.fn();
  const end = user.onCustomerChange(forget);
  // The id comes as text but is read as the same number, so the listener sees no change of
  // customer. A null `email` becomes empty, and a null `is_guest` leaves the membership alone. The
  // star level, missing here, is the exception: it falls back to 0 and '--'.
  const data = { id: String(record.id), email: null, name: 'Mei', is_guest: null };
  standIn().switches.answer({ path, code: 0, data, times: 1 });
  await user.refreshUser();
  end();
  expect(forget).not.toHaveBeenCalled();
  expect(user.userInfo).toEqual({ ...record, email: '', name: 'Mei', star_level: 0, level: '--' });
});

test('data of a customer is deleted when another one logs in, not when the session expires', async () => {
  const { customers } = standIn().world;
  const forget = jest.fn();
  const end = user.onCustomerChange(forget);
  const address = { id: 1 } as DeliveryAddress;
  const comeBack = async (customer: Customer) => {
    user.logIn({ ...customers.logIn(customer), guest: false } as LoginResult);
    await user.refreshUser();
  };
  const mei = customers.add({ phone: '13800000001' });
  await comeBack(mei);
  stores.shoppingBagStore.setTakeoutAddress(address);
  user.setPartyOrder({ uniqueId: 'p' });
  await user.getMemberClubInfo();

  // Expiry empties the token but keeps `knownId`, the value that `onCustomerChange` watches. The
  // login with the same phone number then keeps it too, although `userInfo.id` is 0 until
  // `identify` has fetched the record.
  user.setToken({ token: '', expired_at: '' });
  user.logIn({ ...customers.logIn(mei), guest: false } as LoginResult, { phone: '13800000001' });
  await user.identify();
  expect(forget).not.toHaveBeenCalled();
  expect(stores.shoppingBagStore.takeoutAddress).toEqual(address);

  // The phone number tells at once that this is somebody else, before their record has arrived.
  const contact = { phone: '13800000002' };
  const lin = customers.add(contact);
  user.logIn({ ...customers.logIn(lin), guest: false } as LoginResult, contact);
  // The other phone number sets `knownId` to 0, so the watched value goes from Mei's id to true,
  // and `forget` runs as soon as the login action ends. When Lin's id arrives, the value goes from
  // true to that id, which only identifies her, so the count stays 1.
  expect(forget).toHaveBeenCalledTimes(1);
  expect((await user.identify()).id).toBe(lin.record.id);
  expect(forget).toHaveBeenCalledTimes(1);
  expect([stores.shoppingBagStore.takeoutAddress, user.partyOrder]).toEqual([null, null]);
  expect(user.memberClub).toBe(DefaultClubInfo);

  // In another window Mei logs in again.
  await setStorage(keys.token, customers.logIn(mei));
  // The stored record is still Lin's at this point. `knownId` is cleared and set again within one
  // action, so the listener sees Lin's id before and after and stays quiet. Mei's record then
  // brings the second call.
  await user.followOtherWindow();
  await setStorage(keys.user, mei.record);
  await user.followOtherWindow();
  expect([user.userInfo, forget.mock.calls.length]).toEqual([mei.record, 2]);
  expect(await user.refreshUser()).toMatchObject({ data: { id: mei.record.id } });
  user.logOut();
  expect(forget).toHaveBeenCalledTimes(3);
  end();
});

// No contact is given, so `isOfAnother` goes by the name and the guest flag. The same name keeps
// `knownId`; another name, or a guest after a member, clears it.
test.each([
  [0, 'of the same name', { nickName: 'Mei', guest: false }],
  [1, 'of another name', { nickName: 'Lin', guest: false }],
  [1, 'without a phone number', { nickName: 'Mei', guest: true }],
])(
  'the messenger’s login deletes data %i times for a customer %s, even without their record',
  async (times, _, login) => {
    signIn({ name: 'Mei', phone: '13800000001' });
    user.setToken({ token: '', expired_at: '' });
    const forget = jest.fn();
    const end = user.onCustomerChange(forget);
    // Without a record no id can arrive, so the counts come from the login result alone.
    standIn().switches.answer({ path: '/api/service-member/vip/user/wx/info', none: true });
    user.logIn({ ...login, token: 'T', expired_at: '' } as LoginResult);
    await settled();
    end();
    expect(forget).toHaveBeenCalledTimes(times);
  },
);

test('a guest of the messenger who turns out to be a member keeps what they had begun', async () => {
  const { customers } = standIn().world;
  user.logOut();
  const sessionOf = (customer: Customer) =>
    ({ ...customers.logIn(customer), guest: customer.record.is_guest }) as LoginResult;
  const logIn = async (...[customer, contact]: [Customer, { phone: string }?]) => {
    user.logIn(sessionOf(customer), contact);
    await settled();
  };
  const forget = jest.fn();
  const end = user.onCustomerChange(forget);
  await logIn(customers.add({}, 'mei'));
  // The app may have been closed while the guest read their code.
  const restarted = new User();
  await settled();
  // The guest has an id from the server, but `customerId` hides it while no phone number is known,
  // also after a restart, since that id may change.
  expect([user.userInfo.id > 0, user.customerId, restarted.customerId]).toEqual([true, 0, 0]);
  user.setPartyOrder({ uniqueId: 'p' });
  const goOn = jest.fn();
  logInAndGoOn(user, goOn);

  const contact = { phone: '13800000001' };
  const mei = customers.add(contact);
  // `completeLogin` first clears `knownId` with `isSamePerson` set, so the listener lets the
  // change from the guest's id to true pass. Mei's new id then only identifies her, and the party
  // order stays.
  user.completeLogin(sessionOf(mei), contact);
  user.loginHandleCallBack();
  await settled();
  expect([user.customerId, user.partyOrder]).toEqual([mei.record.id, { uniqueId: 'p' }]);
  expect([forget.mock.calls.length, goOn.mock.calls.length]).toEqual([0, 1]);

  await logIn(customers.add({}, 'lin'));
  expect([forget.mock.calls.length, user.partyOrder]).toEqual([1, null]);
  // Somebody else uses the phone after a guest who has given no number.
  const other = { phone: '13800000002' };
  // A plain `logIn` with a contact after a guest counts as somebody else, unlike `completeLogin`,
  // so `forget` runs a second time.
  await logIn(customers.add(other), other);
  end();
  expect(forget).toHaveBeenCalledTimes(2);
  user.logOut();
});

test('the next guest of the messenger gets nothing of the last one, though both have the same name', async () => {
  const { customers } = standIn().world;
  user.logOut();
  const sessionOf = (customer: Customer) =>
    ({ ...customers.logIn(customer), guest: customer.record.is_guest }) as LoginResult;
  user.logIn(sessionOf(customers.add({}, 'mei')));
  await settled();
  user.setPartyOrder({ uniqueId: 'p' });
  const path = '/api/service-member/vip/user/wx/info';
  // With this record missing, `userInfo.id` is 0 while `knownId` still holds the last guest's id,
  // because the login alone gave no sign of another person. `completeLogin` compares the two,
  // finds them different, and lets the data be deleted.
  standIn().switches.answer({ path, none: true, times: 1 });
  const next = customers.add({}, 'lin');
  user.logIn(sessionOf(next));
  await settled();
  const contact = { phone: '13800000002' };
  // `sessionOf` reads `is_guest` when it is called, so the phone number must be added before the
  // next session is made.
  customers.change(next, contact);
  user.completeLogin(sessionOf(next), contact);
  await settled();
  expect([user.userInfo.id, user.partyOrder]).toEqual([next.record.id, null]);
  user.logOut();
});

test('data of a customer whose record never came is deleted when they log out', async () => {
  const { customers } = standIn().world;
  const forget = jest.fn();
  const end = user.onCustomerChange(forget);
  const path = '/api/service-member/vip/user/wx/info';
  standIn().switches.answer({ path, none: true, times: 1 });
  const login = { ...customers.logIn(customers.add({ phone: '13800000001' })), guest: false };
  user.logIn(login as LoginResult);
  await settled();
  // The watched value is true here, standing for a customer without a known id. The logout turns
  // it to false, which isn't an identification, so `forget` runs.
  expect([user.isMember, user.customerId, forget.mock.calls.length]).toEqual([true, 0, 0]);
  user.logOut();
  end();
  expect(forget).toHaveBeenCalledTimes(1);
});

test('the server turns features on', async () => {
  const { customers } = standIn().world;
  const customer = customers.add({ phone: '13800000001' });
  user.setToken(customers.logIn(customer));
  customer.features = ['1001'];

  standIn().switches.answer({ path: '/api/base-gateway-vip', code: 500001 });
  // The failed request leaves `getUserPermission` at -1, so the next call asks the server again
  // instead of keeping the search off. The customer has '1001', the code for search, but not
  // '1003', so the gift card switch becomes false and no longer null.
  await user.setIsShowSearch(true);
  expect(user.isShowSearch).toBe(false);
  await user.setIsShowSearch(true);
  expect(user.isShowSearch).toBe(true);
  await user.getGiftCardABTest();
  expect(user.isShowGiftCardPurchase).toBe(false);
  expect(await user.getMemberClubInfo()).toEqual(customer.club);
});

describe('a server that says only who holds the token', () => {
  // The login requests the record in the background and the report may ask for it again, so the
  // short answer is set for two calls.
  const terse = () =>
    standIn().switches.answer({
      path: '/api/service-member/vip/user/wx/info',
      data: { id: 7 },
      times: 2,
    });

  test.each([
    ['member', false],
    ['guest', true],
  ])(
    'leaves a %s what they were when a report asks for them, and after a reload',
    async (_, guest) => {
      const { customers } = standIn().world;
      const session = customers.logIn(customers.add({}));
      terse();
      user.logIn({ ...session, nickName: 'Mei', guest } as LoginResult);
      await BigData.postData();
      // The answer has no `is_guest`, so `updateUser` merges the id into the known record and
      // keeps the name and the flag from the login.
      expect(user.userInfo).toMatchObject({ id: 7, name: 'Mei', is_guest: guest });
      const fresh = new User();
      await settled();
      expect([fresh.userInfo.id, fresh.isMember]).toEqual([7, !guest]);
    },
  );

  test('doesn’t turn a member without a stored record into a guest', async () => {
    user.setToken({ token: 'T', expired_at: '' });
    await removeStorage(keys.user);
    const fresh = new User();
    await settled();
    // Set after the restore has finished, so that the restore can't use up an answer. `userInfo`
    // is still the placeholder, whose fields `updateUser` leaves out; `setUser` then gets just the
    // id, and a record without `is_guest` counts as a member's.
    terse();
    await fresh.refreshUser();
    expect([fresh.userInfo.is_guest, fresh.isMember]).toEqual([false, true]);
  });
});
