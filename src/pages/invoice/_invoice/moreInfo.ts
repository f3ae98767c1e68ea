import type { MoreInfo } from '#/store/invoiceInProgress';

/** How much of it is filled in. */
export const filledOf = ({ invoiceAddress, phone, bank, bankAccount }: MoreInfo) =>
  [invoiceAddress, phone, bank, bankAccount].filter(Boolean).length;
