import type { RiderLabel, ScoreItem, ScoreLabelChoice } from '#/api/records/evaluation';
import type { ChoiceValue } from './MultiChoiceList';

export interface ScoreEntry {
  id: number;
  name: string;
  /** What can be chosen with each number of stars. */
  labels: Map<number, ChoiceValue[]>;
}

/** Lists that stay the same until the next answer, so that what is chosen of them stays chosen. */
function grouped<Label extends { id: number; content: string }>(
  labels: Label[],
  groupOf: (label: Label) => number,
) {
  const groups = new Map<number, ChoiceValue[]>();
  for (const label of labels) {
    const group = groups.get(groupOf(label)) ?? [];
    groups.set(groupOf(label), [...group, { id: label.id, value: label.content }]);
  }
  return groups;
}

export const labelsByLevel = (labels: RiderLabel[]) => grouped(labels, ({ level }) => level);

export const scoreEntries = (items: ScoreItem[]): ScoreEntry[] =>
  items
    .filter((item, index) => {
      const first = items.findIndex(({ scoreItemId }) => scoreItemId === item.scoreItemId);
      return first === index;
    })
    .map(({ scoreItemId, scoreItemName, commentScoreLabelList }) => ({
      id: scoreItemId,
      name: scoreItemName,
      labels: grouped(commentScoreLabelList, ({ score }) => score),
    }));

const unrated = 5;

/** An item has got its stars. Where they offer no labels, those of the stars before are no longer in view, and go. */
export function withScore(
  choices: ScoreLabelChoice[],
  { id, labels }: ScoreEntry,
  score: number,
): ScoreLabelChoice[] {
  const isOwn = (choice: ScoreLabelChoice) => choice.order_score_item_id === id;
  if (!choices.some(isOwn)) {
    const stars = { order_score_item_id: id, label_group_id: score, score, selected: false };
    return [...choices, stars];
  }
  return choices
    .filter((choice) => !isOwn(choice) || labels.has(score) || choice.id === undefined)
    .map((choice) => (isOwn(choice) ? { ...choice, score } : choice));
}

export function withLabels(
  choices: ScoreLabelChoice[],
  { id }: ScoreEntry,
  chosen: ChoiceValue[],
): ScoreLabelChoice[] {
  const earlier = choices.find((choice) => choice.order_score_item_id === id);
  const score = earlier?.score ?? unrated;
  const stars = { order_score_item_id: id, label_group_id: score, score, selected: false };
  return [
    ...choices.filter((choice) => choice.order_score_item_id !== id),
    ...chosen.map((label) => ({ ...stars, selected: true, id: label.id })),
    ...(earlier ? [stars] : []),
  ];
}
