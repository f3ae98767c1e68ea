import type { ApiResponse } from '#/api/client';
import { reasonOf } from '#/kit/reason';
import type { Texts } from '#/lang/texts';

/** Error codes of the server when a gift can't be exchanged. */
export const refusals = {
  soldOut: 2001,
  limit: 2002,
  /**
   * The gift is no longer reserved: the time is over, or a more expensive gift was chosen
   * elsewhere.
   */
  failed: 2003,
  short: 2004,
  frozen: 2005,
  withdrawn: 2006,
  forbidden: 403,
} as const;

/** Why a virtual gift can't be exchanged. */
export function giftRefusalText(answer: ApiResponse, texts: Texts<'mall'>) {
  const known: Record<number, string | undefined> = {
    [refusals.soldOut]: texts.mall_detail_sall_out,
    [refusals.limit]: texts.mall_detail_exchanged_exceeding_limit,
    [refusals.failed]: texts.mall_detail_fail,
    [refusals.short]: texts.mall_sure_confirm_error_2004,
    [refusals.withdrawn]: texts.mall_detail_lower_shelf,
  };
  return known[Number(answer.code)] ?? reasonOf(answer) ?? texts.mall_detail_exchange_error;
}

/**
 * Why a physical gift can't be exchanged. Without a known code, the server's own message explains
 * problems with the address or the customer.
 */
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
