import type { GiftCardPurchaseOrder } from './checkout';
import type { PageOf } from './page';

export interface PrepaidAccount {
  /** Yuan, shown as it is sent. */
  balance: string;
  /** 0 usable, 1 frozen, any other: not opened. */
  accountState: number;
}

/** A customer may have neither. */
export interface PrepaidAccounts {
  cashStorage?: PrepaidAccount & { passwordState?: number };
  giftCard?: PrepaidAccount;
}

export interface CashInfo {
  cash_storage_password: number;
  free_money: number;
}

/** Amounts of the wallet's own service are whole hundredths of a yuan. */
export interface WalletAccount {
  balance: number;
  /** "AS01": normal; "AS02": locked. */
  accStatus: string;
}

export interface RechargeCard {
  skuId: number;
  imgUrl: string;
  chargeAmount: number;
  /** What the customer gets besides. */
  discountAmount: number;
}

export interface RechargeCards {
  list: RechargeCard[];
  /** The order of a recharge is prepaid like any other; else its answer brings what the messenger needs. */
  grey: boolean;
  /** 0: nothing is said of what customers get besides. */
  discountEnjoy: number;
  /** Where recharges are ordered. */
  shopId: number;
}

export interface WalletTradeRecord {
  transTypeName: string;
  transTime: string;
  /** As customers read it. */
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

/** What each operation of the wallet's service is sent, and what it answers. */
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

/** What the wallet's service answers beside its data. */
export interface WalletFields {
  message?: string;
  errorMsg?: string;
  /** The recharges that the customer has bought. */
  list?: Pick<RechargeCard, 'imgUrl'>[];
  /** Of a recharge: "0000" for success, and JSON for the messenger. */
  responseCode?: string;
  responseMsg?: string;
  weChatTnJson?: string;
}
