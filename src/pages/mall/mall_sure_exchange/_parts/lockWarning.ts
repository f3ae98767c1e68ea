import type { ApiResponse } from '#/api/client';
import { reasonOf } from '#/kit/reason';
import type { Texts } from '#/lang/texts';
import { refusals } from '#/pages/mall/_mall/refusals';

type MallTexts = Texts<'mall'>;
type Key = keyof MallTexts;

const warnings: Record<number, [title: Key, ...lines: Key[]]> = {
  [refusals.soldOut]: [
    'mall_sure_error_2001_title',
    'mall_sure_error_2001_txt1',
    'mall_sure_error_2001_txt2',
  ],
  [refusals.limit]: ['common_warn', 'mall_sure_error_2002_text1'],
  [refusals.failed]: ['common_warn', 'mall_sure_error_2003_text1'],
  [refusals.short]: ['common_warn', 'mall_sure_error_2004_text1'],
  [refusals.frozen]: ['mall_sure_error_2005_title', 'mall_sure_error_2005_text1'],
};

/** Explains why the gift can't be reserved. */
export function lockWarning(refusal: ApiResponse, texts: MallTexts) {
  const [title, ...lines] = warnings[Number(refusal.code)] ?? ['common_warn'];
  return {
    title: texts[title],
    lines: lines.length
      ? lines.map((line) => texts[line])
      : [reasonOf(refusal) ?? texts.mall_sure_exchange_error],
  };
}
