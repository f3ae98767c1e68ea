import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { sharedPicture } from '#/adapter/imageUtil';
import { moneyOfFen } from '#/adapter/money';
import type { RechargeCard } from '#/api/records/walletService';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { amountSentence, together } from '#/lang/phrases';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  card: RechargeCard;
  /** Whether the customer gets the card's bonus. */
  isEnjoy: boolean;
  isChosen: boolean;
  onChoose: () => void;
}

export const CardChoice = observer(({ card, isEnjoy, isChosen, onChoose }: Props) => {
  const { wallet_recharge_send_text } = useLang('wallet');
  const { imgUrl, chargeAmount, discountAmount } = card;
  const price = moneyOfFen(chargeAmount);
  const tick = sharedPicture(`storage-value/${isChosen ? 'check' : 'choose-big'}-1120`);
  const hasBonus = isEnjoy && discountAmount > 0;
  const amounts = { amount: discountAmount / 100 };
  const bonus = amountSentence(wallet_recharge_send_text, amounts, 'CNY');
  const text = hasBonus ? together(price, bonus) : price;
  return (
    <Tappable
      role="radio"
      aria-checked={isChosen}
      aria-label={text}
      style={[styles.card, isChosen && styles.chosen]}
      onPress={onChoose}
    >
      <PlainImage style={styles.picture} uri={imgUrl} />
      <View style={styles.strip}>
        <Text style={styles.text}>{text}</Text>
        <Icon src={tick} style={styles.tick} />
      </View>
    </Tappable>
  );
});

const styles = createStyles({
  card: {
    width: 337,
    height: 216,
    borderRadius: 12,
    overflow: 'hidden',
    justifyContent: 'flex-end',
    backgroundColor: '#F0E6D8',
  },
  chosen: { outlineWidth: 2, outlineColor: colors.gold, outlineStyle: 'solid' },
  picture: { position: 'absolute', width: '100%', height: '100%', resizeMode: 'cover' },
  strip: {
    minHeight: 40,
    paddingHorizontal: 14,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: '#fff',
  },
  text: { ...type.item, flexShrink: 1 },
  tick: { width: 22, height: 22 },
});
