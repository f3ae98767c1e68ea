import { act, fireEvent, screen } from '@testing-library/react-native';
import * as ImagePicker from 'expo-image-picker';
import type { UploadedPicture } from '#/api/imageUpload';
import { AppConfig } from '#/config/appConfig';
import { phone } from '#/platform/phone';
import { signIn } from '#/testing/customer';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { ImageChooseView } from './ImageChooseView';

jest.mock('expo-image-picker');

const { launchImageLibraryAsync: album, launchCameraAsync: camera } = jest.mocked(ImagePicker);

/** Any address that returns bytes will do as a picture. */
const picture = (name: string) =>
  ({ uri: `${AppConfig.hosts.cdn}/lang/1/hashKey.json?${name}` }) as ImagePicker.ImagePickerAsset;
const picked = (...names: string[]) => ({ canceled: false as const, assets: names.map(picture) });
const addFrom = async (source: RegExp) => {
  await press(/^Add photo/);
  await press(source);
};

/** The pictures passed to `onImgsChoose`, one list per change. */
let told: UploadedPicture[][];
const ids = () => told.map((pictures) => pictures.map(({ id }) => id));

beforeEach(async () => {
  told = [];
  phone.reset();
  signIn();
  await show(<ImageChooseView onImgsChoose={(pictures) => told.push(pictures)} />);
});

test('a double tap adds one batch', async () => {
  album.mockResolvedValue(picked('a'));
  await press(/^Add photo/);
  const choose = screen.getByRole('button', { name: /Choose a photo/ });
  fireEvent.press(choose);
  fireEvent.press(choose);
  await act(settled);
  expect(ids()).toEqual([[1]]);
});

test('pictures are uploaded as they are added, up to three, and can be deleted', async () => {
  album.mockResolvedValueOnce(picked('a', 'b'));
  await addFrom(/Choose a photo/);
  expect(album).toHaveBeenCalledWith(expect.objectContaining({ selectionLimit: 3 }));
  expect(screen.getByText('2/3')).toBeOnTheScreen();

  camera.mockResolvedValueOnce(picked('c'));
  await addFrom(/Take a photo/);
  expect(camera).toHaveBeenCalledWith(expect.objectContaining({ selectionLimit: 1 }));
  expect(screen.queryByRole('button', { name: /^Add photo/ })).toBeNull();

  await press(/Delete 2/);
  expect(screen.getByRole('button', { name: /^Add photo/ })).toBeOnTheScreen();
  expect(ids()).toEqual([
    [1, 2],
    [1, 2, 3],
    [1, 3],
  ]);

  const sent = standIn().switches.calls.find(({ path }) => path === '/api/upload/image');
  expect(sent?.body).toMatch(/name="strategy"\s+comment.*name="image"; filename="image.jpg"/s);
  const kept = await fetch(told[0]?.[0]?.url ?? '');
  expect(await kept.text()).toContain('hash');
});

test('a batch that fails halfway adds nothing', async () => {
  const send = globalThis.fetch;
  let uploads = 0;
  globalThis.fetch = async (url, init) => {
    if (String(url).endsWith('/upload/image')) uploads += 1;
    if (uploads === 2) throw new TypeError('Network request failed');
    return send(url, init);
  };
  album.mockResolvedValueOnce(picked('a', 'b'));
  await addFrom(/Choose a photo/);
  expect(screen.getByText("Couldn't upload. Please try again")).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: /Delete/ })).toBeNull();

  globalThis.fetch = send;
  album.mockResolvedValueOnce(picked('c'));
  await addFrom(/Choose a photo/);
  expect(ids()).toEqual([[2]]);
});

test('an unreadable file is reported to the customer', async () => {
  standIn().switches.answer({ path: new URL(picture('a').uri).pathname, none: true });
  album.mockResolvedValueOnce(picked('a'));
  await addFrom(/Choose a photo/);
  expect(screen.getByText("Couldn't upload. Please try again")).toBeOnTheScreen();
});

test('without the permissions no picker opens', async () => {
  album.mockClear();
  phone.set({ permissions: { camera: 'denied' } });
  await addFrom(/Choose a photo/);
  expect(screen.getByText("Allow camera and photos in your phone's settings")).toBeOnTheScreen();
  expect(album).not.toHaveBeenCalled();
});
