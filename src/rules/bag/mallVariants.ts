import {
  firstVariant,
  type MallItem,
  type MallOptionGroup,
  type MallSku,
} from '#/api/records/mall';

/**
 * Variant with this value and the other values of the chosen one. If it isn't made, the one that differs
 * least, in stock if possible; undefined if none has the value. Upper groups count for more, so that whoever
 * chooses from top to bottom can get any variant.
 */
export function variantWith(
  { skuInfoList: variants, skuTreeList: groups }: Pick<MallItem, 'skuInfoList' | 'skuTreeList'>,
  chosen: MallSku | undefined,
  keyId: number,
  valId: number,
): MallSku | undefined {
  if (!chosen) return undefined;
  const valueIn = ({ skuInfoNames }: MallSku, group: number) =>
    skuInfoNames.find((option) => option.keyId === group)?.valId;
  const keeps = (variant: MallSku, group: number) =>
    group === keyId || valueIn(variant, group) === valueIn(chosen, group);
  const likeness = (variant: MallSku) =>
    groups.reduce((sum, group) => 2 * sum + Number(keeps(variant, group.keyId)), 0);
  const closest = variants
    .filter((variant) => valueIn(variant, keyId) === valId)
    .sort((a, b) => likeness(b) - likeness(a));
  const isWanted = (variant: MallSku) => groups.every((group) => keeps(variant, group.keyId));
  return closest.find(isWanted) ?? firstVariant(closest);
}

/** Picture of the last chosen value that has one. */
export const pictureOfVariant = (
  chosen: MallSku | undefined,
  groups: readonly MallOptionGroup[],
): string | undefined =>
  (chosen?.skuInfoNames ?? [])
    .flatMap(({ keyId, valId }) =>
      groups
        .filter((group) => group.keyId === keyId)
        .flatMap(({ treeValList }) => treeValList)
        .flatMap((value) => (value.valId === valId && value.imageUrl) || []),
    )
    .at(-1);
