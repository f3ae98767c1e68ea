/** "91440300MA5ABCDE1X" is read as "9144 0300 MA5A BCDE 1X". */
export const divisionArrayfour = (number?: string | null) =>
  (number ?? '').replaceAll(' ', '').replace(/.{4}/gsu, (four) => `${four} `);

/** What the field of such a number holds after a change. */
export function retyped(before: string, text: string) {
  // A blank at the end would come back by itself: what stands before it goes, too.
  if (text !== before && text === before.trimEnd()) return divisionArrayfour(text.slice(0, -1));
  // A change in the middle moves nothing yet: the cursor would jump to the end.
  const isAtEnd = text.startsWith(before) || before.startsWith(text);
  return isAtEnd ? divisionArrayfour(text) : text;
}

const address = /^[a-z0-9][\w.+-]*@([a-z0-9]+(-[a-z0-9]+)*\.)+[a-z]{2,}$/i;
export const isEmail = (text: string) => address.test(text.trim());

/** As companies have had it since 2015: figures, and capitals among them. */
export const isTaxNumber = (number: string) => /^[0-9A-Z]{18}$/.test(number.replaceAll(' ', ''));
