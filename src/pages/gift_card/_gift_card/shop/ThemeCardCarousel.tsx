import type { GiftCardProduct } from '#/api/records/giftCard';
import { Carousel } from '#/framework/Carousel';
import { createStyles, u } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { ShopCard } from './ShopCard';

interface Props {
  itemData: GiftCardProduct[];
  tapCard: (card: GiftCardProduct) => void;
}

const [width, gap, margin] = [208, 12, 16];
const height = (width * 420) / 670;
/** Space for the shadow of the cards. */
const [above, below] = [6, 26];

/** The cards of a theme in a row. The next card is partly visible to show that there are more. */
export const ThemeCardCarousel = ({ itemData, tapCard }: Props) => (
  <Carousel
    style={styles.strip}
    itemSize={u(width + gap)}
    visibleSize={u(375)}
    startMargin={u(margin)}
    endMargin={u(margin - gap)}
  >
    {itemData.map((card) => (
      <Tappable
        key={card.id}
        role="link"
        aria-label={card.name}
        style={styles.card}
        onPress={() => tapCard(card)}
      >
        <ShopCard picture={card.image_url} skus={card.sku_list} />
      </Tappable>
    ))}
  </Carousel>
);

const styles = createStyles({
  strip: { height: height + above + below },
  card: { width, marginTop: above },
});
