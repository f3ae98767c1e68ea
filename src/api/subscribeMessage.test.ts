import { settled, standIn } from '#/testing/setup';

const path = '/api/service-portal/vip/openapi/wxTemplate';
const asked = () => standIn().switches.calls.filter((call) => call.path === path).length;

test('each scene has the latest templates from the server', async () => {
  const { switches } = standIn();
  switches.answer({ path, code: 500 });
  const { SubscribeMessage } = await import('./subscribeMessage');
  await settled();
  expect(asked()).toBe(1);

  const data = [{ type: 5, value: ['old'] }, { type: 5, value: ['new'] }, { value: ['any'] }];
  switches.answer({ path, code: 0, data });
  expect(await SubscribeMessage.getSubscribeIds(5)).toEqual(['new']);
  expect(await SubscribeMessage.getSubscribeIds(0)).toEqual(['any']);
  expect(asked()).toBe(2);

  switches.answer({ path, code: 500 });
  expect(await SubscribeMessage.getSubscribeIds(7)).toEqual([]);
  await settled();
  expect(asked()).toBe(3);
  expect(await SubscribeMessage.getSubscribeIds(5)).toEqual(['new']);
});
