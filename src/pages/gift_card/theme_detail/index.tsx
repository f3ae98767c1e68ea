import { FlatList, Text } from 'react-native';
import { handed, RoutePassParams } from '#/adapter/routePassParams';
import { track } from '#/api/analytics';
import { readAs } from '#/api/client';
import { getGiftCards } from '#/api/giftCard';
import { type GiftCardProduct, soldCardIn } from '#/api/records/giftCard';
import { Answered } from '#/components/Answered';
import { IEventName } from '#/config/analyticsEvents';
import type { RouteParams } from '#/config/routes';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { EmptyList } from '#/kit/EmptyList';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { giftCardTexts } from '#/texts/giftCard';
import { listOf } from '#/utils/shape';
import { openCard } from '../_gift_card/shop/cardMenu';
import { ShopCard } from '../_gift_card/shop/ShopCard';

/** Takes the cards that the shop page has passed on. They are used once. */
function handedOver() {
  const passed = RoutePassParams.getInstance();
  const cards = handed('giftCardsDetails', listOf(soldCardIn));
  passed.giftCardsDetails = null;
  return cards;
}

export default class GiftCardThemeDetailPage extends Page<
  RouteParams['/pages/gift_card/theme_detail/index']
> {
  static override settings = { disableScroll: true, backgroundColor: '#fff' };

  private readonly cards = this.answerTo(
    () =>
      getGiftCards().then(
        readAs(({ category_list: themes }) => {
          const { themeId } = this.params;
          return themes.find(({ id }) => String(id) === themeId)?.product_list ?? [];
        }),
      ),
    handedOver(),
  );

  override componentDidMount() {
    this.setTitle(this.params.themeName ?? '');
  }

  override componentDidShow() {
    void this.cards.load();
  }

  private reportSeen = (count: number) => {
    const { themeId = 0, themeName = '' } = this.params;
    track(IEventName.VOPP_CARD_THEME_EXPOSE, '', {
      themeId_var: themeId,
      themeName_var: themeName,
      themeCardsCount_var: count,
    });
  };

  private renderCard = ({ item: card }: { item: GiftCardProduct }) => (
    <Tappable
      role="link"
      aria-label={card.name}
      onPress={() => openCard(card, Number(this.params.shopId ?? 0))}
    >
      <Text style={styles.name}>{card.name}</Text>
      <ShopCard picture={card.image_url} skus={card.sku_list} />
    </Tappable>
  );

  render() {
    return (
      <Answered answer={this.cards}>
        {(cards) => (
          <FlatList
            renderScrollComponent={(scroll) => <PageScroll {...scroll} />}
            data={cards}
            keyExtractor={({ id }) => String(id)}
            renderItem={this.renderCard}
            contentContainerStyle={styles.list}
            onEndReachedThreshold={0}
            onEndReached={() => this.reportSeen(cards.length)}
            ListEmptyComponent={
              <EmptyList
                picture="/img/mall/me_pointmall_img_nogift.png"
                text={giftCardTexts.noneSold}
              />
            }
          />
        )}
      </Answered>
    );
  }
}

const styles = createStyles({
  list: { gap: 28, paddingTop: 16, paddingHorizontal: 20, paddingBottom: 48 },
  name: { ...type.heading, marginBottom: 10 },
});
