import type { ApiResponse } from '#/api/client';
import { reasonOf } from '#/kit/reason';
import type { Texts } from '#/lang/texts';

/** What the server answers to whoever can't have a gift. */
export const refusals = {
  soldOut: 2001,
  limit: 2002,
  /** What the gift was kept by has ended: the time is over, or a dearer gift was chosen in another window. */
  failed: 2003,
  short: 2004,
  frozen: 2005,
  forbidden: 403,
} as const;

/** Why the points weren't taken. Of an address, or of the customer, the server knows more than its code says. */
export function refusalText(answer: ApiResponse, texts: Texts<'mall'>) {
  const known: Record<number, string | undefined> = {
    [refusals.soldOut]: texts.mall_sure_confirm_error_2001,
    [refusals.limit]: texts.mall_sure_confirm_error_2002,
    [refusals.failed]: texts.mall_sure_confirm_error_2003,
    [refusals.short]: texts.mall_sure_confirm_error_2004,
    [refusals.frozen]: texts.mall_sure_confirm_error_2005,
  };
  const code = Number(answer.code);
  const { mall_sure_confirm_error_403, mall_sure_exchange_error } = texts;
  const other =
    code === refusals.forbidden ? mall_sure_confirm_error_403 : mall_sure_exchange_error;
  return known[code] ?? reasonOf(answer) ?? other;
}
