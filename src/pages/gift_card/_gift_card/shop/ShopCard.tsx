import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { GiftCardSku } from '#/api/records/giftCard';
import { CardFace } from '#/components/giftCard/CardFace';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { useLang } from '#/store/context';
import { hasBonus, isLeft } from './cardMenu';

interface Props {
  picture: string;
  /** All values of the card, or only the chosen one. */
  skus: GiftCardSku[];
}

/** Picture of a card on sale, marked if it includes a bonus or is sold out. */
export const ShopCard = observer(({ picture, skus }: Props) => {
  const { vopp_card_has_discount, vopp_card_no_stock } = useLang('vopp');
  const isGone = !skus.some(isLeft);
  const isBonus = !isGone && skus.some(hasBonus);
  return (
    <CardFace
      src={picture}
      ribbon={isBonus ? vopp_card_has_discount : undefined}
      band={isGone ? vopp_card_no_stock : undefined}
    >
      {isBonus && <View style={styles.frame} />}
    </CardFace>
  );
});

const styles = createStyles({
  frame: {
    ...StyleSheet.absoluteFill,
    borderWidth: 2.5,
    borderRadius: 12,
    borderColor: colors.red,
  },
});
