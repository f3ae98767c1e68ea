import type { ChoiceValue } from './choiceValue';

export interface Mentions {
  text: string;
  /** Ids of the goods mentioned in the text. */
  ids: number[];
  /** Goods chosen with the chips below the text. */
  chosen: ChoiceValue[];
}

const tag = ({ value }: ChoiceValue) => `#${value}#`;

/** Adds newly chosen goods to the text, unless it names them already. Removes deselected ones. */
export function mention({ text, chosen: earlier }: Mentions, chosen: ChoiceValue[]): Mentions {
  const added = chosen.filter(({ value }) => !text.includes(value)).map(tag);
  const rest = earlier
    .filter(({ id }) => !chosen.some((entry) => entry.id === id))
    .reduce((left, entry) => left.replace(tag(entry), () => ''), text);
  return { text: rest + added.join(''), ids: chosen.map(({ id }) => id), chosen };
}

/** Adds goods that were chosen on the page with all goods. */
export const withGoods = ({ text, ids, chosen }: Mentions, goods: ChoiceValue[]): Mentions => ({
  text: text + goods.map((entry) => `${tag(entry)} `).join(''),
  ids: [...ids, ...goods.flatMap(({ id }) => id || [])],
  chosen,
});
