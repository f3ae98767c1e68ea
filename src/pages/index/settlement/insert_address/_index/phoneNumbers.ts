const mainland = /^1[3-9]\d{9}$/;
const hongKongAndMacau = /^(5[1-69]|6\d|9[0-8])\d{6}$/;

/** Whoever orders in these countries has a number there; by the country's code. */
const abroad: Record<string, RegExp> = {
  '392': /^0[6-9]0\d{8}$/,
  '702': /^[89]\d{7}$/,
};

/** A number that a courier can call. */
export const isPhoneNumber = (phone: string, shopCountry = '') =>
  [mainland, hongKongAndMacau, abroad[shopCountry]].some((numbers) => numbers?.test(phone));
