import type { PrepaidAccount } from '#/api/records/wallet';
import { getWalletWithGiftStatus } from './balance';

const account = (balance: string, accountState = 0): PrepaidAccount => ({ balance, accountState });

test.each<[what: string, giftCard: PrepaidAccount | undefined, useBlance: number]>([
  ['a gift card', account('50.00'), 50],
  ['a frozen one', account('50.00', 1), 0],
  ['an empty one', account('0.00'), 0],
  ['none', undefined, 0],
])('the checkout can be paid from %s, never from the wallet', (_, giftCard, useBlance) => {
  const mixStatus = useBlance ? 'UN_WALLET_GIFT' : 'UN_WALLET_UN_GIFT';
  const status = getWalletWithGiftStatus(account('80.00'), giftCard);
  expect(status).toMatchObject({ mixStatus, useBlance, walletBalance: '80.00' });
});
