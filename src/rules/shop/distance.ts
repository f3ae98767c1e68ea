import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import { spokenLanguage } from '#/texts/ownTexts';

export const kilometres = (metres: number) => (Math.round(metres / 100) / 10).toFixed(1);

/** Formats as "850m" or "1.2km". */
const distanceText = (metres: number) => (metres < 1000 ? `${metres}m` : `${kilometres(metres)}km`);

/** Text for shop cards, like "距您850m". Only the Chinese one says "from you". */
export const distanceFromYou = (metres: number) =>
  together(
    /^zh/.test(spokenLanguage()) ? LangStore.getLang('', 'index').store_distance_self : '',
    distanceText(metres),
  );

export function shopDistance(metres?: number) {
  const { index_distance_from_you, index_no_location } = LangStore.getLang('', 'index');
  if (!metres) return index_no_location;
  const distance = metres > 1000 ? `${kilometres(metres)}km` : `${metres}m`;
  return LangStore.template(index_distance_from_you, { distance });
}

/**
 * A sentence with a distance. Some of the chain's texts include a unit, which is replaced:
 * "距您<@distance@>米" becomes "距您850m" or "距您1.2km".
 */
export const distanceAway = (
  metres: number,
  text: string | undefined,
  values: Record<string, unknown> = {},
) =>
  LangStore.template(text?.replace(/(<@distance@>) ?(?:米|公里|k?m\b)/, '$1'), {
    ...values,
    distance: distanceText(metres),
  });
