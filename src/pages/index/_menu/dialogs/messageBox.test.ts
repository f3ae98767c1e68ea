import { UiFeedback } from '#/adapter/uiFeedback';
import type { PopupRule } from '#/api/records/popup';
import { standIn } from '#/testing/setup';
import { MessageBoxService } from './messageBox';

const open = { id: 1, is_enable: true, is_open: true, is_actived: true };
const busy = { ...open, is_actived: false, is_busy: true };
const rule = (change: Partial<PopupRule['zolveaPopup']> = {}, shopIds?: number[]): PopupRule => ({
  zolveaPopup: {
    popCase: 2,
    position: 0,
    title: 'Hello',
    publishedAt: '2020-01-01 00:00:00',
    expiredAt: '2099-01-01 00:00:00',
    shopType: 0,
    scene: 0,
    ...change,
  },
  shopIds,
});

const path = '/api/service-portal/vip/openapi/event/pop-up';

test.each<[what: string, rules: PopupRule[], shop: object, title: string | undefined]>([
  ['matching', [rule()], open, 'Hello'],
  ['the last match of several', [rule(), rule({ title: 'New' }), rule({ scene: 2 })], open, 'New'],
  ['for another position', [rule({ position: 1 })], open, undefined],
  ['expired', [rule({ expiredAt: '2021-01-01 00:00:00' })], open, undefined],
  ['not yet published', [rule({ publishedAt: '2098-01-01 00:00:00' })], open, undefined],
  ['for this shop', [rule({ shopType: 1 }, [1, 2])], open, 'Hello'],
  ['for other shops', [rule({ shopType: 1 }, [2])], open, undefined],
  ['for busy shops', [rule({ scene: 2 })], busy, 'Hello'],
  ['for a scanned code', [rule({ customizeArgs: 'desk' })], open, 'Hello'],
  ['for another scanned code', [rule({ customizeArgs: 'door' })], open, undefined],
])('a configured dialog: %s', async (_, rules, shop, title) => {
  standIn().switches.answer({ path, code: 0, data: rules });
  const shown = jest.spyOn(UiFeedback, 'showModal').mockResolvedValue(undefined as never);
  const box = await new MessageBoxService().useBox({ key: '2_0', codeParam: 'tips=desk', shop });
  box?.();
  expect(shown.mock.calls.map(([options]) => options.title)).toEqual(title ? [title] : []);
  shown.mockRestore();
});

test.each([
  ['answered', 0, true],
  ['refused', 500, false],
])('concurrent calls load the rules once: %s', async (_, code, isDue) => {
  standIn().switches.answer({ path, code, data: [rule()] });
  const service = new MessageBoxService();
  const ask = () => service.useBox({ key: '2_0', shop: open });
  const boxes = await Promise.all([ask(), ask()]);
  standIn().switches.answer({ path, code: 0, data: isDue ? [] : [rule()] });
  boxes.push(await ask());
  expect(boxes.map(Boolean)).toEqual([isDue, isDue, isDue]);
  expect(standIn().switches.calls.filter((call) => call.path === path)).toHaveLength(1);
});
