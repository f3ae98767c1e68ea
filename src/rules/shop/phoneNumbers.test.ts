import { phoneOf } from '#/utils/digits';
import { orderedNumber } from './phoneNumbers';

test.each([
  ['\u202d+86 138 0000 0001\u202c', '156', '13800000001'],
  ['+86 138 0000 0001', undefined, '13800000001'],
  ['+86 138 0000 0001', '702', '+8613800000001'],
  ['+852 5123 4567', '156', '+85251234567'],
  ['+86 10 8618 0001', '156', '+861086180001'],
  ['+86 10 8618 0001 ext. 801', '156', '+86 10 8618 0001 ext. 801'],
  ['090-1234-5678', '392', '09012345678'],
  ['0755-8618 0001 ext. 801', '156', '0755-8618 0001 ext. 801'],
  ['138****0001', '156', '138****0001'],
  ['', '156', ''],
])('an order with the number "%s" (shop in "%s") carries "%s"', (written, country_code, sent) =>
  expect(orderedNumber(written, { country_code })).toBe(sent),
);

test.each([
  ['+852 5123 4567', '852', '51234567'],
  ['+81 90-1234-5678', '81', '09012345678'],
  ['+81 (0)90-1234-5678', '81', '09012345678'],
  ['＋８１（０）９０−１２３４−５６７８', '', '+819012345678'],
  ['８６１３８０', '86', '861380'],
])('"%s" is called from the zone +%s as %s', (written, zone, called) =>
  expect(phoneOf(written, zone)).toBe(called),
);
