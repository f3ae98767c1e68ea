import type { MallSaleStrategy } from '#/api/records/mall';
import { LangStore } from '#/lang/langStore';
import { areaText, getMallFreightText } from './mallFreight';

const shenzhen = { cityName: '深圳市', distrctName: '南山区' };

beforeEach(() => LangStore.setLang('zh-CN'));

test.each<[text: string, strategy: Omit<MallSaleStrategy, 'itemNo'>]>([
  ['快递￥10.00', { freightFee: 1000 }],
  ['免运费', { freightFee: 0 }],
  ['免运费', {}],
  // Free from a number of pieces, a sum, or both
  ['满2件包邮', { freightFee: 1200, freeShipConfig: { type: 0, freeShipNum: 2 } }],
  ['满9.90元包邮', { freightFee: 1200, freeShipConfig: { type: 1, freeShipMoney: 990 } }],
  ['满2件,5.00元包邮', { freeShipConfig: { type: 3, freeShipNum: 2, freeShipMoney: 500 } }],
  ['免运费', { freightFee: 1200, freeShipConfig: { type: 0, freeShipNum: 0 } }],
  ['快递￥12.00', { freightFee: 1200, freeShipConfig: { type: 7 as 0, freeShipNum: 2 } }],
  // By pieces or weight
  ['免运费', { freightFee: 800, freightConfig: { type: 0 } }],
  ['快递￥12.00', { freightConfig: { type: 1, fristFreight: 1200 } }],
  ['快递￥8.00', { freightFee: 800, freightConfig: { type: 0, continueFreight: 500 } }],
  [
    '快递￥10.00,续件￥1.5/件',
    { freightConfig: { type: 0, fristFreight: 1000, continueFreight: 150 } },
  ],
  [
    '快递￥12.00,续重￥1.50/kg',
    { freightConfig: { type: 1, fristFreight: 1200, continueFreight: 150 } },
  ],
  // Unknown area
  ['快递￥8.00', { area: {}, freightFee: 800, freeShipConfig: { type: 0, freeShipNum: 2 } }],
])('%s', (text, strategy) => {
  expect(getMallFreightText({ itemNo: '1', area: shenzhen, ...strategy })).toBe(text);
});

test('a city and its district are only separated by a space in Latin script', () => {
  expect(areaText({ itemNo: '1', area: shenzhen })).toBe('深圳市南山区');
  const area = { cityName: 'Shenzhen', distrctName: 'Nanshan' };
  expect(areaText({ itemNo: '1', area })).toBe('Shenzhen Nanshan');
});
