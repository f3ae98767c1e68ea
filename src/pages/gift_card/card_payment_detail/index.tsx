import { Text, View } from 'react-native';
import { asksForLogin, isBusy } from '#/api/client';
import { orderTradeQuery } from '#/api/payment';
import type { CardTradeDetail } from '#/api/records/payment';
import { Answered } from '#/components/Answered';
import { CardFace } from '#/components/giftCard/CardFace';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { textStyles, type } from '#/kit/type';
import { inYuan } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { giftCardTexts } from '#/texts/giftCard';

/** The gift cards and wallet that paid an order. */
export default class GiftCardPaymentDetailPage extends Page<
  RouteParams['/pages/gift_card/card_payment_detail/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly trade = this.answerTo(async () => {
    const answer = await orderTradeQuery({ no: this.params.tradeNo ?? '' });
    const { code } = answer;
    if (code === 0 || isBusy(code) || asksForLogin(code)) return answer;
    return { ...answer, msg: giftCardTexts.tradeFailed };
  });

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_order_payment_detail);
  }

  override componentDidShow() {
    void this.trade.load();
  }

  render() {
    const texts = this.texts('vopp');
    return (
      <Answered answer={this.trade}>
        {({ detail: { giftCards, wallet } }) => (
          <Blocks>
            <Block title={texts.vopp_card_trade_detail}>
              {giftCards.map(({ accountNo, amount, imageUrl }) => (
                <Payer
                  key={accountNo}
                  picture={imageUrl}
                  name={texts.vopp_card_gift_card_no}
                  no={accountNo}
                  label={texts.vopp_card_consume_money}
                  amount={amount}
                />
              ))}
              {wallet?.amount !== undefined && (
                <Payer
                  picture="/img/common/img_wallet_icon.png"
                  name={texts.vopp_card_zolvea_wallet}
                  label={texts.vopp_card_consume_money}
                  amount={wallet.amount}
                />
              )}
            </Block>
          </Blocks>
        )}
      </Answered>
    );
  }
}

interface PayerProps {
  picture: string;
  name?: string;
  no?: string;
  /** Text before the amount. */
  label?: string;
  amount: CardTradeDetail['amount'];
}

const Payer = ({ picture, name, no, label, amount }: PayerProps) => (
  <View style={styles.payer}>
    <CardFace src={picture} style={styles.picture} />
    <View style={styles.about}>
      <Text style={textStyles.label}>{name}</Text>
      {!!no && (
        <Text selectable style={textStyles.note}>
          {no}
        </Text>
      )}
    </View>
    <View style={styles.paid}>
      <Text style={textStyles.note}>{label}</Text>
      <Text style={styles.amount}>{inYuan(amount)}</Text>
    </View>
  </View>
);

const styles = createStyles({
  payer: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 80 },
  about: { flex: 1, gap: 2 },
  paid: { alignItems: 'flex-end', gap: 2 },
  amount: { ...type.item, fontVariant: ['tabular-nums'] },
});
