import type { MallOptionGroup, MallSku } from '#/api/records/mall';

/** Key of a combination of values, independent of their order. */
const combination = (valueIds: readonly number[]) => valueIds.map(String).sort().join('-');

/** Variant that differs from the chosen one only in this value; undefined if there is none. */
export function variantWith(
  variants: readonly MallSku[],
  chosen: MallSku | undefined,
  keyId: number,
  valId: number,
): MallSku | undefined {
  if (!chosen) return undefined;
  const others = chosen.skuInfoNames.filter((option) => option.keyId !== keyId);
  const wanted = combination([...others.map((option) => option.valId), valId]);
  return variants.find(
    ({ skuInfoNames }) => combination(skuInfoNames.map((option) => option.valId)) === wanted,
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
