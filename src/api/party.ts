import { flag, listFrom, number, recordOf, type Shape, text } from '#/utils/shape';
import { acting, apiPath, httpGet, httpPost, readAs } from './client';
import type {
  PartyActivity,
  PartyActivityBanner,
  PartyActivityNotice,
  PartyActivityPage,
  PartyActivityRights,
  PartyActivityRule,
  PartyActivityTheme,
  PartyBill,
  PartyCancelReason,
  PartyChange,
  PartyDrawAnswer,
  PartyDrawMember,
  PartyDrawResult,
  PartyGoodsChange,
  PartyMember,
  PartyMembers,
  PartyOrder,
  RunningParty,
} from './records/party';

const party = '/api/service-order/vip/spell';

const orderIn = recordOf<PartyOrder>(
  {
    uniqueId: '',
    status: 0,
    orderNo: '',
    shopId: 0,
    addressId: number,
    isMaster: false,
    shareChannel: text,
  },
  'uniqueId',
);

const runningIn = recordOf<RunningParty>(
  { uniqueId: '', status: 0, orderNo: '', orderStatus: '', userId: 0 },
  'uniqueId',
);

const membersIn = recordOf<PartyMembers>({
  data: [
    recordOf<PartyMember>({
      status: 0,
      isMine: false,
      products: '',
      userId: number,
      userMainId: number,
      userName: '',
      userImage: '',
    }),
  ],
});

const drawIn = recordOf<PartyDrawResult>({
  has_free: flag,
  status: 0,
  currency_type: text,
  spell_users: [
    recordOf<PartyDrawMember>({
      free: 0,
      free_amount: 0,
      user_id: text,
      user_name: '',
      user_image: '',
      is_mine: false,
    }),
  ],
});

/** For calls that have succeeded even if the response has no data. */
const yesWith = <T>(shape: Shape<T>) => readAs((sent) => shape(sent ?? {}));

interface PartyId {
  unique_id: string;
}

export const creatPartyOrderNo = (place: { shop_id: number; address_id?: number }) =>
  httpPost(`${party}/create`, place).then(readAs(orderIn));
/** Null if the customer isn't in a group order. */
export const checkPartyOrderNo = () =>
  httpGet(`${party}/check`).then(readAs((sent) => runningIn(sent) ?? null));
export const joinPartyOrderNo = (id: PartyId) => httpPost(`${party}/join`, id);
export const selectPartyOrderNo = (no: string) =>
  httpGet(apiPath(`${party}/detail/:no`, { no })).then(readAs(orderIn));
export const checkPartyChange = (no: string) =>
  httpGet(apiPath(`${party}/change/:no`, { no })).then(
    yesWith(recordOf<PartyChange>({ status: 0, change: '' })),
  );
export const updatePartyOrder = (place: PartyId & { shop_id: number; address_id?: number }) =>
  httpPost(`${party}/update`, place);
export const updatePartyShareChannel = (share: PartyId & { share_channel: string }) =>
  httpPost(`${party}/share/channel`, share);

export const getPartyOrderGoods = (no: string) =>
  httpGet(apiPath(`${party}/get/goods/:no`, { no })).then(readAs(membersIn));
export const goPartyMenu = (id: PartyId) =>
  httpPost(`${party}/go/choice`, id).then(yesWith(membersIn));
/** `products` is the JSON text of the member's bag entries. */
export const goPartyAddGoods = (goods: PartyId & { products: string }) =>
  httpPost(`${party}/add/goods`, goods).then(yesWith(membersIn));
export const partyClearGoods = (id: PartyId) => httpPost(`${party}/clear/goods`, id);
export const partyClearInvalidGoods = (goods: PartyId & { uniqueIdList: string[] }) =>
  httpPost(`${party}/clear/invalidGoods`, goods);
export const partyChangeInvalidGoods = (goods: PartyId & { change_list: PartyGoodsChange[] }) =>
  httpPost(`${party}/changeGoods`, goods);
/** For a member who came back from the menu without products. */
export const changePartyUserStatus = (id: PartyId) =>
  httpPost(`${party}/user/status`, id).then(yesWith(membersIn));

export const lockPartyOrder = (id: PartyId) => httpPost(`${party}/lock`, id);
export const unlockPartyOrder = (id: PartyId) => httpPost(`${party}/un/lock`, id);
export const getPartyCancelEventList = (id: PartyId) =>
  httpGet(`${party}/cancelReason`, id).then(
    readAs(listFrom(recordOf<PartyCancelReason>({ id: 0, name: '' }, 'id', 'name'))),
  );
export const cancelPartyOrder = (order: PartyId & { cancel_reason?: number[] }) =>
  httpPost(`${party}/cancel`, order);
export const exitPartyOrder = (id: PartyId) => httpPost(`${party}/exit`, id);

export const selectPartyOrderInfo = (no: string) =>
  httpGet<PartyBill>(apiPath(`${party}/order/detail/:no`, { no }));
export const generatePartyPic = (bill: PartyId & { order_no: string }) =>
  httpPost(`${party}/order/bill/pic`, bill);
export const generatePartyBill = (bill: PartyId & { order_no: string }) =>
  httpPost<{ order_id: number }>(`${party}/order/bill`, bill);

/** Code 0: the shop has an activity. */
export const checkPartyActivity = (shopId: number) =>
  httpGet(apiPath(`${party}/activity/check/shop/:shopId`, { shopId })).then(
    yesWith(recordOf<PartyActivity>({ actDoingEntrIcon: '', activityTips: '', shareImg: '' })),
  );
/** Whether the shop's activity has its own page, and the address of that page. */
export const checkPartyActivityB = (id: number) =>
  httpGet(apiPath(`${party}/activity/tips/:id`, { id })).then(
    readAs(recordOf<PartyActivityPage>({ tips_window: false, tips_window_url: '' })),
  );
/** `id` is the number of the tea order. */
export const checkOrderShowActivity = (id: string) =>
  httpGet<PartyActivityBanner>(apiPath(`${party}/activity/banner/show/:id`, { id }));
export const checkJoinPartyActivity = (orderNo: string) =>
  httpGet(apiPath(`${party}/activity/check/rights/:orderNo`, { orderNo })).then(
    readAs(recordOf<PartyActivityRights>({ allow_click: false, click_result: drawIn })),
  );
export const getPartyActivityText = (activity: { actId: number | string }) =>
  httpGet(`${party}/activity/rule`, activity).then(
    readAs(recordOf<PartyActivityRule>({ terms: '', wx_notice_switch: number })),
  );
export const getPartyActivityNotice = (id: string) =>
  httpGet(apiPath(`${party}/activity/notice/:id`, { id })).then(
    readAs(
      recordOf<PartyActivityNotice>({
        first_notice: false,
        send_notice: false,
        wx_notice_switch: 0,
      }),
    ),
  );
export const getPartyActivityTheme = (id: string) =>
  httpGet<PartyActivityTheme>(apiPath(`${party}/theme/:id`, { id }));
export const clickPartyActivity = (order: { order_no: string }) =>
  httpPost(`${party}/activity/click`, order).then(
    yesWith(recordOf<PartyDrawAnswer>({ click_result: drawIn, msg: text })),
  );
/** `type` is 1 if the customer wants to be notified of the result. */
export const clickPartyActivityNotice = (notice: PartyId & { type: 0 | 1 }) =>
  httpPost(`${party}/activity/result/notice`, notice);
export const setWebOauthCode = (code: string) =>
  httpGet(apiPath(`${party}/activity/oauth/:code`, { code }), {}, false, acting);
