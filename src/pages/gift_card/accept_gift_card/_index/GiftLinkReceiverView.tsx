import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import { type GiftLinkDetail, GiftLinkStatus } from '#/api/records/giftCard';
import { CardFace } from '#/components/giftCard/CardFace';
import { cardShopPage } from '#/components/giftCard/entries';
import { colors } from '#/config/colors';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { TextLink } from '#/kit/TextLink';
import { type } from '#/kit/type';
import { useReveal } from '#/kit/useReveal';
import { LangStore } from '#/lang/langStore';
import { CardInEnvelope } from '#/pages/gift_card/_gift_card/CardInEnvelope';
import { CardLight } from '#/pages/gift_card/_gift_card/CardLight';
import { FriendFace } from '#/pages/gift_card/_gift_card/FriendFace';
import { useLang, useStores } from '#/store/context';
import { giftCardTexts } from '#/texts/giftCard';
import { cutText } from '#/utils/cutText';
import { arrivedTitle } from './arrivedTitle';
import { Reveal } from './Reveal';

const longest = 50;
/** Delay in milliseconds before the card comes out of its envelope. */
const unwrapped = 1000;

interface Props {
  gift: GiftLinkDetail;
  /** The customer has taken the card. */
  isMine: boolean;
  /** The customer tried to take the card, but it was gone. */
  isMissed: boolean;
  onTake: () => void;
  onSeeMine: () => void;
}

/** The gift as its receiver sees it, or a message if it has expired. */
export const GiftLinkReceiverView = observer((props: Props) => {
  const { gift, isMine } = props;
  const isLate = !isMine && gift.cardStatus === GiftLinkStatus.EXPIRED;
  return isLate ? <LatePresent gift={gift} /> : <Present {...props} />;
});

const worthOf = ({ cardAmount }: GiftLinkDetail) => money(cardAmount, 'CNY');

const Present = observer(({ gift, isMine, isMissed, onTake, onSeeMine }: Props) => {
  const { senderIcon, senderName: name, remark, cardPic, cardName, showTab } = gift;
  const { progress: out } = useReveal(unwrapped, 900);
  const worth = showTab ? worthOf(gift) : '';
  const headline = !name
    ? arrivedTitle(worth)
    : worth
      ? LangStore.template(giftCardTexts.giftFromWorth, { name, money: worth })
      : LangStore.template(giftCardTexts.giftFrom, { name });
  return (
    <PageScroll style={styles.page} contentContainerStyle={styles.content}>
      <CardLight src={cardPic} />
      {pearls.map(({ pearl }) => (
        <Icon key={pearl.top} src="/img/my/gift_card/giftcard_img_bobo.png" style={pearl} />
      ))}
      <View style={styles.greeting}>
        <FriendFace src={senderIcon} style={styles.face} />
        <Text role="heading" style={styles.heading}>
          {headline}
        </Text>
        {!!remark && (
          <Reveal after={500} style={styles.bubble}>
            <View style={styles.tip} />
            <Text style={styles.words}>{cutText(remark, longest)}</Text>
          </Reveal>
        )}
      </View>
      <View style={styles.table}>
        <View style={styles.cloth} />
        <CardInEnvelope src={cardPic} out={out} />
        <Reveal after={unwrapped} style={styles.below}>
          <Text style={styles.name}>{cardName}</Text>
          {isMine && <Text style={styles.text}>{giftCardTexts.giftIsMine}</Text>}
          {isMissed && !isMine ? (
            <>
              <AlertText style={styles.text}>
                {gift.cardStatus === GiftLinkStatus.CANCELLED
                  ? giftCardTexts.giftWithdrawn
                  : giftCardTexts.giftTaken}
              </AlertText>
              <SendOne />
            </>
          ) : (
            <Button
              text={isMine ? giftCardTexts.giftSeeMine : giftCardTexts.giftTake}
              style={styles.button}
              onPress={isMine ? onSeeMine : onTake}
            />
          )}
        </Reveal>
      </View>
    </PageScroll>
  );
});

