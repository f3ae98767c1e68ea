import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import { spokenLanguage } from '#/texts/ownTexts';

/** With one decimal; a half goes up. */
export const kilometres = (metres: number) => (Math.round(metres / 100) / 10).toFixed(1);

/** "850m" or "1.2km". */
const distanceText = (metres: number) => (metres < 1000 ? `${metres}m` : `${kilometres(metres)}km`);

/** On the cards of shops: "距您850m". Only Chinese says whose distance it is. */
export const distanceFromYou = (metres: number) =>
  together(
    /^zh/.test(spokenLanguage()) ? LangStore.getLang('', 'index').store_distance_self : '',
    distanceText(metres),
  );

/** As the menu says it of its shop. */
export function shopDistance(metres?: number) {
  const { index_distance_from_you, index_no_location } = LangStore.getLang('', 'index');
  if (!metres) return index_no_location;
  const distance = metres > 1000 ? `${kilometres(metres)}km` : `${metres}m`;
  return LangStore.template(index_distance_from_you, { distance });
}

/** How far a shop is: by a text that counts metres as far as one walks, and farther as the menu says it. */
export const distanceAway = (metres: number, inMetres?: string) =>
  metres < 1000 ? LangStore.template(inMetres, { distance: metres }) : shopDistance(metres);
