import { observer } from 'mobx-react-lite';
import type { GiftCardSku } from '#/api/records/giftCard';
import { CardFace } from '#/components/giftCard/CardFace';
import { useLang } from '#/store/context';
import { hasBonus, isLeft } from './cardMenu';

interface Props {
  picture: string;
  /** What it can hold, or what is chosen of that. */
  skus: GiftCardSku[];
}

/** A card on sale. It says so when it holds more than it costs, and when there is none left. */
export const ShopCard = observer(({ picture, skus }: Props) => {
  const { vopp_card_has_discount, vopp_card_no_stock } = useLang('vopp');
  const isGone = !skus.some(isLeft);
  return (
    <CardFace
      src={picture}
      ribbon={!isGone && skus.some(hasBonus) ? vopp_card_has_discount : undefined}
      band={isGone ? vopp_card_no_stock : undefined}
    />
  );
});
