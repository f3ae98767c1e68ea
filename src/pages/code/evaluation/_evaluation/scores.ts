import type { RiderLabel, ScoreItem, ScoreLabelChoice } from '#/api/records/evaluation';
import type { ChoiceValue } from './choiceValue';

export interface ScoreEntry {
  id: number;
  name: string;
  /** Labels offered for each number of stars. */
  labels: Map<number, ChoiceValue[]>;
}

/** Groups labels once, as `MultiChoiceList` clears the choice when it gets another list. */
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

/** Sets the stars of an item. Its chosen labels are dropped if the new score offers none. */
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
