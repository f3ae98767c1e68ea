import { type Found, nextStep, type Place } from './nextStep';
import type { OrderState } from './orderStates';

const hour = 60 * 60_000;

test.each<[string, Place, OrderState, Found, object, string]>([
  [
    'who may have paid never orders the same again unasked',
    'same',
    'waiting',
    'silent',
    {},
    'refuse',
  ],
  [
    'an order that perhaps never arrived bars the same goods',
    'same',
    'lost',
    'nameless',
    { madeAt: hour },
    'refuse',
  ],
  ['but not for long', 'same', 'lost', 'nameless', {}, 'leave'],
  ['and no others', 'other', 'lost', 'nameless', { madeAt: hour }, 'leave'],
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
    { mayBePaid: true },
    'wait',
  ],
  [
    'a failed payment gives way to the next one',
    'checkout',
    'made',
    'unpaid',
    { mayBePaid: true },
    'cancel',
  ],
])('%s', (_, place, state, found, more, step) => {
  const order = { state, isParty: false, madeAt: 0, ...more };
  expect(nextStep(place, order, found, hour)).toBe(step);
});
