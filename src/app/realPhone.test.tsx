import '#/testing/realPhone';
import './session';
import { TextDecoder } from 'node:util';
import { act, render, screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import { localStorageKeys } from '#/config/names';
import { url } from '#/framework/address';
import { isTabPage } from '#/framework/setup';
import { navigateTo, reLaunch, switchTab } from '#/framework/stack';
import { setStorage } from '#/platform/storageUtil';
import { everyPage } from '#/testing/everyPage';
import { standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import { errors, settle } from '#/testing/visits';
import { isDrawn } from '../../server/cdn/pictures/render';
import { AppRoot } from './AppRoot';
import './start';

// The test environment's TextDecoder lacks encodings that the pictures' font reader needs.
Object.assign(globalThis, { TextDecoder });

const checked = new Set<string>();

/** The stand-in server answers with a neutral cup if a picture has no file. */
function isNeutralCup(address: string) {
  const [, path] = decodeURI(address).match(/\/v1\/img\/(?!qr\/)([^?]+)/) ?? [];
  return !!path && !isDrawn(path);
}

/** Addresses of the pictures in view that no server answers with a picture of their own. */
async function missingPictures() {
  const addresses = screen
    .UNSAFE_queryAllByType(Image)
    .map(({ props }) => String(props.source?.uri))
    .filter((uri) => uri.startsWith('http') && !checked.has(uri));
  const missing: string[] = [];
  for (const address of new Set(addresses)) {
    checked.add(address);
    const { headers } = await fetch(address);
    const isPicture = headers.get('Content-Type')?.startsWith('image/');
    if (!isPicture || isNeutralCup(address)) missing.push(address);
  }
  return missing;
}

test('every page opens with the services of a real phone, and its pictures exist', async () => {
  const complaints: unknown[] = [];
  const complain = (...words: unknown[]) => void complaints.push(words);
  jest.spyOn(console, 'error').mockImplementation(complain);
  jest.spyOn(console, 'warn').mockImplementation(complain);

  const place = await settle();
  await setStorage(localStorageKeys.agreePortocol, true);
  render(<AppRoot />);
  await pass(100);
  const faults: Record<string, unknown[]> = {};
  for (const { path, params } of everyPage) {
    const address = url(`/${path}`, { ...place, ...params });
    await act(() => (isTabPage(path) ? switchTab(address) : navigateTo(address)));
    await pass(600);
    const reports = standIn()
      .world.logs.splice(0)
      .filter((log) => !log.includes('type=api'));
    const found = [
      ...complaints.splice(0),
      ...errors.splice(0),
      ...reports,
      ...(await missingPictures()),
    ];
    if (found.length) faults[path] = found;
    await act(() => reLaunch('/pages/home/home'));
  }
  expect(faults).toEqual({});
});
