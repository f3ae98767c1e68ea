import type { MallOptionGroup, MallSku } from '#/api/records/mall';

/** What of an item's variants is chosen when the customer has said nothing yet; undefined: it has none. */
export const firstVariant = (variants: readonly MallSku[]): MallSku | undefined =>
  variants.find(({ stock }) => stock > 0) ?? variants[0];

/** A combination, whatever the order of its values. */
const combination = (valueIds: readonly number[]) => valueIds.map(String).sort().join('-');

/** The variant that differs from the chosen one by this value only; undefined: it isn't made. */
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

/** The picture of the last chosen value that has one. */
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
