import type { ScoreLabelChoice } from '#/api/records/evaluation';
import { type Mentions, mention, withGoods } from './mentions';
import { scoreEntries, withLabels, withScore } from './scores';

test('chips add their names to the text, and remove only what they have added', () => {
  const tea = { id: 1, value: 'Tea' };
  const cake = { id: 2, value: 'Cake' };
  const none: Mentions = { text: '', ids: [], chosen: [] };
  const both = mention(mention(none, [tea]), [tea, cake]);
  expect(both).toMatchObject({ text: '#Tea##Cake#', ids: [1, 2] });
  expect(mention(both, [cake])).toMatchObject({ text: '#Cake#', ids: [2] });

  const typed = mention({ ...none, text: 'Good Tea' }, [tea]);
  expect(typed).toMatchObject({ text: 'Good Tea', ids: [1] });
  expect(mention(typed, [])).toMatchObject({ text: 'Good Tea', ids: [] });
  expect(withGoods(typed, [cake])).toMatchObject({ text: 'Good Tea#Cake# ', ids: [1, 2] });
});

test('labels are kept while the score offers some', () => {
  const label = { id: 7, content: 'Weak', score: 2 };
  const item = { scoreItemId: 1, scoreItemName: 'Taste', commentScoreLabelList: [label] };
  const [taste, ...others] = scoreEntries([item, { ...item, scoreItemName: 'Again' }]);
  if (!taste) throw new Error('No entry');
  expect(others).toEqual([]);
  const weak = taste.labels.get(2) ?? [];
  const stars = (group: number, score: number): ScoreLabelChoice => ({
    order_score_item_id: 1,
    label_group_id: group,
    score,
    selected: false,
  });
  const two = withLabels(withScore([], taste, 2), taste, weak);
  expect(two).toEqual([{ ...stars(2, 2), selected: true, id: 7 }, stars(2, 2)]);
  expect(withScore(two, taste, 2)).toEqual(two);
  expect(withScore(two, taste, 5)).toEqual([stars(2, 5)]);
});
