import type { GiftOption, PointsMallProduct, PointsMallSku } from '#/api/records/pointsMall';
import { mallTypes } from '#/pages/mall/constants';

/** Options that the customer has to choose. Virtual gifts have none. */
export const optionsOf = ({
  mall_type,
  is_specification,
  specification = [],
}: PointsMallProduct): GiftOption[] =>
  mall_type === mallTypes.Entity && is_specification !== 0 ? specification : [];

export const hasOptions = (product: PointsMallProduct) => optionsOf(product).length > 0;

/** Id of the chosen value for each option. */
export type Chosen = readonly (number | undefined)[];

/** A combination of values that is in stock. */
interface Variant {
  ids: number[];
  sku: PointsMallSku;
}

/** Keys of `skus` are the ids of the values in any order, such as "12,3". */
export const variantsOf = ({ skus }: PointsMallProduct): Variant[] =>
  Object.entries(skus ?? {})
    .filter(([, sku]) => sku.store > 0)
    .map(([key, sku]) => ({ ids: key.split(',').map(Number), sku }));

/** Replaces the chosen value of one option. */
const replaced = (chosen: Chosen, option: number, id?: number): Chosen =>
  chosen.map((other, index) => (index === option ? id : other));

/** Whether the value is available together with the choices for the other options. */
export const canBeChosen = (variants: Variant[], chosen: Chosen, option: number, id: number) =>
  variants.some(({ ids }) =>
    replaced(chosen, option, id).every((value) => value === undefined || ids.includes(value)),
  );

/** Chooses a value, or clears it if it was already chosen. */
export const tapped = (chosen: Chosen, option: number, id: number) =>
  replaced(chosen, option, chosen[option] === id ? undefined : id);

/** Undefined until all options are chosen. */
export const variantOf = (variants: Variant[], chosen: Chosen): Variant | undefined =>
  variants.find(({ ids }) => chosen.every((id) => id !== undefined && ids.includes(id)));
