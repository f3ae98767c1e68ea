/** "91440300MA5ABCDE1X" is read as "9144 0300 MA5A BCDE 1X". */
export const divisionArrayfour = (number = '') =>
  number.replaceAll(' ', '').replace(/.{4}/gsu, (four) => `${four} `);

const address = /^[a-z0-9][\w.+-]*@([a-z0-9]+(-[a-z0-9]+)*\.)+[a-z]{2,}$/i;
export const isEmail = (text: string) => address.test(text.trim());

/** As companies have had it since 2015: figures, and capitals among them. */
export const isTaxNumber = (number: string) => /^[0-9A-Z]{18}$/.test(number.replaceAll(' ', ''));
