import { useState } from 'react';
import { tell } from '#/adapter/feedback';
import { addOnsOf } from '#/rules/bag/keys';
import type { IShoppingBagItem } from '#/rules/bag/records';
import {
  type AccessoryValue,
  addOnTarget,
  type ProductDetailData,
} from '#/rules/menu/productDetail';
import { useLang } from '#/store/context';
import { type ChosenDrink, materialMax } from './AddOnDrinks';

interface Options {
  detail: ProductDetailData;
  quantity: number;
  drinks: IShoppingBagItem[];
  /** Keys of the drinks that take this add-on. */
  fitting: ReadonlySet<string>;
}

/** Lets the customer put an add-on into a drink of the bag. Other products have no `target`. */
export function useAddOn({ detail, quantity, drinks, fitting }: Options) {
  const texts = useLang('index');
  const [drink, setDrink] = useState<ChosenDrink | null>(null);
  const isAddOn = detail.supportReverseElection;
  const target = isAddOn
    ? detail.accessoryList
        .flatMap(({ value }) => value)
        .find(({ selected, meta_type }) => selected && meta_type)?.meta_type
    : undefined;

  /** Whether the customer may choose this value now. Tells them why not. */
  const allows = ({ meta_type }: AccessoryValue) => {
    if (!isAddOn) return true;
    if (meta_type === addOnTarget.bag) setDrink(null);
    if (meta_type !== addOnTarget.drink || drinks.length) return true;
    tell(texts.index_toast_tips_a);
    return false;
  };

  const chooseDrink = (tapped: ChosenDrink) => {
    if (addOnsOf(tapped.uniqueId).length + quantity > materialMax) {
      return tell(texts.index_materials_tips_restrict);
    }
    if (target === addOnTarget.bag) return;
    if (!fitting.has(tapped.uniqueId)) return tell(texts.index_reverse_election_tip);
    const isSame = drink?.uniqueId === tapped.uniqueId && drink.unit === tapped.unit;
    setDrink(isSame ? null : tapped);
  };

  return { isAddOn, target, drink, allows, chooseDrink };
}
