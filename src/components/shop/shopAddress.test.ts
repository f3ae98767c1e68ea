import { shopAddress } from './shopAddress';

const place = { city: '深圳市', district: '南山区', address: '海德二道88号' };

test.each([
  ['156', '深圳市南山区海德二道88号'],
  [undefined, '深圳市南山区海德二道88号'],
  ['392', '海德二道88号'],
])('the address of a shop in country %s', (country_code, address) => {
  expect(shopAddress({ ...place, country_code })).toBe(address);
});
