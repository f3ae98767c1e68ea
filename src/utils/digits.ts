/** Phone numbers and codes are written with spaces, dashes and brackets, and sent without. */
export const digitsOf = (text: string) => text.replace(/\D/g, '');
