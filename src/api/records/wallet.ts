import { number, recordOf } from '#/utils/shape';

export interface PrepaidAccount {
  /** In yuan, shown as sent. */
  balance: string;
  /** 0 usable, 1 frozen; others: not opened. */
  accountState?: number;
}

/** Customers may lack either account. */
export interface PrepaidAccounts {
  cashStorage?: PrepaidAccount & { passwordState?: number };
  giftCard?: PrepaidAccount;
}

const accountIn = recordOf<PrepaidAccount>({ balance: '0', accountState: number });
export const accountsIn = recordOf<PrepaidAccounts>({
  cashStorage: accountIn,
  giftCard: accountIn,
});
