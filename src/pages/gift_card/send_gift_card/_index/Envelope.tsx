import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import type { GivableGiftCard } from '#/api/records/giftCard';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { CardInEnvelope } from '#/pages/gift_card/_gift_card/CardInEnvelope';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { giftCardTexts } from '#/texts/giftCard';

interface Props {
  card: GivableGiftCard;
  /** Cancels the gift, so that the message can be changed. */
  onOpen?: () => void;
  onClose?: () => void;
  onSend: () => void;
}

/** The gift is ready to be sent. The back button leaves it open for the friend. */
export const Envelope = observer(({ card, onOpen, onClose, onSend }: Props) => {
  const { cardName, cardImage, imagePath } = card;
  const texts = useLang('vopp');
  return (
    <Box name={giftCardTexts.sealed} hasCross={!!onClose} style={styles.box} onClose={onClose}>
      <CardInEnvelope src={cardImage || imagePath} style={styles.card} />
      {onOpen && (
        <Tappable
          aria-label={texts.vopp_card_cancel_giving}
          hitSlop={6}
          style={styles.close}
          onPress={onOpen}
        >
          <Icon src="/img/my/gift_card/close_gift_card_pop.png" style={styles.cross} />
        </Tappable>
      )}
      <Text role="heading" style={styles.name}>
        {cardName}
      </Text>
      <Text style={styles.text}>{giftCardTexts.sealed}</Text>
      <Button text={giftCardTexts.toFriend} onPress={onSend} />
    </Box>
  );
});

const styles = createStyles({
  box: { alignItems: 'center', paddingTop: 0 },
  /** The card extends above the box. */
  card: { width: 210, marginTop: -70, marginBottom: 62 },
  close: { position: 'absolute', top: 10, right: 10, padding: 8 },
  cross: { width: 16, height: 16 },
  name: { ...type.heading, textAlign: 'center' },
  text: { ...type.text, marginTop: 6, marginBottom: 22, textAlign: 'center' },
});
