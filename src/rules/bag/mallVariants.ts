import type { MallOptionGroup, MallSku } from '#/api/records/mall';

/** Key of a combination of values, independent of their order. */
const combination = (valueIds: readonly number[]) => valueIds.map(String).sort().join('-');

/** Variant with this value that differs least from the chosen one; undefined if none has the value. */
export function variantWith(
  variants: readonly MallSku[],
  chosen: MallSku | undefined,
  keyId: number,
  valId: number,
): MallSku | undefined {
  if (!chosen) return undefined;
  const valuesOf = ({ skuInfoNames }: MallSku) => skuInfoNames.map((option) => option.valId);
  const others = chosen.skuInfoNames.filter((option) => option.keyId !== keyId);
  const wanted = combination([...others.map((option) => option.valId), valId]);
  // Upper groups count for more, so that whoever chooses from top to bottom can get any variant.
  const kept = (variant: MallSku) =>
    others.reduce((sum, option) => 2 * sum + Number(valuesOf(variant).includes(option.valId)), 0);
  return (
    variants.find((variant) => combination(valuesOf(variant)) === wanted) ??
    variants
      .filter((variant) => valuesOf(variant).includes(valId))
      .sort((a, b) => Number(b.stock > 0) - Number(a.stock > 0) || kept(b) - kept(a))[0]
  );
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
