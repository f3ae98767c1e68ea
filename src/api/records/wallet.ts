export interface PrepaidAccount {
  /** Yuan, shown as it is sent. */
  balance: string;
  /** 0 usable, 1 frozen, any other: not opened. */
  accountState: number;
}

export interface PrepaidAccounts {
  cashStorage: PrepaidAccount & { passwordState?: number };
  giftCard: PrepaidAccount;
}

export interface CashInfo {
  cash_storage_password: number;
  free_money: number;
}
