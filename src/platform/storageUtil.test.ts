import AsyncStorage from '@react-native-async-storage/async-storage';
import { like, listOf, type Shape } from '#/utils/shape';
import { getStorage, removeStorage, setStorage } from './storageUtil';

const entry = like<{ id: number; price: { full: number }; tags: string[] }>({
  id: 0,
  price: { full: 0 },
  tags: [''],
});
const sound = { id: 1, price: { full: 2 }, tags: ['a'], more: null };

test.each<[stored: unknown, shape: Shape<unknown>, read: unknown]>([
  [sound, entry, sound],
  [{ ...sound, tags: [] }, entry, { ...sound, tags: [] }],
  [{ ...sound, tags: ['a', 5] }, entry, undefined],
  [{ ...sound, price: null }, entry, undefined],
  [{ ...sound, price: [2] }, entry, undefined],
  [{ a: 1 }, entry, undefined],
  [[null], entry, undefined],
  ['x', entry, undefined],
  [5, like<string>(''), undefined],
  ['', like<string>(''), ''],
  [[null, sound, { a: 1 }, 'x'], listOf(entry), [sound]],
  [{ a: 1 }, listOf(entry), undefined],
])('only the valid part of %j is read', async (stored, shape, read) => {
  await setStorage('key', stored);
  expect(await getStorage('key', shape)).toEqual(read);
});

test('a value that a full storage refuses is kept until the app ends', async () => {
  await setStorage('key', 'earlier');
  jest.mocked(AsyncStorage.setItem).mockRejectedValueOnce(new Error('full'));
  expect(await setStorage('key', 'now')).toBe(false);
  expect(await getStorage('key')).toBe('now');
  expect(await setStorage('key', 'later')).toBe(true);
  expect(await getStorage('key')).toBe('later');
  await removeStorage('key');
  expect(await getStorage('key')).toBeNull();
});
