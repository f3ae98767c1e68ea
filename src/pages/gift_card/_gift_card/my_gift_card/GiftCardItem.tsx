import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import type { MyGiftCard } from '#/api/records/giftCard';
import { CardFace } from '#/components/giftCard/CardFace';
import { isOnItsWay } from '#/components/giftCard/ownCards';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { groupNamed } from '#/platform/screenReader';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { giftCardTexts } from '#/texts/giftCard';
import { giveCard, sendAgain, withdrawGift } from '../giving';
import { letters } from '../letters';
import { activateCard } from './activateCard';

export const cardTypes = { usable: 0, waiting: 1, usedUp: 2 } as const;

interface Props {
  card: MyGiftCard;
  cardType?: (typeof cardTypes)[keyof typeof cardTypes];
}

export const GiftCardItem = ({ card, cardType = cardTypes.usable }: Props) =>
  cardType === cardTypes.waiting ? (
    <WaitingCard card={card} />
  ) : (
    <PayingCard card={card} isUsedUp={cardType === cardTypes.usedUp} />
  );

type CardProps = Pick<Props, 'card'>;

interface FaceProps extends CardProps {
  isUsedUp?: boolean;
  tag?: string;
}

const Face = ({ card, isUsedUp, tag }: FaceProps) => (
  <>
    <CardFace src={card.cardImage} style={isUsedUp && styles.spent}>
      {!!tag && <Text style={styles.tag}>{tag}</Text>}
    </CardFace>
    {card.newTab && <Icon src="/img/my/gift_card/giftcard_img_newcard.png" style={styles.isNew} />}
  </>
);

const Facts = ({ card, amount }: CardProps & { amount?: string }) => (
  <View style={styles.facts}>
    <Text numberOfLines={2} style={styles.name}>
      {card.cardName}
    </Text>
    <Text style={styles.amount}>{money(amount, 'CNY', 'sent')}</Text>
  </View>
);

/** An active card, or one that is used up. */
const PayingCard = observer(({ card, isUsedUp }: CardProps & { isUsedUp: boolean }) => {
  const changes = url(routes.giftCardConsumeRecord, { cardNo: card.cardNo });
  return (
    <Tappable style={styles.card} onPress={() => Navigator.to(changes)}>
      <Face card={card} isUsedUp={isUsedUp} />
      <View style={styles.foot}>
        <Facts card={card} amount={card.remainingAmount} />
        {isUsedUp && <Icon src="/img/my/gift_card/giftcard-use-up-icon.png" style={styles.stamp} />}
        <Text style={styles.more}>{giftCardTexts.seeChanges}</Text>
        <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
      </View>
    </Tappable>
  );
});

/** An inactive card, which the customer can activate or give away. */
const WaitingCard = observer(({ card }: CardProps) => {
  const texts = useLang('vopp');
  const { cardNo, cardName, cardAmount, giftButton } = card;
  const isOffered = isOnItsWay(card);
  const give = () =>
    giveCard(card, { pageFrom: '1' }, IEventName.VOPP_CARD_MY_CARD_GO_PRESENT_PAGE);
  return (
    <View {...groupNamed(cardName)} style={styles.card}>
      <Face card={card} tag={isOffered ? texts.vopp_card_status_giving : undefined} />
      <View style={styles.foot}>
        <Facts card={card} amount={cardAmount} />
      </View>
      {isOffered && <Text style={styles.hint}>{texts.vopp_send_24_hours_tip}</Text>}
      <View style={styles.buttons}>
        {!isOffered && (
          <Button
            kind="second"
            size="medium"
            text={giftCardTexts.useSelf}
            style={styles.button}
            onPress={() => void activateCard(cardNo)}
          />
        )}
        {giftButton && (
          <Button
            kind={isOffered ? 'second' : 'main'}
            size="medium"
            text={isOffered ? texts.vopp_card_cancel_giving : texts.vopp_card_go_to_send}
            style={styles.button}
            onPress={() => (isOffered ? void withdrawGift(card) : give())}
          />
        )}
        {isOffered && !!letters.of(cardNo) && (
          <Button
            kind="second"
            size="medium"
            text={giftCardTexts.giftSendAgain}
            style={styles.button}
            onPress={() => sendAgain(card, { pageFrom: '1' })}
          />
        )}
      </View>
    </View>
  );
});

const styles = createStyles({
  card: { padding: 10, gap: 12, borderRadius: 16, backgroundColor: '#fff' },
  spent: { opacity: 0.55 },
  isNew: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: 44,
    height: 22,
    borderTopLeftRadius: 16,
  },
  tag: {
    ...type.label,
    position: 'absolute',
    right: 0,
    bottom: 14,
    paddingVertical: 4,
    paddingLeft: 14,
    paddingRight: 12,
    borderTopLeftRadius: 14,
    borderBottomLeftRadius: 14,
    color: '#fff',
    backgroundColor: 'rgba(40, 30, 20, 0.72)',
  },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 6 },
  facts: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: 10,
  },
  name: { ...type.label, flexShrink: 1 },
  amount: { ...type.title, fontVariant: ['tabular-nums'] },
  more: { ...type.note, color: colors.link },
  stamp: { width: 40, height: 40, marginVertical: -8, marginRight: 8 },
  arrow: { width: 14, height: 14 },
  hint: { ...type.note, marginTop: -4, paddingHorizontal: 6 },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1 },
});
