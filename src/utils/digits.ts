/**
 * Removes the spaces, dashes and brackets that people type in phone numbers and codes. Japanese keyboards
 * also write wide digits.
 */
export const digitsOf = (text: string) => text.normalize('NFKC').replace(/\D/g, '');

/**
 * A phone number as it is called from the zone of that calling code. Contacts and phones write the code
 * into it, and contacts invisible marks, too: "+86 138 0000 0001". Other codes stay, with their plus.
 */
export function phoneOf(text: string, zone = '') {
  const digits = digitsOf(text);
  if (!/^[^\d０-９]*[+＋]/.test(text)) return digits;
  return zone && digits.startsWith(zone) ? digits.slice(zone.length) : `+${digits}`;
}
