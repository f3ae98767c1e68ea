import { common, missing } from './common';
import type { Pictures } from './kit';
import { malls } from './mall';
import { member } from './member';
import { animated, menu } from './menu';
import { my } from './my';
import { orders } from './order';
import { party } from './party';
import { pay } from './pay';
import { places } from './places';
import { season } from './season';
import { wallets } from './wallet';

/** Pictures by their path below "/img/", without the file extension. */
export const icons: Pictures = {
  ...common,
  ...places,
  ...menu,
  ...animated,
  ...orders,
  ...pay,
  ...season,
  ...party,
  ...my,
  ...member,
  ...malls,
  ...wallets,
};

export const placeholder: (path: string) => string = missing;