/** Link for customers who came too late, to send a gift card themselves. */
const SendOne = observer(() => {
  const { vopp_card_me_want_to_send } = useLang('vopp');
  const { user } = useStores();
  return (
    <TextLink text={vopp_card_me_want_to_send} href={cardShopPage(user)} style={styles.link} />
  );
});

const LatePresent = observer(({ gift }: Pick<Props, 'gift'>) => {
  const { senderIcon, senderName: name, cardPic, cardName } = gift;
  const whose = name
    ? LangStore.template(giftCardTexts.giftWhose, { name, card: cardName, money: worthOf(gift) })
    : cardName;
  return (
    <PageScroll style={styles.page} contentContainerStyle={[styles.content, styles.shade]}>
      <View style={styles.greeting}>
        <FriendFace src={senderIcon} style={styles.face} />
        <Text style={styles.from}>{whose}</Text>
      </View>
      <View style={[styles.table, styles.lateTable]}>
        <View style={styles.cloth} />
        <CardFace src={cardPic} style={styles.late} />
        <View style={styles.below}>
          <Text role="heading" style={styles.heading}>
            {giftCardTexts.giftLate}
          </Text>
          <Text style={styles.text}>{giftCardTexts.giftLateTip}</Text>
          <SendOne />
        </View>
      </View>
    </PageScroll>
  );
});

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  content: { flexGrow: 1, paddingTop: 44, overflow: 'hidden' },
  shade: { backgroundColor: '#E8E5E1' },
  greeting: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingTop: 12,
    paddingHorizontal: 24,
    paddingBottom: 28,
  },
  face: {
    width: 64,
    height: 64,
    borderWidth: 3,
    borderColor: '#fff',
    borderRadius: 32,
    backgroundColor: colors.awaited,
  },
  heading: { ...type.title, marginTop: 12, textAlign: 'center' },
  from: { ...type.text, marginTop: 10, textAlign: 'center' },
  bubble: {
    marginTop: 18,
    paddingVertical: 14,
    paddingHorizontal: 20,
    borderRadius: 16,
    backgroundColor: '#fff',
    boxShadow: '0 6px 18px rgba(80, 50, 20, 0.1)',
  },
  tip: {
    position: 'absolute',
    top: -6,
    alignSelf: 'center',
    width: 14,
    height: 14,
    borderRadius: 3,
    backgroundColor: '#fff',
    transform: [{ rotate: '45deg' }],
  },
  words: { ...type.item, lineHeight: 26, fontWeight: '400', textAlign: 'center' },
  table: { paddingHorizontal: 24 },
  /** The upper edge is hidden behind the card, the lower one below the page. */
  cloth: {
    position: 'absolute',
    top: 90,
    bottom: -300,
    left: -150,
    right: -150,
    borderTopLeftRadius: 340,
    borderTopRightRadius: 340,
    backgroundColor: '#fff',
  },
  below: { paddingTop: 16, paddingBottom: 40 },
  name: { ...type.item, textAlign: 'center' },
  text: { ...type.text, marginTop: 8, textAlign: 'center' },
  button: { marginTop: 28 },
  lateTable: { flexGrow: 1 },
  late: { filter: 'grayscale(0.7)' },
  link: { alignSelf: 'center', marginTop: 24 },
});

/** Positions of the decorative pearls. */
const pearls = [
  { left: 26, top: 84, size: 44 },
  { left: 322, top: 60, size: 26 },
  { left: 288, top: 128, size: 56, opacity: 0.5 },
  { left: 70, top: 170, size: 26, opacity: 0.5 },
  { left: 340, top: 262, size: 44 },
].map(({ size, ...place }) => {
  const pearl = { position: 'absolute' as const, width: size, height: size, ...place };
  return createStyles({ pearl });
});
