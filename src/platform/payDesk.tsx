import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppConfig } from '#/config/appConfig';
import { serverRoot, settings } from '#/config/settings';
import { within } from '#/utils/asyncUtil';
import { Layer } from './Layer';
import { phoneLanguage } from './outsideWords';
import { openOverlay } from './overlay';
import { PlainImage } from './PlainImage';
import type { PaymentMethod, PaymentOutcome } from './paymentTypes';
import { phone } from './phone';
import { Tappable } from './Tappable';

const languages = {
  CN: {
    wechat: '微信支付',
    alipay: '支付宝',
    unionpay: '银联云闪付',
    card: '银行卡支付',
    payee: '付款给Zolvea',
    pay: '确认支付',
    cancel: '取消',
    others: '模拟其他结果',
    fail: '支付失败',
    unheard: '已付款，但应用收不到结果',
  },
  HK: {
    wechat: '微信支付',
    alipay: '支付寶',
    unionpay: '銀聯雲閃付',
    card: '信用卡付款',
    payee: '付款給Zolvea',
    pay: '確認付款',
    cancel: '取消',
    others: '模擬其他結果',
    fail: '付款失敗',
    unheard: '已付款，但應用程式收不到結果',
  },
  JP: {
    wechat: 'WeChat Pay',
    alipay: 'Alipay',
    unionpay: '銀聯（UnionPay）',
    card: 'カード払い',
    payee: 'お支払い先：Zolvea',
    pay: '支払う',
    cancel: 'キャンセル',
    others: 'ほかの結果を試す',
    fail: '支払いに失敗する',
    unheard: '支払ったが、アプリに結果が届かない',
  },
  SG: {
    wechat: 'WeChat Pay',
    alipay: 'Alipay',
    unionpay: 'UnionPay',
    card: 'Card payment',
    payee: 'Pay Zolvea',
    pay: 'Pay now',
    cancel: 'Cancel',
    others: 'Try another ending',
    fail: 'The payment fails',
    unheard: 'Paid, but the app hears nothing',
  },
};
type Texts = typeof languages.CN;

const texts = (): Texts => languages[phoneLanguage()];

interface Look {
  name: (texts: Texts) => string;
  color: string;
  icon: string;
}

const wayOfJapan = (name: string) => `${settings.elepayImageHost}/payment-methods/img/${name}.png`;
const picture = (path: string) => `${settings.cdnHost}/img/${path}.png`;

const looks: Record<PaymentMethod, Look> = {
  wechatpay: { name: ({ wechat }) => wechat, color: '#2BA55D', icon: picture('order/card_weixin') },
  alipay: { name: ({ alipay }) => alipay, color: '#2F7FE0', icon: picture('order/card_zhifubao') },
  unionpay: { name: ({ unionpay }) => unionpay, color: '#C94F4A', icon: wayOfJapan('unionpay') },
  linepay: { name: () => 'LINE Pay', color: '#3FA648', icon: wayOfJapan('linepay') },
  paypay: { name: () => 'PayPay', color: '#D9534A', icon: wayOfJapan('paypay') },
  applepay: { name: () => 'Apple Pay', color: '#343434', icon: wayOfJapan('applepay') },
  creditcard: { name: ({ card }) => card, color: '#46608C', icon: picture('my/credit_card_icon') },
};

/** A payment, as the payment provider's server knows it. */
interface Trade {
  amount: string;
  currency: number;
}

const patience = 5000;

/**
 * Calls the payment provider's server, which the stand-in server simulates. Returns an empty object
 * if that can't be reached.
 */
async function askServer<T>(path: string): Promise<Partial<T>> {
  const address = `${serverRoot}/connect/payments/${path}`;
  const ask = async (signal: AbortSignal): Promise<Partial<T>> => {
    const response = await fetch(address, { method: 'POST', body: '{}', signal });
    return response.ok ? response.json() : {};
  };
  return within(patience, ask).catch(() => ({}));
}

const tell = async (reference: string, outcome: 'paid' | 'failed') =>
  (await askServer<{ holds: boolean }>(`${encodeURIComponent(reference)}/${outcome}`)).holds;

type Choice = PaymentOutcome | 'unheard';

/**
 * Returns the outcome of the customer's choice. A payment fails if the chain no longer expects it.
 */
