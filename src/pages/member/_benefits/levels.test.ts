import type { NebbixCardOffer, StarLevelName } from '#/api/records/membership';
import { LangStore } from '#/lang/langStore';
import { benefitsConfig, benefitsUpgradedConfig } from './benefits';
import { listsOf, listsOffered, starLevels } from './levels';

const offer: NebbixCardOffer = {
  id: 1,
  shopId: 1,
  skuId: 1,
  name: '',
  cardImage: '',
  saleAmount: 179,
  price: 179,
  starLevel: '白银',
  nextStarLevel: '',
  currentStarLevelId: 0,
  isRenew: true,
  isStar: false,
  expireTime: '',
  coupons: [],
};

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
      ...data.map((row) => row.title),
    ]),
  ];
  expect(keys.filter((key) => key && !texts[key])).toEqual([]);
});

test.each([
  [1, false, ['x2', 'x1'], 3],
  [1, true, ['x1', 'x1', 'x1', 'x1'], 3],
  [5, true, ['x2', 'x4', 'x2', 'x3'], 3],
  [6, true, ['x3', 'x4', 'x2', 'x2'], 2],
])(
  'the monthly coupons of level %i (new scheme: %s) are %j',
  (level, hasUpgraded, counts, lists) => {
    const [monthly, ...others] = listsOf(level, hasUpgraded);
    expect(monthly?.data.flatMap(({ count }) => (count ? [`x${count}`] : []))).toEqual(counts);
    expect(others).toHaveLength(lists - 1);
  },
);

test.each<
  [current: number, starLevel: StarLevelName | '', next: string | undefined, rise?: string[]]
>([
  [0, '白银', '黄金'],
  [0, '', '白银'],
  [6, '黑钻', ''],
  [1, '白银', '黄金', ['200', 'x1']],
  [1, '白银', '白银', ['100']],
  [1, '白银', '钻石', ['400', 'x2']],
  [5, '黑金', '黑钻', ['1000', 'x3']],
  [5, '黑金', '', ['1000', 'x3']],
  [5, '黑钻', '黄金', ['1000', 'x3']],
  [1, '白银', undefined],
])(
  'an offer to a member of level %i (%s) with the next level "%s" promises %j for it',
  (...member) => {
    const [currentStarLevelId, starLevel, next, promised] = member;
    const nextStarLevel = next as StarLevelName | undefined;
    const lists = listsOffered({ ...offer, currentStarLevelId, starLevel, nextStarLevel });
    expect(lists.slice(0, 2).map(({ note }) => note)).toEqual([
      'nebbixMonthlyTip',
      'nebbixYearlyTip',
    ]);
    const rise = lists[2]?.data.map(({ value, count }) => (count ? `x${count}` : String(value)));
    expect(rise).toEqual(promised);
  },
);
