/** Texts for the server's errors when a membership or coupon code is exchanged. */
const exchangeErrorCode = {
  2001: 'exchange_code_error_2001',
  2002: 'exchange_code_error_2002',
  2003: 'exchange_code_error_2003',
  2004: 'exchange_code_error_2004',
  2005: 'exchange_code_error_2005',
  2006: 'exchange_code_error_2006',
  2007: 'exchange_code_error_2007',
  2008: 'exchange_code_error_2008',
  4001: 'exchange_code_error_4001',
  4002: 'exchange_code_error_4002',
  4003: 'exchange_code_error_4003',
  4004: 'exchange_code_error_4004',
  4012001: 'exchange_code_error_4001',
  4012002: 'exchange_code_error_4002',
  4012003: 'exchange_code_error_4003',
  4012004: 'exchange_code_error_2004',
  4012005: 'exchange_code_error_4004',
  406005: 'exchange_code_error_2001',
} as const;

const photoErrorCode = {
  10001: 'exchange_scan_error_2',
  10002: 'exchange_scan_error_3',
  10003: 'exchange_scan_error_1',
} as const;

const find = <Key extends string>(table: Record<number, Key>, code: unknown): Key | undefined =>
  table[Number(code)];

export const codeProblem = (code: unknown) =>
  find(exchangeErrorCode, code) ?? 'common_request_error';
export const photoProblem = (code: unknown) => find(photoErrorCode, code);

/** The text for this error gives no reason; the server's own message does. */
export const isUnexplained = (code: unknown) => Number(code) === 2008;

/** The field is cleared after these errors. */
export const isMistyped = (code: unknown) => [2007, 4004].includes(Number(code));

/** The code may have been used by this customer, if an earlier response was lost. */
export const isUsed = (code: unknown) => [2002, 4002, 4012002, 7002006].includes(Number(code));
