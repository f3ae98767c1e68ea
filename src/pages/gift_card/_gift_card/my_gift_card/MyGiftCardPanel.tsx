import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { Answered } from '#/components/Answered';
import type { OwnCards } from '#/components/giftCard/ownCards';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { PageScroll } from '#/framework/PageScroll';
import { usePageHide, usePageShow } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { Foot } from '#/kit/Foot';
import { Icon } from '#/kit/Icon';
import { SwiperAdapter } from '#/kit/SwiperAdapter';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { giftCardTexts } from '#/texts/giftCard';
import { CardsSkeleton } from './CardsSkeleton';
import { CardTabs } from './CardTabs';
import { cardTypes, GiftCardItem } from './GiftCardItem';
import { MyCards, type tabs } from './MyCards';
import { NoCards } from './NoCards';

interface Props {
  /** Initial tab and message. Changes of this property are ignored. */
  routeParam?: RouteParams['/pages/gift_card/my_gift_card/index'];
  /** Opens the shop tab, for customers without cards. */
  onTapAction?: (tab: 0) => void;
}

/**
 * The customer's own cards. Fills the space of its parent, loads the cards itself, and has its own
 * login and error messages, so it belongs beside a page's `LoginWrapper`, not inside it.
 */
export const MyGiftCardPanel = observer(({ routeParam = {}, onTapAction }: Props) => {
  const texts = useLang('vopp');
  const { user } = useStores();
  const [cards] = useState(() => new MyCards(routeParam));
  usePageShow(cards.come);
  usePageHide(cards.leave);
  useEffect(() => cards.follow(user), [cards, user]);

  const list = (own: OwnCards, tab: keyof typeof tabs) => (
    <CardList key={tab} own={own} tab={tab} refresh={cards.load} buy={onTapAction} />
  );
  return (
    <View style={styles.panel}>
      <CardTabs cards={cards} />
      <Answered answer={cards.answer} skeleton={<CardsSkeleton />}>
        {(own) => (
          <SwiperAdapter
            current={cards.tab}
            style={styles.lists}
            onChange={({ detail }) => cards.choose(detail.current === 1 ? 1 : 0)}
          >
            {list(own, 'usable')}
            {list(own, 'waiting')}
          </SwiperAdapter>
        )}
      </Answered>
      <Foot style={styles.links}>
        <FootLink text={texts.vopp_card_bug_history} href={routes.giftPurchaseHistory} />
        <View style={styles.rule} />
        <FootLink text={texts.vopp_card_receive_record_list} href={routes.giftAcceptRecord} />
      </Foot>
    </View>
  );
});

const FootLink = ({ text, href }: { text?: string; href: string }) => (
  <Tappable role="link" style={styles.link} onPress={() => Navigator.to(href)}>
    <Text style={styles.linkText}>{text}</Text>
  </Tappable>
);

interface ListProps {
  own: OwnCards;
  tab: keyof typeof tabs;
  refresh: () => Promise<unknown>;
  buy?: (tab: 0) => void;
}

const CardList = observer(({ own, tab, refresh, buy }: ListProps) => {
  const shown = own[tab];
  const isCut = tab === 'waiting' && own.waitingCount > shown.length;
  const { vopp_card_bug_history: history } = useLang('vopp');
  const values = { shown: shown.length, total: own.waitingCount, history };
  return (
    <PageScroll contentContainerStyle={styles.cards} onRefresh={refresh}>
      {shown.map((card) => (
        <GiftCardItem key={card.cardNo} card={card} cardType={cardTypes[tab]} />
      ))}
      {isCut && (
        <Text style={styles.cut}>{LangStore.template(giftCardTexts.firstTen, values)}</Text>
      )}
      {tab === 'usable' && own.usedUp.length > 0 && <UsedUpEntry count={own.usedUp.length} />}
      {!shown.length && <NoCards buy={buy && (() => buy(0))} />}
    </PageScroll>
  );
});

const UsedUpEntry = observer(({ count }: { count: number }) => {
  return (
    <Tappable role="link" style={styles.usedUp} onPress={() => Navigator.to(routes.useUpList)}>
      <Icon src="/img/my/giftcard-useup-entry-clock.png" style={styles.icon} />
      <Text style={styles.usedUpText}>
        {LangStore.template(giftCardTexts.usedUpCount, { count })}
      </Text>
      <Icon src="/img/my/giftcard-useup-entry-arrow.png" style={styles.icon} />
    </Tappable>
  );
});

const styles = createStyles({
  panel: { flex: 1, backgroundColor: colors.ground },
  lists: { flex: 1 },
  cards: { gap: 14, paddingTop: 4, paddingHorizontal: 16, paddingBottom: 24 },
  cut: { ...type.note, paddingHorizontal: 16, textAlign: 'center' },
  usedUp: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 16,
    borderRadius: 12,
    backgroundColor: '#fff',
  },
  usedUpText: { ...type.text, flex: 1 },
  icon: { width: 16, height: 16 },
  links: { flexDirection: 'row', alignItems: 'center', paddingVertical: 0 },
  link: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  linkText: type.text,
  rule: { width: 1, height: 14, backgroundColor: colors.line },
});
