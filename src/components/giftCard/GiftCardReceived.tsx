import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { commonTexts } from '#/texts/common';
import type { AddedCards } from './AddedCards';
import { nameAndValue } from './faceValue';

interface Props {
  cards: AddedCards;
  /** Lets the customer add another card. */
  goOn: () => void;
}

/** Confirms that a printed card has been added. */
export const GiftCardReceived = observer(({ cards, goOn }: Props) => {
  const texts = useLang('vopp');
  if (!cards.shown) return null;
  const { cardName, cardAmount, imagePath } = cards.shown;
  return (
    <Box name={texts.vopp_card_exchange_succ} closesBeside style={styles.card} onClose={cards.hide}>
      {!!imagePath && <PlainImage uri={imagePath} style={styles.picture} />}
      <Text role="heading" style={styles.name}>
        {nameAndValue(cardName, cardAmount) || texts.vopp_card_exchange_succ}
      </Text>
      <Text style={styles.text}>{texts.vopp_card_exchange_succ_active}</Text>
      <Button text={texts.vopp_card_exchange_view} onPress={cards.view} />
      <Button kind="quiet" size="medium" text={texts.vopp_card_exchange_continue} onPress={goOn} />
      <Tappable aria-label={commonTexts.close} hitSlop={12} style={styles.close} onPress={goOn}>
        <Icon src="/img/common/clousex-big.png" style={styles.closeIcon} />
      </Tappable>
    </Box>
  );
});

const styles = createStyles({
  card: { gap: 10, paddingTop: 48 },
  picture: { width: '100%', aspectRatio: 670 / 420, borderRadius: 10 },
  name: { ...type.heading, marginTop: 4, textAlign: 'center' },
  text: { ...type.text, marginBottom: 8, textAlign: 'center' },
  close: { position: 'absolute', top: 16, right: 16 },
  closeIcon: { width: 18, height: 18 },
});
