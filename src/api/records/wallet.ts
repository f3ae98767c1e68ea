import type { GiftCardPurchaseOrder } from './checkout';
import type { PageOf } from './page';

export interface PrepaidAccount {
  /** In yuan, shown as sent. */
  balance: string;
  /** 0 usable, 1 frozen; others: not opened. */
  accountState: number;
}

/** Customers may lack either account. */
export interface PrepaidAccounts {
  cashStorage?: PrepaidAccount & { passwordState?: number };
  giftCard?: PrepaidAccount;
}

export interface CashInfo {
  cash_storage_password: number;
  free_money: number;
}

/** Amounts of the wallet service are whole hundredths of a yuan. */
export interface WalletAccount {
  balance: number;
  /** "AS01": normal; "AS02": locked. */
  accStatus: string;
}

export interface RechargeCard {
  skuId: number;
  imgUrl: string;
  chargeAmount: number;
  /** Credit that the customer gets for free. */
  discountAmount: number;
}

export interface RechargeCards {
  list: RechargeCard[];
  /** True: a recharge is paid like any other order. False: its response has the payment data. */
  grey: boolean;
  /** 0: free credit isn't mentioned. */
  discountEnjoy: number;
  /** Id of the shop with which recharges are ordered. */
  shopId: number;
}

export interface WalletTradeRecord {
  transTypeName: string;
  transTime: string;
  /** Formatted for customers. */
  orderAmount: string;
}

export interface RechargeOrder extends GiftCardPurchaseOrder {
  orderName: string;
  orderDetail: string;
  pageAmount: number;
  orderSource: 1;
  orderType: 'WeChat';
  memberId: string;
  memo: string;
}

interface Owner<Id> {
  userId: Id;
}

export interface WalletCalls {
  'A1.AC001': { body: Owner<string> & { phoneNo: string }; data: null };
  'A1.AC002': { body: Owner<number> & { phoneNo: string }; data: WalletAccount };
  'A1.AC003': { body: Owner<number> & { password: string }; data: null };
  'A1.AC004': { body: Owner<string> & { password: string; newPassword: string }; data: null };
  'A1.AC005': { body: Owner<string> & { password: string }; data: null };
  'A1.AC006': { body: Owner<number> & { password: string; ticket: string }; data: null };
  'A1.AC007': { body: Owner<number> & { phoneNo: string }; data: null };
  'A1.AC008': { body: Owner<number> & { smsCode: string }; data: { ticket: string } };
  'A2.YEC005': { body: RechargeOrder; data: { no: string } };
  'A3.AD002': {
    body: {
      userID: number;
      pageNum: number;
      pageSize: number;
      transType: string;
      timeOrder: 'DESC';
    };
    data: PageOf<WalletTradeRecord>;
  };
  'A3.AD003': { body: Owner<string>; data: RechargeCards };
  'A3.AD004': { body: Owner<number>; data: null };
  hasPayPassword: { body?: undefined; data: { hasPayPassword: boolean } };
}

/** Fields that the wallet service sends beside `data`. */
export interface WalletFields {
  message?: string;
  errorMsg?: string;
  /** Recharges that the customer has bought. */
  list?: Pick<RechargeCard, 'imgUrl'>[];
  /** Recharges only: `responseCode` "0000" is success, `weChatTnJson` is for the messenger. */
  responseCode?: string;
  responseMsg?: string;
  weChatTnJson?: string;
}
