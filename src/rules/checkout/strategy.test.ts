import type { MallSaleStrategy } from '#/api/records/mall';
import { goods } from '#/testing/goods';
import { refusedGoods } from './strategy';

const white = goods({ uniqueId: '1-1-1', itemNo: 'cup', quantity: 2 });
const black = goods({ uniqueId: '1-1-2', itemNo: 'cup', quantity: 1 });

/** The order contains three cups in two colours. */
test.each<
  [
    what: string,
    strategy: Partial<MallSaleStrategy>,
    outOfArea: number[],
    overLimit: [canSaleNum: number, quantity: number][],
  ]
>([
  ['limits for other items', { itemNo: 'tin', areaStatus: false, limitSaleNum: 1 }, [], []],
  ['no information about the area', {}, [], []],
  ['they are not sent there', { areaStatus: false }, [3], []],
  ['they are not limited', { areaStatus: true, limitSaleNum: null, saleNum: null }, [], []],
  ['a limit of 0 is none', { limitSaleNum: 0, saleNum: 4 }, [], []],
  ['just as many are left', { limitSaleNum: 5, saleNum: 2 }, [], []],
  ['the colours count together', { limitSaleNum: 2, saleNum: 0 }, [], [[2, 3]]],
  ['all were bought before', { limitSaleNum: 5, saleNum: 5 }, [], [[0, 3]]],
  ['both', { areaStatus: false, limitSaleNum: 1, saleNum: 2 }, [3], [[-1, 3]]],
])('%s', (_, strategy, outOfArea, overLimit) => {
  const refused = refusedGoods([white, black], [{ itemNo: 'cup', ...strategy }]);
  expect(refused.outOfArea.map(({ quantity }) => quantity)).toEqual(outOfArea);
  expect(refused.overLimit.map(({ canSaleNum, quantity }) => [canSaleNum, quantity])).toEqual(
    overLimit,
  );
});
