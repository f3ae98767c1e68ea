import { LangStore } from '#/lang/langStore';
import { judgeMallFusionActivityTip } from './mallLadder';

const ladder = {
  activityNo: 'A',
  martDiscountActivityRules: [
    { count: 2, discount: 0.9 },
    { count: 4, discount: 0.8 },
  ],
};

test.each([
  [1, 'Add 1 more: 10% off when you buy 2', true],
  [2, '10% off for 2 or more. Add 2 for 20% off', true],
  [3, '10% off for 2 or more. Add 1 for 20% off', true],
  [4, '4 or more: you get 20% off', false],
])('with %i pieces: %s', async (selected, tip, showAddMore) => {
  await LangStore.setLang('en-US');
  const texts = LangStore.getLang('', 'index');
  expect(judgeMallFusionActivityTip(texts, ladder, selected)).toEqual({ tip, showAddMore });
});

test('Chinese texts give the remaining price in tenths', async () => {
  await LangStore.setLang('zh-CN');
  const texts = LangStore.getLang('', 'index');
  const { tip } = judgeMallFusionActivityTip(texts, ladder, 2);
  expect(tip).toBe('满2件享9折，再买2件享8折');
});
