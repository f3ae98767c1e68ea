import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { money } from '#/adapter/money';
import { asksForLogin } from '#/api/client';
import type { SeckillGiftCard, SeckillProductDto, SeckillSku } from '#/api/records/seckill';
import { Answered } from '#/components/Answered';
import { CardFace } from '#/components/giftCard/CardFace';
import { logInAndGoOn } from '#/components/login/askLogin';
import type { PlaceResult } from '#/components/seckill/takePlace';
import { colors } from '#/config/colors';
import { useTimeLeft } from '#/framework/shown';
import { createStyles, labelWidth } from '#/framework/units';
import { AlertText } from '#/kit/AlertText';
import type { Answer } from '#/kit/Answer';
import { Button } from '#/kit/Button';
import { Choice, Choices } from '#/kit/Choices';
import { MaintainPage } from '#/kit/MaintainPage';
import { isDown } from '#/kit/reason';
import { Sheet } from '#/kit/Sheet';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import { useLang, useStores } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { seckillTexts } from '#/texts/seckill';
import { CardValue } from '../_won/CardValue';

interface Props {
  product: SeckillProductDto;
  card: Answer<SeckillGiftCard, [string]>;
  take: (card: SeckillGiftCard, sku: SeckillSku) => Promise<PlaceResult>;
  /** Phone time in milliseconds until which the customer can't try again. */
  restsUntil: number;
  onClose: () => void;
}

/** Sheet to choose the value of a gift card and join the queue for it. */
export const SeckillGiftCardPurchaseSheet = observer((props: Props) => {
  const { product, card, take, restsUntil, onClose } = props;
  const { obstacle } = card;
  return (
    <Sheet title={card.data?.name || product.name} onClose={onClose}>
      {isDown(obstacle) ? (
        <View style={styles.busy}>
          <MaintainPage result={obstacle} reFetchData={() => card.reload()} />
        </View>
      ) : (
        <Answered answer={card} isPart>
          {(found) => <CardChoice card={found} take={take} restsUntil={restsUntil} />}
        </Answered>
      )}
    </Sheet>
  );
});

type ChoiceProps = Pick<Props, 'take' | 'restsUntil'> & { card: SeckillGiftCard };

const CardChoice = observer(({ card, take, restsUntil }: ChoiceProps) => {
  const cards = useLang('vopp');
  const secondsToRest = Math.ceil(useTimeLeft(restsUntil) / 1000);
  const { user } = useStores();
  const { skuNoInfoList: skus } = card;
  const [chosenNo, setChosenNo] = useState(skus[0]?.skuNo);
  const [isAtWork, setIsAtWork] = useState(false);
  const [outcome, setOutcome] = useState<PlaceResult>();

  // The chosen value stays selected after a reload, even if it is sold out.
  const sku = skus.find(({ skuNo }) => skuNo === chosenNo) ?? skus[0];
  const isGone = !sku || sku.saleOut;

  const extra = (amount: string) =>
    LangStore.template(cards.vopp_card_extra_give_price, { money: amount });
  const choose = (skuNo: string) => {
    setChosenNo(skuNo);
    setOutcome(undefined);
  };
  const wayText = () => {
    if (isGone) return seckillTexts.gone;
    if (secondsToRest > 0) {
      const left = LangStore.template(commonTexts.secondsLeft, { seconds: secondsToRest });
      return together(cards.maintain_tip_g, left);
    }
    return LangStore.template(seckillTexts.buy, { amount: money(sku.saleFee, 'CNY') });
  };
  const getInLine = async () => {
    if (!sku) return;
    setOutcome(undefined);
    setIsAtWork(true);
    const found = await take(card, sku);
    setOutcome(found);
    // The sheet stays busy until the next page opens.
    setIsAtWork(!!found.link);
    if (asksForLogin(found.code)) logInAndGoOn(user, getInLine);
  };

  const facts = [
    { name: cards.vopp_card_applicable_shop, lines: [card.applyShop] },
    { name: cards.vopp_card_available_period, lines: [card.availablePeriod] },
    { name: cards.vopp_card_usage, lines: card.useNeedKnows },
  ].filter(({ lines }) => lines.some(Boolean));
  return (
    <>
      <ScrollView style={styles.body} contentContainerStyle={styles.content}>
        <CardFace src={card.productUrl} band={isGone ? cards.vopp_card_no_stock : undefined} />
        {!!sku && (
          <Text style={styles.value}>
            <CardValue {...sku} extra={extra} />
          </Text>
        )}
        <Choices title={cards.vopp_card_select_money}>
          {skus.map(({ skuNo, originalFee, saleOut }) => (
            <Choice
              key={skuNo}
              name={money(originalFee, 'CNY')}
              isOn={skuNo === sku?.skuNo}
              isOff={saleOut}
              onPress={() => choose(skuNo)}
            />
          ))}
        </Choices>
        {facts.map(({ name, lines }) => (
          <View key={name} style={styles.fact}>
            <Text style={[styles.factName, labelWidth(72)]}>{name}</Text>
            <Text style={styles.factText}>{lines.join('\n')}</Text>
          </View>
        ))}
      </ScrollView>
      <View style={styles.foot}>
        {!!outcome?.says && (
          <AlertText style={[styles.says, !!outcome.link && styles.won]}>{outcome.says}</AlertText>
        )}
        <Button
          text={wayText()}
          disabled={isGone || secondsToRest > 0}
          isAtWork={isAtWork}
          onPress={() => void user.checkLoginPipeline({ loginCallBack: () => void getInLine() })}
        />
      </View>
    </>
  );
});

const styles = createStyles({
  busy: { height: 360 },
  body: { flexGrow: 0, flexShrink: 1 },
  content: { gap: 14, paddingHorizontal: 16, paddingTop: 4, paddingBottom: 16 },
  value: { ...type.item, fontVariant: ['tabular-nums'] },
  fact: { flexDirection: 'row', gap: 12 },
  factName: { ...type.text, color: colors.quiet },
  factText: { ...type.text, flex: 1 },
  foot: {
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderTopWidth: 1,
    borderColor: colors.line,
  },
  says: { ...type.label, textAlign: 'center', color: colors.red },
  won: { color: colors.link },
});
