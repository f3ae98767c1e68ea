import { nextStep, type OrderStanding, type Place } from './nextStep';
import type { OrderState } from './orderStates';

const hour = 60 * 60_000;

test.each<[string, Place, OrderState, OrderStanding, object, string]>([
  [
    'who may have paid never orders the same again unasked',
    'same',
    'waiting',
    'silent',
    {},
    'refuse',
  ],
  [
    'nor later that day, if the server can’t say whether they have',
    'same',
    'waiting',
    'silent',
    { age: hour, payment: 'unheard' },
    'refuse',
  ],
  ['but something else', 'other', 'waiting', 'silent', { age: hour, payment: 'unheard' }, 'leave'],
  [
    'or on the next day',
    'same',
    'waiting',
    'silent',
    { age: 25 * hour, payment: 'unheard' },
    'leave',
  ],
  ['who hasn’t paid waits no longer than a shop', 'same', 'made', 'silent', { age: hour }, 'leave'],
  [
    'an order that perhaps never arrived bars the same goods',
    'same',
    'lost',
    'nameless',
    {},
    'refuse',
  ],
  ['but not for long', 'same', 'lost', 'nameless', { age: hour }, 'leave'],
  ['and no others', 'other', 'lost', 'nameless', {}, 'leave'],
  [
    'only its master decides about a group’s order',
    'menu',
    'made',
    'unpaid',
    { isParty: true },
    'leave',
  ],
  [
    'nobody is asked while money may arrive',
    'follow',
    'listed',
    'unpaid',
    { payment: 'arriving' },
    'wait',
  ],
  ['a tap waits for it, too', 'other', 'waiting', 'unpaid', { payment: 'arriving' }, 'wait'],
  [
    'then, the customer is asked before paying twice',
    'same',
    'waiting',
    'unpaid',
    { payment: 'unheard' },
    'ask',
  ],
  [
    'a payment under way is left alone',
    'checkout',
    'paying',
    'unpaid',
    { payment: 'unheard' },
    'leave',
  ],
  ['unless the customer taps again', 'same', 'paying', 'unpaid', { payment: 'unheard' }, 'ask'],
])('%s', (_, place, state, standing, more, step) => {
  const order = { state, isParty: false, age: 0, ...more };
  expect(nextStep(place, order, standing)).toBe(step);
});
