/** Removes the spaces, dashes and brackets that people type in phone numbers and codes. */
export const digitsOf = (text: string) => text.replace(/\D/g, '');
