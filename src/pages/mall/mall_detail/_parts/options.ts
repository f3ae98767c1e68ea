import type { GiftOption, PointsMallProduct, PointsMallSku } from '#/api/records/pointsMall';
import { mallTypes } from '#/pages/mall/constants';

/** What is to be chosen of a gift. */
export const optionsOf = ({
  mall_type,
  is_specification,
  specification = [],
}: PointsMallProduct): GiftOption[] =>
  mall_type === mallTypes.Entity && is_specification !== 0 ? specification : [];

export const hasOptions = (product: PointsMallProduct) => optionsOf(product).length > 0;

/** Of each option the number of the chosen value, if one is. */
export type Chosen = readonly (number | undefined)[];

/** A combination that there is. */
interface Variant {
  ids: number[];
  sku: PointsMallSku;
}

/** The server names a combination by its values, in any order: "12,3". */
export const variantsOf = ({ skus }: PointsMallProduct): Variant[] =>
  Object.entries((skus ?? {}) as Record<string, PointsMallSku>)
    .filter(([, sku]) => sku?.store > 0)
    .map(([key, sku]) => ({ ids: key.split(',').map(Number), sku }));

/** The choice with this value in place of what was chosen there. */
const replaced = (chosen: Chosen, option: number, id?: number): Chosen =>
  chosen.map((other, index) => (index === option ? id : other));

/** Whether there is a combination of this value and what is chosen of the other options. */
export const canBeChosen = (variants: Variant[], chosen: Chosen, option: number, id: number) =>
  variants.some(({ ids }) =>
    replaced(chosen, option, id).every((value) => value === undefined || ids.includes(value)),
  );

/** A second tap takes a value back. */
export const tapped = (chosen: Chosen, option: number, id: number) =>
  replaced(chosen, option, chosen[option] === id ? undefined : id);

/** Undefined while an option is open. */
export const variantOf = (variants: Variant[], chosen: Chosen): Variant | undefined =>
  variants.find(({ ids }) => chosen.every((id) => id !== undefined && ids.includes(id)));
