import { Platform } from 'react-native';
import { LangStore } from '#/lang/langStore';
import { type PaymentShop, paymentMethods, paymentRegion } from '#/store/payment/methods';

const hongKong = '1852';
const macau = '1853';
const singapore = '702';
const japan = '392';

const cards = [
  { cardId: '1', maskedAccountNumber: '4111****1111', cardType: 'visa', tokenId: 'a' },
  { cardId: '2', maskedAccountNumber: '5555****4444', cardType: '', tokenId: 'b' },
];
const wallets = ['wechatIpay', 'alipayIpay'];
const japanese = ['japanWechat', 'japanAlipay', 'japanUnionpay', 'japanLinepay', 'japanPaypay'];

const offer = async (shop?: PaymentShop, isAlipayPayment = true) => {
  await LangStore.setLang('en-US');
  const texts = LangStore.getLang('en-US', 'common');
  return paymentMethods(paymentRegion(shop), { cards, isAlipayPayment, texts });
};

test.each<[string, PaymentShop | undefined, string[]]>([
  ['no shop', undefined, ['wechat', 'alipay']],
  ['mainland', { city_code: '755', country_code: '156' }, ['wechat', 'alipay']],
  ['Hong Kong', { city_code: hongKong }, [...wallets, 'cardWire', 'cardWire', 'ADD_CARD_PAYMENT']],
  ['Macau', { city_code: macau }, [...wallets, 'cardAomenAlipay', 'cardAomenAllpayMaster']],
  [
    'Singapore',
    { country_code: singapore },
    [...wallets, 'frist_data', 'frist_data', 'ADD_CARD_PAYMENT'],
  ],
  [
    "Japan, even in a city with Hong Kong's code",
    { city_code: hongKong, country_code: japan },
    [...japanese, 'japanCard'],
  ],
])('what is offered: %s', async (_, shop, ids) => {
  expect((await offer(shop)).map(({ id }) => id)).toEqual(ids);
});

test('methods also depend on saved cards, Alipay’s availability and the platform', async () => {
  expect(await offer(undefined, false)).toMatchObject([{ id: 'wechat', name: 'WeChat Pay' }]);
  expect((await offer({ country_code: singapore })).slice(2)).toMatchObject([
    { name: '4111****1111', tokenId: 'a' },
    { name: '5555****4444', tokenId: 'b' },
    { name: 'Add a card', router: '/pages/card/first_data/index?currency=SGD' },
  ]);
  jest.replaceProperty(Platform, 'OS', 'ios');
  expect((await offer({ country_code: japan })).at(-1)?.id).toBe('japanApplepay');
});
