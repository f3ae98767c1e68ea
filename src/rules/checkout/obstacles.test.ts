import { combo, drink } from '#/testing/goods';
import { type Obstacle, obstaclesTo, type PlannedOrder } from './obstacles';

const pickup: PlannedOrder = {
  items: [drink()],
  selectMode: 'store',
  needsTime: false,
  hasTime: false,
  hasAddress: false,
  phone: '13800000001',
  shop: {},
  isAirportShop: false,
  isHighTrainShop: false,
  hasMallGoods: false,
  hasMallAddress: false,
};
const delivery: PlannedOrder = { ...pickup, selectMode: 'take_out', hasAddress: true, phone: '' };
const parcel: PlannedOrder = { ...pickup, items: [], phone: '', hasMallGoods: true };
const stays = drink({ supportTakeaway: false });
const many = { nearby_shop_count: 2 };

test.each<[what: string, order: PlannedOrder, obstacles: Obstacle[]]>([
  ['a pickup', pickup, []],
  ['a pickup without a number to call', { ...pickup, phone: ' ' }, ['noPhone']],
  ['a pickup of a product that can’t be delivered', { ...pickup, items: [stays] }, []],
  ['one of several shops', { ...pickup, shop: many }, ['manyShops']],
  ['a delivery', delivery, []],
  ['a delivery from one of several shops', { ...delivery, shop: many }, []],
  [
    'a delivery of a product that can’t be delivered',
    { ...delivery, items: [drink(), stays] },
    ['notDelivered'],
  ],
  [
    'a delivery of a combo meal with such a product',
    { ...delivery, items: [combo({ items: [stays] })] },
    ['notDelivered'],
  ],
  [
    'a closed shop before all else',
    { ...delivery, needsTime: true, hasAddress: false },
    ['noTime', 'noAddress'],
  ],
  ['a closed shop, for later', { ...pickup, needsTime: true, hasTime: true }, []],
  [
    'shops inside an airport or a station',
    { ...pickup, isAirportShop: true, isHighTrainShop: true },
    ['airport', 'highTrain'],
  ],
  ['a parcel without an address', { ...parcel, needsTime: true, shop: many }, ['noMallAddress']],
  ['a parcel', { ...parcel, hasMallAddress: true }, []],
])('%s', (_, order, obstacles) => {
  expect(obstaclesTo(order)).toEqual(obstacles);
});
