import { acting, apiPath, httpGet, httpPost, readAs } from './client';
import { detailFrom } from './records/detail';
import {
  activityBannerIn,
  activityNoticeIn,
  activityPageIn,
  activityRightsIn,
  activityRuleIn,
  activityThemeIn,
  cancelReasonsIn,
  drawAnswerIn,
  type PartyDrinkChange,
  partyActivityIn,
  partyBillIn,
  partyChangeIn,
  partyMembersIn,
  partyOrderIn,
  runningPartyIn,
  splitOrderIn,
} from './records/party';

const party = '/api/service-order/vip/spell';

interface PartyId {
  unique_id: string;
}

export const creatPartyOrderNo = (place: { shop_id: number; address_id?: number }) =>
  httpPost(`${party}/create`, place).then(readAs(partyOrderIn));
/** Null if the customer isn't in a group order. */
export const checkPartyOrderNo = () =>
  httpGet(`${party}/check`).then(readAs((sent) => runningPartyIn(sent) ?? null));
export const joinPartyOrderNo = (id: PartyId) => httpPost(`${party}/join`, id);
export const selectPartyOrderNo = (no: string) =>
  httpGet(apiPath(`${party}/detail/:no`, { no })).then(
    readAs(detailFrom(partyOrderIn, { uniqueId: no })),
  );
export const checkPartyChange = (no: string) =>
  httpGet(apiPath(`${party}/change/:no`, { no })).then(readAs(partyChangeIn));
export const updatePartyOrder = (place: PartyId & { shop_id: number; address_id?: number }) =>
  httpPost(`${party}/update`, place);
export const updatePartyShareChannel = (share: PartyId & { share_channel: string }) =>
  httpPost(`${party}/share/channel`, share);

export const getPartyOrderGoods = (no: string) =>
  httpGet(apiPath(`${party}/get/goods/:no`, { no })).then(readAs(partyMembersIn));
export const goPartyMenu = (id: PartyId) =>
  httpPost(`${party}/go/choice`, id).then(readAs(partyMembersIn));
/** `products` is the JSON text of the member's bag entries. */
export const goPartyAddGoods = (drinks: PartyId & { products: string }) =>
  httpPost(`${party}/add/goods`, drinks).then(readAs(partyMembersIn));
export const partyClearGoods = (id: PartyId) => httpPost(`${party}/clear/goods`, id);
export const partyClearInvalidGoods = (drinks: PartyId & { uniqueIdList: string[] }) =>
  httpPost(`${party}/clear/invalidGoods`, drinks);
export const partyChangeInvalidGoods = (drinks: PartyId & { change_list: PartyDrinkChange[] }) =>
  httpPost(`${party}/changeGoods`, drinks);
/** For a member who came back from the menu without products. */
export const changePartyUserStatus = (id: PartyId) =>
  httpPost(`${party}/user/status`, id).then(readAs(partyMembersIn));

export const lockPartyOrder = (id: PartyId) => httpPost(`${party}/lock`, id);
export const unlockPartyOrder = (id: PartyId) => httpPost(`${party}/un/lock`, id);
export const getPartyCancelEventList = (id: PartyId) =>
  httpGet(`${party}/cancelReason`, id).then(readAs(cancelReasonsIn));
export const cancelPartyOrder = (order: PartyId & { cancel_reason?: number[] }) =>
  httpPost(`${party}/cancel`, order);
export const exitPartyOrder = (id: PartyId) => httpPost(`${party}/exit`, id);

export const selectPartyOrderInfo = (no: string) =>
  httpGet(apiPath(`${party}/order/detail/:no`, { no })).then(readAs(partyBillIn));
export const generatePartyPic = (bill: PartyId & { order_no: string }) =>
  httpPost(`${party}/order/bill/pic`, bill);
export const generatePartyBill = (bill: PartyId & { order_no: string }) =>
  httpPost(`${party}/order/bill`, bill).then(readAs(splitOrderIn));

/** Code 0: the shop has an activity. */
export const checkPartyActivity = (shopId: number) =>
  httpGet(apiPath(`${party}/activity/check/shop/:shopId`, { shopId })).then(
    readAs(partyActivityIn),
  );
/** Whether the shop's activity has its own page, and the address of that page. */
export const checkPartyActivityB = (id: number) =>
  httpGet(apiPath(`${party}/activity/tips/:id`, { id })).then(readAs(activityPageIn));
/** `id` is the number of the tea order. */
export const checkOrderShowActivity = (id: string) =>
  httpGet(apiPath(`${party}/activity/banner/show/:id`, { id })).then(readAs(activityBannerIn));
export const checkJoinPartyActivity = (orderNo: string) =>
  httpGet(apiPath(`${party}/activity/check/rights/:orderNo`, { orderNo })).then(
    readAs(activityRightsIn),
  );
export const getPartyActivityText = (activity: { actId: string }) =>
  httpGet(`${party}/activity/rule`, activity).then(readAs(activityRuleIn));
export const getPartyActivityNotice = (id: string) =>
  httpGet(apiPath(`${party}/activity/notice/:id`, { id })).then(readAs(activityNoticeIn));
export const getPartyActivityTheme = (id: string) =>
  httpGet(apiPath(`${party}/theme/:id`, { id })).then(readAs(activityThemeIn));
export const clickPartyActivity = (order: { order_no: string }) =>
  httpPost(`${party}/activity/click`, order).then(readAs(drawAnswerIn));
/** `type` is 1 if the customer wants to be notified of the result. */
export const clickPartyActivityNotice = (notice: PartyId & { type: 0 | 1 }) =>
  httpPost(`${party}/activity/result/notice`, notice);
export const setWebOauthCode = (code: string) =>
  httpGet(apiPath(`${party}/activity/oauth/:code`, { code }), {}, false, acting);
