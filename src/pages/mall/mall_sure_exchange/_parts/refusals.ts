import type { ApiResponse } from '#/api/client';
import { reasonOf } from '#/kit/reason';
import type { Texts } from '#/lang/texts';

type MallTexts = Texts<'mall'>;
type Key = keyof MallTexts;

const soldOut = 2001;
const overLimit = 2002;
/** What the gift was kept by has ended: the time is over, or a dearer gift was chosen in another window. */
export const failed = 2003;
const tooFewPoints = 2004;
const frozenPoints = 2005;

const warnings: Record<number, [title: Key, ...lines: Key[]]> = {
  [soldOut]: [
    'mall_sure_error_2001_title',
    'mall_sure_error_2001_txt1',
    'mall_sure_error_2001_txt2',
  ],
  [overLimit]: ['common_warn', 'mall_sure_error_2002_text1'],
  [failed]: ['common_warn', 'mall_sure_error_2003_text1'],
  [tooFewPoints]: ['common_warn', 'mall_sure_error_2004_text1'],
  [frozenPoints]: ['mall_sure_error_2005_title', 'mall_sure_error_2005_text1'],
};

/** Why the gift isn't kept for the customer. */
export function lockWarning(refusal: ApiResponse, texts: MallTexts) {
  const [title, ...lines] = warnings[Number(refusal.code)] ?? ['common_warn'];
  return {
    title: texts[title],
    lines: lines.length
      ? lines.map((line) => texts[line])
      : [reasonOf(refusal) ?? texts.mall_sure_exchange_error],
  };
}

const refusals: Record<number, Key> = {
  [soldOut]: 'mall_sure_confirm_error_2001',
  [overLimit]: 'mall_sure_confirm_error_2002',
  [failed]: 'mall_sure_confirm_error_2003',
  [tooFewPoints]: 'mall_sure_confirm_error_2004',
  [frozenPoints]: 'mall_sure_confirm_error_2005',
};

const forbidden = 403;

/** Why the points weren't taken. Of an address, or of the customer, the server knows more than its code says. */
export function refusalText(answer: ApiResponse, texts: MallTexts) {
  const code = Number(answer.code);
  const known = refusals[code];
  if (known) return texts[known];
  const { mall_sure_confirm_error_403, mall_sure_exchange_error } = texts;
  const own = code === forbidden ? mall_sure_confirm_error_403 : mall_sure_exchange_error;
  return reasonOf(answer) ?? own;
}
