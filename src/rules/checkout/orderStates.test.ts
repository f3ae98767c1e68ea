import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { type OrderState, orderStates } from './orderStates';

const unpaid = { free: 'cancelled', ask: 'named', leave: 'left alone' };

test('the guide shows the states of an order as they are', () => {
  const guide = readFileSync(join(__dirname, '../../../docs/payments.md'), 'utf8');
  const cells = guide
    .split('\n')
    .filter((line) => /^\| `/.test(line))
    .map((line) =>
      line
        .split('|')
        .slice(1, -1)
        .map((cell) => cell.trim()),
    );
  const shown = cells.map(([state, , ...rest]) => [state, ...rest]);
  const rows = (Object.keys(orderStates) as OrderState[]).map((state) => {
    const { isInBag, isResumed, ended, ifUnpaid, after } = orderStates[state];
    const events = Object.entries(after).map(([event, next]) => `${event} → \`${next}\``);
    return [
      `\`${state}\``,
      isInBag ? 'in the bag' : 'gone',
      ended ? '' : unpaid[ifUnpaid],
      isResumed ? 'pays it' : 'makes another',
      events.join(', '),
    ];
  });
  expect(shown).toEqual(rows);
});
