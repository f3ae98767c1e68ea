import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { RoutePassParams } from '#/adapter/routePassParams';
import { readAs } from '#/api/client';
import { getGiftCards } from '#/api/giftCard';
import type { ShopAds } from '#/api/records/ad';
import type { GiftCardMenu, GiftCardTheme } from '#/api/records/giftCard';
import { getStoreAds } from '#/api/shop';
import { Answered } from '#/components/Answered';
import { type CardAgreement, readCardAgreement } from '#/components/giftCard/agreements';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import type { Answer } from '#/kit/Answer';
import { EmptyList } from '#/kit/EmptyList';
import { Icon } from '#/kit/Icon';
import { TabHeader } from '#/kit/TabHeader';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { giftCardTexts } from '#/texts/giftCard';
import { MyGiftCardPanel } from './_gift_card/my_gift_card/MyGiftCardPanel';
import { CardAds } from './_gift_card/shop/CardAds';
import { openCard } from './_gift_card/shop/cardMenu';
import { ShopSkeleton } from './_gift_card/shop/ShopSkeleton';
import { ThemeCardCarousel } from './_gift_card/shop/ThemeCardCarousel';

/**
 * Error code of an ended session, which closes the shop. Customers who never logged in can do so
 * here.
 */
const endsVisit = 401011;

/** Values of `toastType` after which the customer's own cards are shown. */
const leadsToOwn = [2, 4, 6];
const [shop, own] = [0, 1];

export default class GiftCardStorePage extends Page<RouteParams['/pages/gift_card/index']> {
  static override settings = { disableScroll: true, backgroundColor: '#fff' };

  @observable accessor selectedIndex = this.params.tab === '1' ? own : shop;
  private readonly menu = this.answerTo(() => this.askMenu());
  private readonly ads: Answer<ShopAds> = this.answerTo(() =>
    getStoreAds({ giftCard: true }).then(readAs((ads) => this.keepAds(ads))),
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_nav_title);
    const { events } = AppEvents.getInstance();
    this.listen(
      events.on(eventNames.refreshMyGiftCards, ({ toastType = 0 }) => {
        if (leadsToOwn.includes(toastType)) this.select(own);
      }),
    );
  }

  /** Stock and prices may have changed. */
  override componentDidShow() {
    void this.menu.load();
    void this.ads.load();
    void this.user.checkGiftCardAB();
  }

  private async askMenu() {
    const answer = await getGiftCards();
    if (Number(answer.code) === endsVisit && this.isInView) Navigator.tab(routes.my);
    return answer;
  }

  /** Unchanged advertisements are kept, so that the carousel doesn't restart. */
  private keepAds(ads: ShopAds): ShopAds {
    const { data: shown = ads } = this.ads;
    return shown.hash_code === ads.hash_code ? shown : ads;
  }

  @action private select(index: number) {
    this.selectedIndex = index;
  }

  private openTheme({ id, name, product_list }: GiftCardTheme, shopId: number) {
    RoutePassParams.getInstance().giftCardsDetails = product_list;
    Navigator.to(url(routes.giftCardThemeDetail, { themeId: id, themeName: name, shopId }));
  }

  private renderTheme(theme: GiftCardTheme, shopId: number) {
    const { name, product_list: cards } = theme;
    return (
      <View key={theme.id}>
        <View style={styles.head}>
          <Text role="heading" style={styles.name}>
            {name}
          </Text>
          {cards.length > 2 && (
            <Tappable
              role="link"
              hitSlop={8}
              style={styles.more}
              onPress={() => this.openTheme(theme, shopId)}
            >
              <Text style={styles.moreText}>{this.texts('vopp').vopp_card_view_more}</Text>
              <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
            </Tappable>
          )}
        </View>
        <ThemeCardCarousel itemData={cards} tapCard={(card) => openCard(card, shopId)} />
      </View>
    );
  }

  private renderTerms() {
    const texts = this.texts('vopp');
    const link = (text: string | undefined, wanted: CardAgreement) => (
      <Tappable role="link" style={styles.term} onPress={() => readCardAgreement(wanted)}>
        <Text style={styles.termText}>{text}</Text>
      </Tappable>
    );
    return (
      <View style={styles.terms}>
        {link(texts.vopp_card_usage_protocol, 'use')}
        <View style={styles.divider} />
        {link(texts.vopp_card_pre_pay_protocol, 'charter')}
      </View>
    );
  }

  private renderMenu = ({ shop_id: shopId, category_list: themes }: GiftCardMenu) => {
    const { data, isLoading } = this.ads;
    const ads = data?.shop_advertise;
    const sold = themes.filter(({ product_list }) => product_list.length > 0);
    return (
      <PageScroll contentContainerStyle={styles.menu}>
        {(ads ? ads.length > 0 : isLoading) && <CardAds ads={ads} />}
        {sold.map((theme) => this.renderTheme(theme, shopId))}
        {!sold.length && (
          <EmptyList
            picture="/img/mall/me_pointmall_img_nogift.png"
            text={giftCardTexts.noneSold}
          />
        )}
        {this.renderTerms()}
      </PageScroll>
    );
  };

  render() {
    const texts = this.texts('vopp');
    return (
      <View style={styles.page}>
        <TabHeader
          tabList={[{ title: texts.vopp_card_purchase }, { title: texts.vopp_card_mine }]}
          current={this.selectedIndex}
          onClick={(_, index) => this.select(index)}
        />
        {this.selectedIndex === shop ? (
          <Answered answer={this.menu} skeleton={<ShopSkeleton />}>
            {this.renderMenu}
          </Answered>
        ) : (
          <MyGiftCardPanel routeParam={this.params} onTapAction={(index) => this.select(index)} />
        )}
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1 },
  menu: { flexGrow: 1, paddingBottom: 34 },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingTop: 6,
    paddingBottom: 8,
    paddingHorizontal: 16,
  },
  name: { ...type.heading, flex: 1 },
  more: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  moreText: type.note,
  arrow: { width: 14, height: 14 },
  terms: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 14,
    marginTop: 8,
  },
  term: { minHeight: 40, justifyContent: 'center' },
  termText: type.note,
  divider: { width: 1, height: 12, backgroundColor: colors.line },
});
