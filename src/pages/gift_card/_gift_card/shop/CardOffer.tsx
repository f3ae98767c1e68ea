import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import type { GiftCardProduct, GiftCardSku } from '#/api/records/giftCard';
import { type CardAgreement, readCardAgreement } from '#/components/giftCard/agreements';
import { PaymentWay } from '#/components/payment/PaymentWay';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { MarkedText } from '#/kit/MarkedText';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { documentName, marked, together } from '#/lang/phrases';
import { useLang, useStores } from '#/store/context';
import type { PaymentMethodItem } from '#/store/payment/methods';
import { CardValues } from './CardValues';
import { isLeft } from './cardMenu';
import { ShopCard } from './ShopCard';

interface Props {
  card: GiftCardProduct;
  isBuying: boolean;
  onBuy: (sku: GiftCardSku, method: PaymentMethodItem) => void;
}

export const CardOffer = observer(({ card, isBuying, onBuy }: Props) => {
  const texts = useLang('vopp');
  const { user } = useStores();
  const { sku_list: skus } = card;
  const [chosenId, setChosenId] = useState(() => (skus.find(isLeft) ?? skus[0])?.id);
  const [method, setMethod] = useState<PaymentMethodItem>();
  const chosen = skus.find(({ id }) => id === chosenId);

  const price = money(chosen?.price, 'CNY');
  const canBuy = user.isShowGiftCardPurchase !== false;
  const isSold = !!chosen && isLeft(chosen);
  const buttonText = !canBuy
    ? texts.vopp_card_cannot_purchase
    : isSold
      ? LangStore.template(texts.vopp_card_purchase_card, { money: price })
      : texts.vopp_card_no_stock_tip;

  const link = (wanted: CardAgreement) => ({
    style: styles.link,
    onPress: () =>
      void user.checkLoginPipeline({ loginCallBack: () => void readCardAgreement(wanted) }),
  });
  return (
    <>
      <Blocks>
        <View style={styles.card}>
          <ShopCard picture={card.image_url} skus={chosen ? [chosen] : []} />
          <Text role="heading" style={styles.name}>
            {card.name}
          </Text>
        </View>
        <Block>
          <CardValues skus={skus} chosen={chosen} onChoose={({ id }) => setChosenId(id)} />
        </Block>
        <Block style={styles.way}>
          <PaymentWay isAlipayPayment onCurrentPayment={setMethod} />
        </Block>
        <Block title={texts.vopp_card_warm_tips_title}>
          <Text style={textStyles.text}>{texts.vopp_card_warm_tips_content}</Text>
        </Block>
        <Block title={texts.vopp_card_warm_buy_title}>
          <Text style={textStyles.text}>
            <MarkedText
              text={together(
                texts.vopp_card_agreement1,
                marked('use', documentName(texts.vopp_card_agreement_use)),
                texts.vopp_card_agreement2,
                marked('charter', documentName(texts.vopp_card_agreement_zhangcheng)),
              )}
              marks={{ use: link('use'), charter: link('charter') }}
            />
          </Text>
        </Block>
      </Blocks>
      <Foot>
        <Button
          text={buttonText}
          disabled={!canBuy || !isSold}
          isAtWork={isBuying}
          onPress={() => chosen && method && onBuy(chosen, method)}
        />
      </Foot>
    </>
  );
});

const styles = createStyles({
  card: { gap: 14, paddingTop: 12, paddingBottom: 10, paddingHorizontal: 20 },
  name: { ...type.title, textAlign: 'center' },
  way: { paddingVertical: 2 },
  link: { color: colors.link },
});
