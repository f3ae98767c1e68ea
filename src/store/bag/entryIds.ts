import type { Units } from '#/rules/bag/changes';
import { uuid } from '#/utils/uuid';

/** Gives an id to entries that have come into a bag, see `Units`. */
export const withIds = <Item extends Pick<Units, 'ids'>>(list: readonly Item[]): Item[] =>
  list.map((item) => (item.ids ? item : { ...item, ids: [uuid()] }));
