import type { OpeningPeriod } from '#/api/records/shop';
import { LangStore } from '#/lang/langStore';

const days = [
  'common_monday',
  'common_tuesday',
  'common_wednesday',
  'common_thursday',
  'common_friday',
  'common_saturday',
  'common_sunday',
] as const;

/** Separates the parts that are displayed on lines of their own. */
const mark = '&&';

/** Opening hours as text. `split` separates the times from the text around them. */
export function generateBusinessTimeTip(periods: OpeningPeriod[] = [], split = true): string[] {
  const texts = LangStore.getLang('', 'index');
  const dayOf = (day: number | undefined) => texts[days[(day ?? 0) - 1] ?? 'common_monday'] ?? '';
  const pieces = (parts: string[]) => (split ? mark + parts.join(mark) + mark : parts.join(''));
  const fill = (openTime: string) =>
    LangStore.template(
      split ? texts.index_shop_status_tip1_content : texts.index_shop_status_tip1_content3,
      { openTime },
    ).split(mark);

  const wordsOf = ({ openDay, closeDay, openAt, closeAt }: OpeningPeriod) => {
    if (!openDay) return `${openAt}-${closeAt}`;
    const until = (closeDay ?? openDay) === openDay ? '' : texts.common_to + dayOf(closeDay);
    return `${dayOf(openDay)}${until} ${openAt}-${closeAt}`;
  };

  const [first] = periods;
  const last = periods.at(-1);
  if (!first || !last) return fill('');
  const hours = `${first.openAt}-${first.closeAt}`;
  const areAlike =
    new Set(periods.map(({ openAt = '' }) => openAt)).size === 1 &&
    new Set(periods.map(({ closeAt = '' }) => closeAt)).size === 1;

  if (periods.length === 7 && areAlike) return fill(pieces([hours]));
  if (periods.length > 2) {
    const several = split
      ? texts.index_shop_status_tip1_content1
      : texts.index_shop_status_tip1_content2;
    return (several ?? '').split(mark);
  }
  if (periods.length === 1) return fill(pieces([wordsOf(first)]));
  if (areAlike) {
    const span = first.openDay ? `${dayOf(first.openDay)}-${dayOf(last.openDay)} ` : '';
    return fill(pieces([span + hours]));
  }
  return fill(pieces(periods.map((period) => `${wordsOf(period)} `)));
}
