import type { Amount } from '#/api/records/order';
import type { PrepaidAccount } from '#/api/records/wallet';

export const MixWalletWithGiftStatus = {
  WALLET_GIFT: 'WALLET_GIFT',
  WALLET_UN_GIFT: 'WALLET_UN_GIFT',
  UN_WALLET_GIFT: 'UN_WALLET_GIFT',
  UN_WALLET_UN_GIFT: 'UN_WALLET_UN_GIFT',
} as const;
export type MixWalletWithGiftStatus = keyof typeof MixWalletWithGiftStatus;

export interface MixPayInfo {
  mixStatus: MixWalletWithGiftStatus;
  /** Amount available for this order. */
  useBlance: number;
  walletBalance: Amount;
  giftBalance: Amount;
}

/** At the checkout, customers can only pay from gift cards. The wallet is for payments in shops. */
export function getWalletWithGiftStatus(
  wallet?: PrepaidAccount,
  giftCard?: PrepaidAccount,
): MixPayInfo {
  const balance = Number(giftCard?.balance) || 0;
  const isUsable = balance > 0 && Number(giftCard?.accountState) === 0;
  return {
    mixStatus: isUsable ? 'UN_WALLET_GIFT' : 'UN_WALLET_UN_GIFT',
    useBlance: isUsable ? balance : 0,
    walletBalance: wallet?.balance ?? 0,
    giftBalance: giftCard?.balance ?? 0,
  };
}
