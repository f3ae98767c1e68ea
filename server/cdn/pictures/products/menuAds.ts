/*
 * Builds the five menu advertisements as a map from picture name to a function that draws it, with
 * one entry per language. `advert` joins the colours, cups and floating pieces in `looks` with the
 * texts in `menuAdverts`. Nothing is drawn until an entry's function is called, and that call then
 * uses one canvas for the whole picture. The parts are strung together from back to front, so the
 * backdrop must stay first and the text last.
 */
import { menuAdverts } from '../../../world/shops/menuAdverts';
import { darker, each } from './canvas';
import { studio } from './drinks';
import { drawing, type Float, floating, inEachLanguage, lettering } from './mallTools';
import { branch } from './scenes';
import { type DrinkName, served } from './served';

// Advertisements in the menu, with their text on the left

interface Look {
  /**
   * Colours the backdrop and, darkened by 0.12, the branch.
   */
  tone: string;
  /** The middle one comes first. */
  drinks: readonly [DrinkName, DrinkName, DrinkName];
  air: readonly Float[];
}

/**
 * The key type demands a look for every advert in `menuAdverts`, but `menuAds` below lists its
 * adverts by hand, so a new one needs a line in both.
 */
const looks: Record<keyof typeof menuAdverts, Look> = {
  'new-season': {
    tone: '#f9d5de',
    drinks: ['sakura-strawberry', 'lychee-rose', 'sakura-boba'],
    air: [
      ['sakura', 400, 50, 0.36, -20],
      ['strawberry', 712, 44, 0.36, 18],
    ],
  },
  'member-day': {
    tone: '#efd6b4',
    drinks: ['brown-sugar-boba', 'pearl-milk-tea', 'taro-boba'],
    air: [
      ['pearl', 404, 52, 0.34],
      ['pearl', 714, 46, 0.4],
    ],
  },
  'peach-season': {
    tone: '#fbd3c0',
    drinks: ['peach-cheese', 'peach-oolong', 'cold-brew-peach'],
    air: [
      ['peachSlice', 400, 50, 0.36, -20],
      ['peach', 712, 44, 0.34, 18],
    ],
  },
  'lime-jasmine': {
    tone: '#dce7c6',
    drinks: ['hand-crushed-lime', 'jasmine-green', 'muscat-cheese'],
    air: [
      ['jasmine', 400, 44, 0.32, -20],
      ['lime', 712, 40, 0.34, 18],
    ],
  },
  'sakura-boba': {
    tone: '#f9d3dc',
    drinks: ['sakura-boba', 'sakura-strawberry', 'lychee-rose'],
    air: [
      ['sakura', 400, 44, 0.34, -20],
      ['sakura', 712, 40, 0.4, 18],
    ],
  },
};

/**
 * Units for placing things. `drawing` enlarges them by 1.5, so the finished picture is 1125 by
 * 324.
 */
const size = { width: 750, height: 216 };

/** The cups stand a little below the lower edge. */
const advert = (name: keyof typeof menuAdverts) =>
  inEachLanguage(`scene/${name}`, (say) =>
    drawing(size.width, size.height, (canvas) => {
      const { tone, drinks, air } = looks[name];
      const { title, below } = menuAdverts[name];
      const middle = size.height / 2;
      // Each row is x, depth of the foot below the lower edge, and scale. The middle cup's foot is
      // at 216 + 44 = 260, so the picture cuts it off.
      const places = [
        [562, 44, 0.38],
        [458, 36, 0.31],
        [664, 36, 0.31],
      ] as const;
      // Places and drinks are paired by index. Both have three entries, so the fallback only
      // satisfies the type checker.
      const cups = each(places, ([x, sunk, scale], i) =>
        served(canvas, drinks[i] ?? drinks[0], x, size.height + sunk, scale),
      );
      // Both texts share this left edge and end by 34 + 330 = 364, left of the cup at 458.
      // `lettering` shrinks a longer translation to fit.
      const place = { x: 34, room: 330 };
      return (
        studio(canvas, tone, size.width, size.height) +
        branch(500, -10, 0.5, 24, darker(tone, 0.12)) +
        floating(canvas, air) +
        cups +
        lettering(say(title), {
          ...place,
          y: middle - 4,
          size: 42,
          color: '#343434',
          isBold: true,
        }) +
        lettering(say(below), { ...place, y: middle + 38, size: 25, color: '#55504a' })
      );
    }),
  );

export const menuAds = {
  ...advert('new-season'),
  ...advert('member-day'),
  ...advert('peach-season'),
  ...advert('lime-jasmine'),
  ...advert('sakura-boba'),
};
