import { act } from '@testing-library/react-native';
import { LocationAdapter, type LocationFix } from '#/adapter/location';
import { settled } from './setup';

/**
 * The phone searches for its position until the returned function is called, and then finds this
 * one. Lasts until `jest.restoreAllMocks`.
 */
export function searchUntilFound(latitude = 22.5178, longitude = 113.9392) {
  let find = (_: LocationFix) => {};
  const search = new Promise<LocationFix>((resolve) => {
    find = resolve;
  });
  jest.spyOn(LocationAdapter, 'getLocation').mockReturnValue(search);
  return () =>
    act(async () => {
      find({ latitude, longitude } as LocationFix);
      await settled();
    });
}
