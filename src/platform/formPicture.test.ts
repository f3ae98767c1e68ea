import { TextDecoder } from 'node:util';
import { FetchTransport } from '#/api/transport';

jest.mock('expo-file-system', () => ({
  File: function File(uri: string) {
    return { bytes: async () => new TextEncoder().encode(`bytes of ${uri}`) };
  },
}));

/** What keeps a decoded picture in the phone's memory. */
const mockHolders = new Set<object>();
function mockHolder(more: object) {
  const holder = { ...more, release: () => mockHolders.delete(holder) };
  mockHolders.add(holder);
  return holder;
}
jest.mock('expo-image-manipulator', () => ({
  SaveFormat: { JPEG: 'jpeg', PNG: 'png' },
  ImageManipulator: {
    manipulate: (uri: string) =>
      mockHolder({
        renderAsync: async () =>
          mockHolder({
            saveAsync: async ({ format }: { format: string }) => {
              if (uri.includes('full')) throw new Error('No space left on device');
              return { uri: `${uri} drawn as ${format}` };
            },
          }),
      }),
  },
}));

// The implementation of forms on phones.
const { default: PhoneFormData } = jest.requireActual('react-native/Libraries/Network/FormData');
const { installFormDataPatch } = jest.requireActual('expo/src/winter/FormData');
const { convertFormDataAsync } = jest.requireActual('expo/src/winter/fetch/convertFormData');
const { appendPicture } = jest.requireActual('./formPicture.ts');

test('a phone sends a redrawn picture, together with the other fields of the form', async () => {
  installFormDataPatch(PhoneFormData);
  globalThis.FormData = PhoneFormData;
  let sent: unknown;
  globalThis.fetch = async (_url, init) => {
    sent = init?.body;
    return Response.json({});
  };
  const form = new FormData();
  form.append('strategy', 'comment');
  await appendPicture(form, 'image', 'file:///a.heic');
  await appendPicture(form, 'file', 'file:///b.png', 'b.png');
  await FetchTransport.request({ url: 'https://a.test', method: 'POST', data: form });

  const { body } = await convertFormDataAsync(sent);
  const text = new TextDecoder().decode(body);
  expect(text).toMatch(/name="strategy"\r\n\r\ncomment\r\n/);
  expect(text).toMatch(
    /name="image"; filename="image.jpg"\r\ncontent-type: application\/octet-stream\r\n\r\nbytes of file:\/\/\/a.heic drawn as jpeg\r\n/,
  );
  expect(text).toContain('bytes of file:///b.png drawn as png');
});

test('a photo leaves the memory once it is in the form, or couldn’t be saved', async () => {
  await appendPicture(new PhoneFormData(), 'image', 'file:///a.jpg');
  const failed = appendPicture(new PhoneFormData(), 'image', 'file:///full.jpg');
  await expect(failed).rejects.toThrow('No space left');
  expect(mockHolders.size).toBe(0);
});
