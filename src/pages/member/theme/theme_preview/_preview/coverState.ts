import type { ThemeSkin } from '#/api/records/theme';
import type { Texts } from '#/lang/texts';

type Key = keyof Texts<'theme'>;

const byName = 0;
const byKind = 1;
const byLevel = 2;
const forPaid = 1;
const forPoints = 1;

const isOwned = ({ userHave }: ThemeSkin) => userHave === 0;

/** With the ending "_pop", returns the start of the question whether to use the cover. */
export function nameOf(cover: ThemeSkin, texts: Texts<'theme'>, ending = '') {
  const { themeDescribeType, memberTypeLimit, themeName } = cover;
  if (themeDescribeType === byName) return themeName;
  const kind =
    themeDescribeType === byLevel
      ? `${cover.starLevelId}_`
      : themeDescribeType === byKind && memberTypeLimit === 0
        ? '0_'
        : '';
  return texts[`theme_star_${kind}vip${ending}` as Key] ?? '';
}

const isAbove = (cover: ThemeSkin, userLevel: number) =>
  cover.themeDescribeType === byLevel && userLevel < cover.starLevelId;

const isOnlyForPaid = ({ themeType, themeDescribeType, memberTypeLimit }: ThemeSkin) =>
  themeType === forPaid || (themeDescribeType !== byName && memberTypeLimit === forPaid);

export const needsMembership = (cover: ThemeSkin, userLevel: number) =>
  !isOwned(cover) && !userLevel && isOnlyForPaid(cover);

export const needsUpgrade = (cover: ThemeSkin, userLevel: number) =>
  !isOwned(cover) && userLevel > 0 && isAbove(cover, userLevel);

export const isLocked = (cover: ThemeSkin, userLevel: number) =>
  !isOwned(cover) &&
  (cover.skinType === forPoints ||
    needsMembership(cover, userLevel) ||
    needsUpgrade(cover, userLevel));

/** The cover has to be exchanged for points before it can be used. */
export const costsPoints = (cover: ThemeSkin) => !isOwned(cover) && cover.exchangeScore > 0;

export const explanationOf = ({ classic, themeType }: ThemeSkin, texts: Texts<'theme'>) =>
  classic === 1 ? texts.theme_intro_tips_0 : texts[`theme_intro_tips_${themeType + 1}` as Key];

export { isOwned };
