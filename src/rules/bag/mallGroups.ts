import type { MallShoppingBagItem } from './records';

/** Department-store goods as the bag displays them, grouped by activity. */
export interface MallBagGroup {
  mallActivityId: string;
  activities: MallShoppingBagItem['activities'];
  items: (MallShoppingBagItem & { isSelect: boolean })[];
}

/** Goods without an activity come last. */
export function mallGroups(
  goods: readonly MallShoppingBagItem[],
  selected: ReadonlySet<string>,
): MallBagGroup[] {
  const groups: Record<string, MallBagGroup> = {};
  const others: MallBagGroup = { mallActivityId: '', activities: null, items: [] };
  for (const item of goods) {
    const { mallActivityId, activities } = item;
    let group = others;
    if (mallActivityId) {
      groups[mallActivityId] ??= { mallActivityId, activities, items: [] };
      group = groups[mallActivityId];
    }
    group.items.push({ ...item, isSelect: selected.has(item.uniqueId) });
  }
  return [...Object.values(groups), ...(others.items.length ? [others] : [])];
}
