import type { SearchProduct } from '#/api/records/search';
import type { MenuSection } from './menuData';

export interface FoundProduct extends SearchProduct {
  price: string;
}

/** The menu knows the price of its own products; what it doesn't hold can't be ordered here. */
export function onThisMenu(found: readonly SearchProduct[], sections: readonly MenuSection[]) {
  const rows = new Map(sections.flatMap(({ data }) => data.map((row) => [row.id, row] as const)));
  return found.flatMap((product): FoundProduct[] => {
    const { dataType = 1, productId, productPrice = '' } = product;
    const price = dataType === 1 ? rows.get(Number(productId))?.price : productPrice;
    return typeof price === 'string' ? [{ ...product, price }] : [];
  });
}

/** The name in runs of letters that the query has, and of those that it hasn't. */
export function runsOf(name: string, query: string) {
  const wanted = new Set(query.replaceAll(' ', ''));
  const runs: { text: string; isMatch: boolean; at: number }[] = [];
  let at = 0;
  for (const letter of name) {
    const isMatch = wanted.has(letter);
    const run = runs.at(-1);
    if (run?.isMatch === isMatch) run.text += letter;
    else runs.push({ text: letter, isMatch, at });
    at += letter.length;
  }
  return runs;
}