async function settle(reference: string, choice: Choice): Promise<Choice> {
  if (choice === 'cancelled') return choice;
  const isTaken = await tell(reference, choice === 'failed' ? 'failed' : 'paid');
  return isTaken ? choice : 'failed';
}

/**
 * Simulates the app or card form in which the customer pays. The payment provider reports the
 * payment to the chain's server itself. The result only informs this app, and may never arrive even
 * though the customer has paid.
 */
export async function openPayDesk(
  method: PaymentMethod,
  reference: string,
): Promise<PaymentOutcome> {
  phone.emit('outside', { what: 'Payment', details: { method, reference } });
  const end = await openOverlay<Choice>(
    (close) => <Desk look={looks[method]} reference={reference} onEnd={close} />,
    { outside: true, cancelled: 'cancelled' },
  );
  phone.emit('return', undefined);
  return end === 'unheard' ? new Promise(() => {}) : end;
}

interface DeskProps {
  look: Look;
  reference: string;
  onEnd: (choice: Choice) => void;
}

function Desk({ look, reference, onEnd }: DeskProps) {
  const [words] = useState(texts);
  const [trade, setTrade] = useState<Trade>();
  const [isBusy, setIsBusy] = useState(false);
  useEffect(() => {
    void askServer<{ trade: Trade }>(encodeURIComponent(reference)).then((answer) =>
      setTrade(answer.trade),
    );
  }, [reference]);
  const choose = async (choice: Choice) => {
    // The back key still works while a choice is being sent.
    if (isBusy) return;
    setIsBusy(true);
    onEnd(await settle(reference, choice));
  };
  const way = (choice: Choice) => ({ disabled: isBusy, onPress: () => void choose(choice) });
  const name = look.name(words);
  const paddingBottom = useSafeAreaInsets().bottom + 28;

  return (
    <Layer name={name} onClose={way('cancelled').onPress}>
      <View style={styles.backdrop}>
        <View style={[styles.sheet, { paddingBottom }]}>
          <View style={styles.app}>
            <PlainImage style={styles.icon} uri={look.icon} />
            <Text style={styles.name}>{name}</Text>
          </View>
          <View style={styles.bill}>
            <Text style={styles.payee}>{words.payee}</Text>
            <Text style={styles.amount}>
              {trade && `${AppConfig.shopCurrency(trade.currency)}${trade.amount}`}
            </Text>
          </View>
          <Tappable style={[styles.pay, { backgroundColor: look.color }]} {...way('paid')}>
            {isBusy ? (
              <ActivityIndicator color="#fff" />
            ) : (
              <Text style={styles.payText}>{words.pay}</Text>
            )}
          </Tappable>
          <Tappable style={styles.cancel} {...way('cancelled')}>
            <Text style={styles.cancelText}>{words.cancel}</Text>
          </Tappable>
          <View style={styles.others}>
            <Text style={styles.hint}>{words.others}</Text>
            <Tappable style={styles.other} {...way('failed')}>
              <Text style={styles.otherText}>{words.fail}</Text>
            </Tappable>
            <Tappable style={styles.other} {...way('unheard')}>
              <Text style={styles.otherText}>{words.unheard}</Text>
            </Tappable>
          </View>
        </View>
      </View>
    </Layer>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  sheet: {
    paddingTop: 20,
    paddingHorizontal: 24,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: '#fff',
  },
  app: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  icon: { width: 28, height: 28 },
  name: { fontSize: 16, fontWeight: '600', color: '#343434' },
  bill: { alignItems: 'center', gap: 6, paddingVertical: 32 },
  payee: { fontSize: 14, color: '#777' },
  amount: { fontSize: 36, lineHeight: 44, fontWeight: '700', color: '#343434' },
  pay: { height: 50, borderRadius: 25, alignItems: 'center', justifyContent: 'center' },
  payText: { fontSize: 17, fontWeight: '600', color: '#fff' },
  cancel: { height: 48, alignItems: 'center', justifyContent: 'center' },
  cancelText: { fontSize: 15, color: '#777' },
  others: {
    gap: 8,
    marginTop: 8,
    paddingTop: 16,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: '#E2DED9',
  },
  hint: { fontSize: 12, color: '#999', textAlign: 'center' },
  other: {
    minHeight: 40,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#F5F3F0',
  },
  otherText: { fontSize: 13, color: '#5C564F', textAlign: 'center' },
});
