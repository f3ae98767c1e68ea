import type { ChoiceValue } from './MultiChoiceList';

export interface Mentions {
  text: string;
  /** Of the goods that the text mentions. */
  ids: number[];
  /** By the chips below the text. */
  chosen: ChoiceValue[];
}

const tag = ({ value }: ChoiceValue) => `#${value}#`;

/** Writes what was chosen into the text, unless it is named there, and takes out what no longer is. */
export function mention({ text, chosen: earlier }: Mentions, chosen: ChoiceValue[]): Mentions {
  const added = chosen.filter(({ value }) => !text.includes(value)).map(tag);
  const rest = earlier
    .filter((entry) => !chosen.includes(entry))
    .reduce((left, entry) => left.replace(tag(entry), () => ''), text);
  return { text: rest + added.join(''), ids: chosen.map(({ id }) => id), chosen };
}

/** From the page of goods. */
export const withGoods = ({ text, ids, chosen }: Mentions, goods: ChoiceValue[]): Mentions => ({
  text: text + goods.map((entry) => `${tag(entry)} `).join(''),
  ids: [...ids, ...goods.flatMap(({ id }) => id || [])],
  chosen,
});
