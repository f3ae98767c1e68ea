/*
 * Serves what follows a group order: the bill that shows who had what, and a prize draw for its
 * members. For the draw, the app asks whether a shop takes part, then for the customer's rights to
 * an order, then draws, and later fetches the news. All of these calls share the state in
 * `world.partyDraws`, which a control route sets up. Titles, rules and banners follow the caller's
 * language.
 */
import type {
  checkJoinPartyActivity,
  checkOrderShowActivity,
  checkPartyActivity,
  checkPartyActivityB,
  clickPartyActivity,
  clickPartyActivityNotice,
  generatePartyBill,
  generatePartyPic,
  getPartyActivityNotice,
  getPartyActivityText,
  getPartyActivityTheme,
  selectPartyOrderInfo,
} from '#/api/party';
import type { getSubscribeTemplate } from '#/api/user';
import { cdnOf, Refusal, type Routes } from '../routes';
import { words } from '../wording';
import { partyBill, partyOrderOf } from '../world/partyBills';
import { activityTitle, drawRule, drawTheme } from '../world/partyThemes';

const service = '/api/service-order/vip/spell';
const activity = `${service}/activity`;

const noActivity = words('暂无活动', '暫無活動', 'There is no event', 'キャンペーンはありません');

export default function partyBillRoutes(routes: Routes) {
  bills(routes);
  draws(routes);
  notices(routes);
}

function bills(routes: Routes) {
  routes.get<typeof selectPartyOrderInfo>(`${service}/order/detail/:no`, (call) =>
    partyBill(call, call.params.no ?? ''),
  );
  routes.post<typeof generatePartyPic>(`${service}/order/bill/pic`, ({ world, customer, body }) => {
    // The order found is dropped, so this lookup matters only for what it throws. The answer
    // `null` means that no picture is supplied.
    partyOrderOf(world, customer, body.unique_id);
    return null;
  });
  routes.post<typeof generatePartyBill>(`${service}/order/bill`, ({ world, customer, body }) => ({
    order_id: partyOrderOf(world, customer, body.unique_id).order.id,
  }));
}

function draws(routes: Routes) {
  routes.get<typeof checkPartyActivity>(`${activity}/check/shop/:shopId`, (call) => {
    // The id in the path is text and has to become a number, just as `/draws` converts it when it
    // starts draws at a shop.
    if (!call.world.partyDraws.isRunAt(Number(call.params.shopId))) {
      throw new Refusal(4404, noActivity);
    }
    return { activityTips: call.say(activityTitle) };
  });
  routes.get<typeof checkPartyActivityB>(`${activity}/tips/:id`, () => ({ tips_window: false }));
  routes.get<typeof checkOrderShowActivity>(`${activity}/banner/show/:id`, (call) => {
    const { world, customer, params } = call;
    // The banner stays after the draw: once `allow_click` is false, a result that isn't empty or 0
    // still shows it.
    const { allow_click, click_result } = world.partyDraws.rightsOf(customer, params.id ?? '');
    return {
      banner_show: allow_click || !!click_result,
      banner_img: `${cdnOf(call)}/img/party/activity/banner.${call.language}.png`,
    };
  });
  routes.get<typeof checkJoinPartyActivity>(
    `${activity}/check/rights/:orderNo`,
    ({ world, customer, params }) => world.partyDraws.rightsOf(customer, params.orderNo ?? ''),
  );
  // Uses the order number as text, like the other calls that ask for a customer's rights.
  routes.post<typeof clickPartyActivity>(`${activity}/click`, ({ world, customer, body }) => ({
    click_result: world.partyDraws.draw(customer, String(body.order_no)),
  }));
  // The app sends no id if the customer has no group order.
  for (const path of [`${service}/theme/:id`, `${service}/theme/`]) {
    // `drawTheme` needs the address of the pictures, which the call doesn't carry as a field, so
    // it is added to a copy. As both paths share this handler, `params.id` can be missing.
    routes.get<typeof getPartyActivityTheme>(path, (call) =>
      drawTheme({ ...call, cdn: cdnOf(call) }),
    );
  }
  /** Runs draws at a shop, or sets the id of the next winner; 0 means that nobody wins. */
  routes.control('/draws', ({ world, body: { shop, isRunning, winner } }) => {
    // Leaving out `isRunning` stops the draws at the shop.
    if (shop) world.partyDraws.run(Number(shop), !!isRunning);
    // Compared with `undefined` because 0 is a valid setting, which a plain truth test would skip.
    if (winner !== undefined) world.partyDraws.nextWinner = Number(winner);
  });
}

function notices(routes: Routes) {
  routes.get<typeof getPartyActivityText>(`${activity}/rule`, (call) => drawRule(call));
  routes.get<typeof getPartyActivityNotice>(
    `${activity}/notice/:id`,
    ({ world, customer, params }) => world.partyDraws.newsFor(customer, params.id ?? ''),
  );
  routes.post<typeof clickPartyActivityNotice>(
    `${activity}/result/notice`,
    ({ world, customer, body }) => {
      // Only type 1, as a number or as text, switches the flag on; anything else switches it off.
      world.partyDraws.setCurious(customer, body.unique_id, Number(body.type) === 1);
      return null;
    },
  );
  /** Notifications that customers can subscribe to. */
  routes.openGet<typeof getSubscribeTemplate>('/api/service-portal/vip/openapi/wxTemplate', () => [
    { type: 7, value: ['draw-result'] },
  ]);
}
