import { apiPath, httpGet, httpPost } from './client';
import type {
  PartyActivity,
  PartyActivityNotice,
  PartyActivityRights,
  PartyActivityRule,
  PartyActivityTheme,
  PartyBill,
  PartyDrawResult,
  PartyGoods,
  PartyGoodsChange,
  PartyMembers,
  PartyOrder,
  PartyStatus,
  RunningParty,
} from './records/party';

const party = '/api/service-order/vip/spell';

interface PartyId {
  unique_id: string;
}

export const creatPartyOrderNo = (place: { shop_id: number; address_id?: number }) =>
  httpPost<PartyOrder>(`${party}/create`, place);
export const checkPartyOrderNo = () => httpGet<RunningParty | null>(`${party}/check`);
export const joinPartyOrderNo = (id: PartyId) => httpPost<null>(`${party}/join`, id);
export const selectPartyOrderNo = (no: string) =>
  httpGet<PartyOrder>(apiPath(`${party}/detail/:no`, { no }));
/** `change` is another text after every change of the group order. */
export const checkPartyChange = (no: string) =>
  httpGet<{ status: PartyStatus; change: string }>(apiPath(`${party}/change/:no`, { no }));
export const updatePartyOrder = (place: PartyId & { shop_id: number; address_id?: number }) =>
  httpPost<null>(`${party}/update`, place);
export const updatePartyShareChannel = (share: PartyId & { share_channel: string }) =>
  httpPost<null>(`${party}/share/channel`, share);

export const getPartyOrderGoods = (no: string) =>
  httpGet<PartyGoods>(apiPath(`${party}/get/goods/:no`, { no }));
export const goPartyMenu = (id: PartyId) => httpPost<PartyMembers>(`${party}/go/choice`, id);
/** `products` is the JSON of the member's bag entries. */
export const goPartyAddGoods = (goods: PartyId & { products: string }) =>
  httpPost<PartyMembers>(`${party}/add/goods`, goods);
export const partyClearGoods = (id: PartyId) => httpPost<null>(`${party}/clear/goods`, id);
export const partyClearInvalidGoods = (goods: PartyId & { uniqueIdList: string[] }) =>
  httpPost<null>(`${party}/clear/invalidGoods`, goods);
export const partyChangeInvalidGoods = (goods: PartyId & { change_list: PartyGoodsChange[] }) =>
  httpPost<null>(`${party}/changeGoods`, goods);
/** For a member who came back from the menu without goods. */
export const changePartyUserStatus = (id: PartyId) =>
  httpPost<PartyMembers>(`${party}/user/status`, id);

export const lockPartyOrder = (id: PartyId) => httpPost<null>(`${party}/lock`, id);
export const unlockPartyOrder = (id: PartyId) => httpPost<null>(`${party}/un/lock`, id);
export const getPartyCancelEventList = (id: PartyId) =>
  httpGet<{ id: number; name: string }[]>(`${party}/cancelReason`, id);
export const cancelPartyOrder = (order: PartyId & { cancel_reason?: number[] }) =>
  httpPost<null>(`${party}/cancel`, order);
export const exitPartyOrder = (id: PartyId) => httpPost<null>(`${party}/exit`, id);

export const selectPartyOrderInfo = (no: string) =>
  httpGet<PartyBill>(apiPath(`${party}/order/detail/:no`, { no }));
export const generatePartyPic = (bill: PartyId & { order_no: string }) =>
  httpPost(`${party}/order/bill/pic`, bill);
export const generatePartyBill = (bill: PartyId & { order_no: string }) =>
  httpPost<{ order_id: number }>(`${party}/order/bill`, bill);

export const checkPartyActivity = (shopId: number) =>
  httpGet<PartyActivity>(apiPath(`${party}/activity/check/shop/:shopId`, { shopId }));
/** Whether the shop's activity has a page of its own, and which. */
export const checkPartyActivityB = (id: number) =>
  httpGet<{ tips_window: boolean; tips_window_url?: string }>(
    apiPath(`${party}/activity/tips/:id`, { id }),
  );
/** `id` is the number of the order of drinks. */
export const checkOrderShowActivity = (id: string) =>
  httpGet<{ banner_show: boolean; banner_img?: string }>(
    apiPath(`${party}/activity/banner/show/:id`, { id }),
  );
export const checkJoinPartyActivity = (orderNo: string) =>
  httpGet<PartyActivityRights>(apiPath(`${party}/activity/check/rights/:orderNo`, { orderNo }));
export const getPartyActivityText = (activity: { actId: number }) =>
  httpGet<PartyActivityRule>(`${party}/activity/rule`, activity);
export const getPartyActivityNotice = (id: string) =>
  httpGet<PartyActivityNotice>(apiPath(`${party}/activity/notice/:id`, { id }));
export const getPartyActivityTheme = (id: string) =>
  httpGet<PartyActivityTheme>(apiPath(`${party}/theme/:id`, { id }));
export const clickPartyActivity = (order: { order_no: string }) =>
  httpPost<{ click_result?: PartyDrawResult; msg?: string }>(`${party}/activity/click`, order);
/** `type` 1: the customer wants to be told the result. */
export const clickPartyActivityNotice = (notice: PartyId & { type: 0 | 1 }) =>
  httpPost<null>(`${party}/activity/result/notice`, notice);
export const setWebOauthCode = (code: string) =>
  httpGet<null>(apiPath(`${party}/activity/oauth/:code`, { code }));
