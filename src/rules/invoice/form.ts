/** Formats "91440300MA5ABCDE1X" as "9144 0300 MA5A BCDE 1X". */
export const divisionArrayfour = (number?: string | null) =>
  (number ?? '').replaceAll(' ', '').replace(/.{4}/gsu, (four) => `${four} `);

/** New content of a number field after the customer has typed. */
export function retyped(before: string, written: string) {
  // Android's fields keep the line break of a copied number, unseen.
  const text = written.replace(/[\r\n]/g, '');
  // Deleting only the space at the end would add it again, so the character before it goes, too.
  if (text !== before && text === before.trimEnd()) return divisionArrayfour(text.slice(0, -1));
  // Changes in the middle aren't formatted yet, because the cursor would jump to the end.
  const isAtEnd = text.startsWith(before) || before.startsWith(text);
  return isAtEnd ? divisionArrayfour(text) : text;
}

const address = /^[a-z0-9][\w.+-]*@([a-z0-9]+(-[a-z0-9]+)*\.)+[a-z]{2,}$/i;
export const isEmail = (text: string) => address.test(text.trim());

/** Format of company numbers since 2015: 18 digits and capital letters. */
export const isTaxNumber = (number: string) => /^[0-9A-Z]{18}$/.test(number.replaceAll(' ', ''));
