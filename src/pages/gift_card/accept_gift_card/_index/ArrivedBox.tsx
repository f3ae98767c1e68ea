import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { money } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import type { ReceiveGiftResult } from '#/api/records/giftCard';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Box } from '#/kit/Box';
import { Button } from '#/kit/Button';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { CardInEnvelope } from '#/pages/gift_card/_gift_card/CardInEnvelope';
import { useLang, useStores } from '#/store/context';
import { giftCardTexts } from '#/texts/giftCard';
import { arrivedTitle } from './arrivedTitle';

interface Props {
  card: ReceiveGiftResult;
  /** The card can't be used in the country where the customer is. */
  isAbroad: boolean;
  onClose: () => void;
}

/** Hides the middle of a phone number. */
const masked = (phone: unknown) => String(phone ?? '').replace(/(\d{3})\d{4}(\d{4})/, '$1****$2');

/** Confirms that the customer has received the card. */
export const ArrivedBox = observer(({ card, isAbroad, onClose }: Props) => {
  const texts = useLang('vopp');
  const { user } = useStores();
  const phone = masked(user.userInfo.phone);
  const title = arrivedTitle(money(card.cardAmount, 'CNY'));
  const where = phone
    ? LangStore.template(giftCardTexts.giftInAccountOf, { phone })
    : giftCardTexts.giftInAccount;
  return (
    <Box name={title} closesBeside hasCross onClose={onClose} style={styles.box}>
      <CardInEnvelope src={card.cardPic} style={styles.card} />
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <Text style={styles.text}>
        {card.active ? where : texts.vopp_card_active_none}
        {isAbroad && `\n${giftCardTexts.giftForMainland}`}
      </Text>
      <Button
        text={isAbroad ? texts.common_know : giftCardTexts.giftDrink}
        onPress={() => {
          onClose();
          if (!isAbroad) Navigator.tab(routes.menu);
        }}
      />
    </Box>
  );
});

const styles = createStyles({
  box: { alignItems: 'center', paddingTop: 28 },
  card: { width: 210, marginBottom: 62 },
  title: { ...type.heading, textAlign: 'center' },
  text: { ...type.text, marginTop: 6, marginBottom: 20, textAlign: 'center' },
});
