import { common, missing } from './common';
import type { Pictures } from './kit';
import { animated, menu } from './menu';
import { orders } from './order';
import { pay } from './pay';
import { places } from './places';

/** Every picture by its path below "/img/", without ending. */
export const icons: Pictures = { ...common, ...menu, ...animated, ...orders, ...pay, ...places };

/** What stands at a path that nobody drew. */
export const placeholder: (path: string) => string = missing;
