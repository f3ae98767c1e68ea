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
  /** What it can hold, or what is chosen of that. */
  skus: GiftCardSku[];
}

/** A card on sale. It says so when it holds more than it costs, and when there is none left. */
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
