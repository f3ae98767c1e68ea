import '#/app/session';
import { LangStore } from '#/lang/langStore';
import { benefitsConfig, benefitsUpgradedConfig } from './benefits';
import { listsOf, starLevels } from './levels';

test('every benefit has its texts', async () => {
  await LangStore.setLang('en-US');
  const texts = LangStore.getLang('en-US', 'member');
  const lists = starLevels.flatMap((level) => [...listsOf(level, true), ...listsOf(level, false)]);
  const keys = [
    ...[...benefitsConfig, ...benefitsUpgradedConfig].flatMap(({ title, data }) => [
      title,
      ...data.flatMap((item) => [item.title, item.tip, ...item.contents.map(({ text }) => text)]),
    ]),
    ...lists.flatMap(({ title, titleTip, data }) => [
      title,
      titleTip,
      ...data.flatMap((row) => [row.title, row.badge]),
    ]),
  ];
  expect(keys.filter((key) => key && !texts[key])).toEqual([]);
});

test.each([
  [1, false, ['x2', 'x1'], 3],
  [1, true, ['x1', 'x1', 'x1', 'x1'], 3],
  [5, true, ['x2', 'x4', 'x2', 'x3'], 3],
  [6, true, ['x3', 'x4', 'x2', 'x2'], 2],
])('level %i brings each month (new scheme: %s) %j', (level, hasUpgraded, counts, lists) => {
  const [monthly, ...others] = listsOf(level, hasUpgraded);
  expect(monthly?.data.flatMap(({ count }) => (count ? [`x${count}`] : []))).toEqual(counts);
  expect(others).toHaveLength(lists - 1);
});
