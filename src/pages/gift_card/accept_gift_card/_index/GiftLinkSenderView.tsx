import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { type GiftLinkDetail, GiftLinkStatus } from '#/api/records/giftCard';
import { CardFace } from '#/components/giftCard/CardFace';
import { cardShopPage } from '#/components/giftCard/entries';
import { faceValue } from '#/components/giftCard/faceValue';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { TextLink } from '#/kit/TextLink';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { FriendFace } from '#/pages/gift_card/_gift_card/FriendFace';
import { giveCard } from '#/pages/gift_card/_gift_card/giving';
import { TornEdge } from '#/pages/gift_card/_gift_card/TornEdge';
import { useLang, useStores } from '#/store/context';
import { giftCardTexts } from '#/texts/giftCard';

const senderLinkStatusConfig: Record<number, [text: keyof typeof giftCardTexts, icon: string]> = {
  [GiftLinkStatus.AVAILABLE]: ['giftSentWaiting', 'wait'],
  [GiftLinkStatus.SENDE_OUT]: ['giftSentTaken', 'success'],
  [GiftLinkStatus.CANCELLED]: ['giftSentWithdrawn', 'quxiao'],
  [GiftLinkStatus.EXPIRED]: ['giftSentLate', 'chaoshi'],
};

/** Sends the same card again with the same message. */
const giveAgain = (gift: GiftLinkDetail) =>
  giveCard(
    { ...gift, cardImage: gift.cardPic, description: gift.remark },
    { pageFrom: '1', pageName: 'hostAgain' },
    IEventName.VOPP_CARD_MY_CARD_GO_PRESENT_PAGE,
  );

export const GiftLinkSenderView = observer(({ gift }: { gift: GiftLinkDetail }) => {
  const texts = useLang('vopp');
  const { user } = useStores();
  const { cardStatus, receiverName, receiverIcon, remark } = gift;
  const [headline, icon] = senderLinkStatusConfig[cardStatus] ?? ['giftSentWaiting', 'wait'];
  const isWaiting = cardStatus === GiftLinkStatus.AVAILABLE;
  const isTaken = cardStatus === GiftLinkStatus.SENDE_OUT;
  const isBack = !isWaiting && !isTaken;
  return (
    <PageScroll style={styles.page} contentContainerStyle={styles.content}>
      <View style={styles.ticket}>
        <View style={styles.headline}>
          <Icon src={`/img/my/gift_card/host_giftcard_icon_${icon}.png`} style={styles.icon} />
          <Text role="heading" style={styles.heading}>
            {giftCardTexts[headline]}
          </Text>
        </View>
        {!isTaken && (
          <Text style={styles.note}>
            {isBack ? giftCardTexts.giftSentBack : texts.vopp_send_24_hours_tip}
          </Text>
        )}
        {isTaken && !!receiverName && (
          <View style={styles.friend}>
            <FriendFace src={receiverIcon} style={styles.avatar} />
            <Text style={styles.note}>
              {LangStore.template(giftCardTexts.giftSentTakenBy, { name: receiverName })}
            </Text>
          </View>
        )}
        <CardFace src={gift.cardPic} style={styles.card} />
        <View style={styles.caption}>
          <Text style={styles.name}>{gift.cardName}</Text>
          <Text style={styles.name}>{faceValue(gift.cardAmount)}</Text>
        </View>
        <TornEdge padding={padding} style={styles.tear} />
        {!!remark && <Text style={styles.words}>{remark}</Text>}
        {isTaken && (
          <Button
            text={giftCardTexts.giftSendHappily}
            style={styles.button}
            onPress={() => Navigator.to(cardShopPage(user))}
          />
        )}
        {isBack && (
          <Button
            text={giftCardTexts.giftSendAgain}
            style={styles.button}
            onPress={() => giveAgain(gift)}
          />
        )}
      </View>
      {isWaiting && (
        <TextLink
          text={giftCardTexts.giftSendOneMore}
          href={cardShopPage(user)}
          style={styles.link}
        />
      )}
      {isBack && (
        <TextLink
          text={giftCardTexts.giftSeeMyCards}
          href={routes.myGiftCard}
          style={styles.link}
        />
      )}
    </PageScroll>
  );
});

const padding = 20;

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  content: { flexGrow: 1, paddingVertical: 20, paddingHorizontal: 20 },
  ticket: {
    padding,
    borderRadius: 18,
    overflow: 'hidden',
    backgroundColor: '#fff',
    boxShadow: '0 6px 20px rgba(80, 50, 20, 0.07)',
  },
  headline: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 8 },
  icon: { width: 26, height: 26 },
  heading: { ...type.heading, flexShrink: 1 },
  note: { ...type.text, flexShrink: 1, marginTop: 4, textAlign: 'center' },
  friend: {
    flexDirection: 'row',
    justifyContent: 'center',
    alignItems: 'center',
    gap: 8,
    marginTop: 6,
  },
  avatar: { width: 26, height: 26, borderRadius: 13 },
  card: { marginTop: 18 },
  caption: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'baseline',
    gap: 12,
    marginTop: 14,
  },
  name: { ...type.item, flexShrink: 1 },
  tear: { marginVertical: 14 },
  words: {
    ...type.text,
    padding: 14,
    borderRadius: 12,
    backgroundColor: colors.ground,
  },
  button: { marginTop: 18 },
  link: { alignSelf: 'center', marginTop: 12 },
});
