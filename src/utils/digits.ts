/** Text with the usual letters, digits and spaces. Japanese keyboards also write wide ones: "ＨＹ２６". */
export const narrow = (text: string) => text.normalize('NFKC');

/** Removes the spaces, dashes and brackets that people type in phone numbers and codes. */
export const digitsOf = (text: string) => narrow(text).replace(/\D/g, '');

/**
 * A phone number as it is called from the zone of that calling code. Contacts and phones write the code
 * into it, and contacts invisible marks, too: "+86 138 0000 0001". Other codes stay, with their plus.
 */
export function phoneOf(text: string, zone = '') {
  const digits = digitsOf(text);
  if (!/^[^\d０-９]*[+＋]/.test(text)) return digits;
  // The 0 in "+81 (0)90-1234-5678" is only for calls within the country.
  if (!zone || !digits.startsWith(zone)) return `+${digitsOf(narrow(text).replace('(0)', ''))}`;
  const number = digits.slice(zone.length);
  // Numbers in Japan begin with a 0, which is left out behind the calling code.
  return zone === '81' ? number.replace(/^(?=[1-9])/, '0') : number;
}
