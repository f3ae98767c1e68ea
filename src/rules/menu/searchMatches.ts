import type { SearchProduct } from '#/api/records/search';
import type { MenuSection } from './menuData';

export interface FoundProduct extends SearchProduct {
  price: string;
}

/** Adds the price from the menu, and drops products that the menu doesn't contain. */
export function onThisMenu(found: readonly SearchProduct[], sections: readonly MenuSection[]) {
  const rows = new Map(sections.flatMap(({ data }) => data.map((row) => [row.id, row] as const)));
  return found.flatMap((product): FoundProduct[] => {
    const { dataType = 1, productId, productPrice = '' } = product;
    const price = dataType === 1 ? rows.get(Number(productId))?.price : productPrice;
    return typeof price === 'string' ? [{ ...product, price }] : [];
  });
}

const escaped = (word: string) => word.replace(/[^\p{L}\p{N}]/gu, '\\$&');

/** Splits a name into parts that match a word of the query and parts that don't. */
export function runsOf(name: string, query: string) {
  const words = query.split(/\s+/).filter(Boolean);
  // A long word may begin with a shorter one, which would match first.
  const longestFirst = [...words].sort((a, b) => b.length - a.length).map(escaped);
  const parts = words.length ? name.split(new RegExp(`(${longestFirst.join('|')})`, 'i')) : [name];
  return parts.map((text, at) => ({ text, isMatch: at % 2 === 1, at })).filter(({ text }) => text);
}
