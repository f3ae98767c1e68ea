import { getSrc } from '#/adapter/imageUtil';
import { type Currency, currencyCode } from '#/adapter/money';
import { isAndroid } from '#/adapter/systemUtil';
import type { SavedCard } from '#/api/records/card';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { settings } from '#/config/settings';
import { url } from '#/framework/address';
import type { Texts } from '#/lang/texts';
import { paymentTexts } from '#/texts/payment';

export const PaymentId = {
  WECHAT: 'wechat',
  ALIPAY: 'alipay',
  WECHAT_IPAY: 'wechatIpay',
  ALIPAY_IPAY: 'alipayIpay',
  CARD_FRIST_DATA: 'frist_data',
  CARD_WIRE: 'cardWire',
  CARD_AOMEN_ALIPAY: 'cardAomenAlipay',
  CARD_AOMEN_ALLPAY_MASTER: 'cardAomenAllpayMaster',
  ADD_CARD_PAYMENT: 'ADD_CARD_PAYMENT',
  JAPAN_WECHAT: 'japanWechat',
  JAPAN_ALIPAY: 'japanAlipay',
  JAPAN_CARD: 'japanCard',
  JAPAN_PAYPAY: 'japanPaypay',
  JAPAN_LINEPAY: 'japanLinepay',
  JAPAN_APPLEPAY: 'japanApplepay',
  JAPAN_UNIONPAY: 'japanUnionpay',
} as const;
export type PaymentId = (typeof PaymentId)[keyof typeof PaymentId];

export type PaymentRegion = 'MAIN_LAND' | 'HONG_KONG' | 'AO_MEN' | 'SING_GA_PORE' | 'JAPAN';

/** A payment method. Saved cards include their record. */
export interface PaymentMethodItem extends Partial<SavedCard> {
  id: PaymentId;
  name: string;
  icon: { uri: string };
  /** Path of the page that adds a card. */
  router?: string;
  status?: 'normal' | 'close' | 'maintain';
}

export interface PaymentShop {
  city_code?: string;
  country_code?: string;
}

export function paymentRegion({ city_code, country_code }: PaymentShop = {}): PaymentRegion {
  if (AppConfig.isJapan(country_code)) return 'JAPAN';
  if (AppConfig.isSingapore(country_code)) return 'SING_GA_PORE';
  if (AppConfig.isAomen(city_code)) return 'AO_MEN';
  if (AppConfig.isHKshop(city_code)) return 'HONG_KONG';
  return 'MAIN_LAND';
}

/** Regions abroad by the currency of their shops, which orders name, too. */
const regionsAbroad: Partial<Record<number, PaymentRegion>> = {
  2: 'HONG_KONG',
  3: 'AO_MEN',
  4: 'SING_GA_PORE',
  6: 'JAPAN',
};
export const regionAbroad = (currency: Currency) => regionsAbroad[currencyCode(currency)];

const method = (id: PaymentId, name = '', icon: string): PaymentMethodItem => ({
  id,
  name,
  icon: { uri: getSrc(icon, -1) },
});

const savedCards = (id: PaymentId, cards: SavedCard[]): PaymentMethodItem[] =>
  cards
    .filter(({ tokenId }) => tokenId)
    .map((card) => ({
      ...method(id, card.maskedAccountNumber, '/img/my/credit_card_icon.png'),
      ...card,
    }));

interface Offer {
  cards: SavedCard[];
  /** Whether mainland China offers Alipay. */
  isAlipayPayment: boolean;
  texts: Texts<'common'>;
}

/** Payment methods of a region, in the order in which they are displayed. */
export function paymentMethods(
  region: PaymentRegion,
  { cards, isAlipayPayment, texts }: Offer,
): PaymentMethodItem[] {
  const weChat = (id: PaymentId, icon = '/img/order/card_weixin.png') =>
    method(id, texts.common_pay_wx, icon);
  const alipay = (id: PaymentId, icon = '/img/order/card_zhifubao.png') =>
    method(id, texts.common_pay_alipay, icon);
  const japanese = (id: PaymentId, name: string | undefined, picture: string) =>
    method(id, name, `${settings.elepayImageHost}/payment-methods/img/${picture}.png`);
  const addCard = (router: string) => ({
    ...method(PaymentId.ADD_CARD_PAYMENT, texts.common_add_newcard, '/img/common/add_card.png'),
    router,
  });
  const wallets = [weChat(PaymentId.WECHAT_IPAY), alipay(PaymentId.ALIPAY_IPAY)];

  switch (region) {
    case 'MAIN_LAND':
      return [weChat(PaymentId.WECHAT), ...(isAlipayPayment ? [alipay(PaymentId.ALIPAY)] : [])];
    case 'HONG_KONG':
      return [
        ...wallets,
        ...savedCards(PaymentId.CARD_WIRE, cards),
        addCard(url(routes.addBankCard, { currency: 'HKD' })),
      ];
    case 'AO_MEN':
      return [
        ...wallets,
        method(PaymentId.CARD_AOMEN_ALIPAY, texts.common_unionpay, '/img/my/unionpay.png'),
        method(
          PaymentId.CARD_AOMEN_ALLPAY_MASTER,
          texts.common_pay_card,
          '/img/my/credit_card_icon.png',
        ),
      ];
    case 'SING_GA_PORE':
      return [
        ...wallets,
        ...savedCards(PaymentId.CARD_FRIST_DATA, cards),
        addCard(url(routes.firstData, { currency: 'SGD' })),
      ];
    case 'JAPAN':
      return [
        weChat(PaymentId.JAPAN_WECHAT, '/img/order/weixin-pay.png'),
        alipay(PaymentId.JAPAN_ALIPAY, '/img/order/alipay-pay.png'),
        japanese(PaymentId.JAPAN_UNIONPAY, paymentTexts.unionpay, 'unionpay'),
        japanese(PaymentId.JAPAN_LINEPAY, paymentTexts.linePay, 'linepay'),
        japanese(PaymentId.JAPAN_PAYPAY, paymentTexts.payPay, 'paypay'),
        japanese(PaymentId.JAPAN_CARD, paymentTexts.card, 'creditcard'),
        ...(isAndroid()
          ? []
          : [japanese(PaymentId.JAPAN_APPLEPAY, paymentTexts.applePay, 'applepay')]),
      ];
  }
}
