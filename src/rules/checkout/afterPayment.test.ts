import { afterPayment, type Whereabouts } from './afterPayment';

type End = Parameters<typeof afterPayment>[0]['end'];

test.each<[string, End, object, Whereabouts, string]>([
  ['who cancels a payment sees where the order waits', 'cancelled', {}, 'checkout', 'list'],
  ['abroad, they choose another way', 'cancelled', { isMainland: false }, 'checkout', 'retry'],
  ['a question about the rest takes time', 'cancelled', { usesBalance: true }, 'checkout', 'look'],
  ['so does a password', 'putOff', {}, 'checkout', 'look'],
  ['only the server knows whether a lost payment was made', 'unknown', {}, 'checkout', 'look'],
  ['who leaves at once doesn’t want the order', 'putOff', {}, 'left', 'keep'],
  ['who has waited long may still want it', 'putOff', {}, 'leftLate', 'remind'],
  ['unless they may have paid', 'unknown', {}, 'leftLate', 'keep'],
  ['a payment that couldn’t begin can be tried again', 'unanswered', {}, 'leftLate', 'retry'],
])('%s', (_, end, way, place, step) => {
  const payment = { end, isMainland: true, usesBalance: false, ...way };
  expect(afterPayment(payment, place)).toBe(step);
});
