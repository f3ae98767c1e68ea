import { listFrom, number, recordOf, type Shape } from '#/utils/shape';
import type { GiftCardPurchaseOrder } from './checkout';
import { type PageOf, pageFrom } from './page';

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
  discountEnjoy?: number;
  /** Id of the shop with which recharges are ordered. */
  shopId: number;
}

/** Recharges that the customer has bought. */
interface BoughtCards {
  list: Pick<RechargeCard, 'imgUrl'>[];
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

interface RechargeReply {
  /** Order number. The older service has none, but the other fields. */
  no: string;
  /** "0000": success. */
  responseCode: string;
  responseMsg: string;
  /** Payment data for the messenger, as JSON. */
  weChatTnJson: string;
}

interface Owner<Id> {
  userId: Id;
}

/** What each operation takes and returns, by its code. */
export interface WalletCalls {
  'A1.AC001': { body: Owner<string> & { phoneNo: string }; data: null };
  'A1.AC002': { body: Owner<number> & { phoneNo: string }; data: WalletAccount };
  'A1.AC003': { body: Owner<number> & { password: string }; data: null };
  'A1.AC004': { body: Owner<string> & { password: string; newPassword: string }; data: null };
  'A1.AC005': { body: Owner<string> & { password: string }; data: null };
  'A1.AC006': { body: Owner<number> & { password: string; ticket: string }; data: null };
  'A1.AC007': { body: Owner<number> & { phoneNo: string }; data: null };
  'A1.AC008': { body: Owner<number> & { smsCode: string }; data: { ticket: string } };
  'A2.YEC005': { body: RechargeOrder; data: RechargeReply };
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
  'A3.AD004': { body: Owner<number>; data: BoughtCards };
  hasPayPassword: { body?: undefined; data: { hasPayPassword: boolean } };
}

/** For operations that return nothing but their code. */
const nothing: Shape<null> = () => null;

const rechargeCardIn = recordOf<RechargeCard>(
  { skuId: 0, imgUrl: '', chargeAmount: 0, discountAmount: 0 },
  'skuId',
  'chargeAmount',
);
const pictureIn = recordOf<Pick<RechargeCard, 'imgUrl'>>({ imgUrl: '' }, 'imgUrl');

/** Reads the data of each operation. */
export const walletDataIn: { [Code in keyof WalletCalls]: Shape<WalletCalls[Code]['data']> } = {
  'A1.AC001': nothing,
  'A1.AC002': recordOf({ balance: 0, accStatus: '' }),
  'A1.AC003': nothing,
  'A1.AC004': nothing,
  'A1.AC005': nothing,
  'A1.AC006': nothing,
  'A1.AC007': nothing,
  'A1.AC008': recordOf({ ticket: '' }, 'ticket'),
  'A2.YEC005': recordOf({ no: '', responseCode: '', responseMsg: '', weChatTnJson: '' }),
  'A3.AD002': pageFrom(recordOf({ transTypeName: '', transTime: '', orderAmount: '' })),
  'A3.AD003': recordOf<RechargeCards>(
    { list: listFrom(rechargeCardIn), grey: false, discountEnjoy: number, shopId: 0 },
    'list',
  ),
  'A3.AD004': recordOf<BoughtCards>({ list: listFrom(pictureIn) }, 'list'),
  hasPayPassword: recordOf({ hasPayPassword: false }),
};
