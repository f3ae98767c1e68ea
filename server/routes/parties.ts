/*
 * Runs group orders, in which several customers choose drinks for one order. One customer starts a
 * party, others join it by its `unique_id`, each makes choices, and the party is then locked or
 * called off. The handlers are thin: they pass the calling customer and the id to `world.parties`,
 * which holds the state and the rules. A control route adds simulated friends through the same
 * `choose` method that real customers use.
 */
import type {
  cancelPartyOrder,
  changePartyUserStatus,
  checkPartyChange,
  checkPartyOrderNo,
  creatPartyOrderNo,
  exitPartyOrder,
  getPartyCancelEventList,
  getPartyOrderGoods,
  goPartyAddGoods,
  goPartyMenu,
  joinPartyOrderNo,
  lockPartyOrder,
  partyChangeInvalidGoods,
  partyClearGoods,
  partyClearInvalidGoods,
  selectPartyOrderNo,
  unlockPartyOrder,
  updatePartyOrder,
  updatePartyShareChannel,
} from '#/api/party';
import type { Routes } from '../routes';
import { words } from '../wording';
import { drinkFor, friendFor } from '../world/partyFriends';

const service = '/api/service-order/vip/spell';

/**
 * The position in this list gives each reason its id, so inserting or reordering entries changes
 * the ids that the app receives.
 */
const reasons = [
  words('选错门店了', '選錯店舖了', 'Wrong shop', '店舗を間違えた'),
  words('人没凑齐', '人未齊', 'Not everyone could join', '人数がそろわなかった'),
  words('改天再喝', '改天再飲', 'Another day', 'また今度にする'),
  words('其他原因', '其他原因', 'Another reason', 'その他'),
];

export default function partyRoutes(routes: Routes) {
  room(routes);
  choices(routes);
  ending(routes);
  friends(routes);
}

/**
 * Handlers that answer `null` don't look at what `world.parties` returns, so a change that isn't
 * allowed has to arrive as an exception from there.
 */
function room(routes: Routes) {
  routes.post<typeof creatPartyOrderNo>(`${service}/create`, ({ world, customer, body }) =>
    world.parties.start(customer, body),
  );
  routes.get<typeof checkPartyOrderNo>(`${service}/check`, ({ world, customer }) =>
    world.parties.runningOf(customer),
  );
  // The answer doesn't include the party; its contents come from the `detail` call.
  routes.post<typeof joinPartyOrderNo>(`${service}/join`, ({ world, customer, body }) => {
    world.parties.join(customer, body.unique_id);
    return null;
  });
  routes.get<typeof selectPartyOrderNo>(`${service}/detail/:no`, ({ world, customer, params }) =>
    world.parties.detailOf(customer, params.no ?? ''),
  );
  routes.get<typeof checkPartyChange>(`${service}/change/:no`, ({ world, customer, params }) => {
    // Sends just the status and the version, as a small answer next to the full `detail`. The
    // version goes out as text.
    const { status, version } = world.parties.of(customer, params.no ?? '');
    return { status, change: String(version) };
  });
  routes.post<typeof updatePartyOrder>(`${service}/update`, ({ world, customer, body }) => {
    // The whole body is passed as the new settings, so it still contains `unique_id` beside them.
    world.parties.move(customer, body.unique_id, body);
    return null;
  });
  routes.post<typeof updatePartyShareChannel>(
    `${service}/share/channel`,
    ({ world, customer, body }) => {
      world.parties.share(customer, body.unique_id, body.share_channel);
      return null;
    },
  );
}

/**
 * Three of these routes share `choose` and differ in what they pass. `go/choice` marks the
 * customer as choosing and sends no products, `add/goods` ends the choosing with a list, and
 * `clear/goods` ends it with an empty one.
 */
function choices(routes: Routes) {
  routes.get<typeof getPartyOrderGoods>(`${service}/get/goods/:no`, ({ world, customer, params }) =>
    world.parties.choicesFor(customer, params.no ?? ''),
  );
  routes.post<typeof goPartyMenu>(`${service}/go/choice`, ({ world, customer, body }) => ({
    data: world.parties.choose(customer, body.unique_id, { isChoosing: true }),
  }));
  routes.post<typeof goPartyAddGoods>(`${service}/add/goods`, ({ world, customer, body }) => {
    // `products` is passed on unparsed. It is JSON text, as the list built for simulated friends
    // below shows.
    const { unique_id, products } = body;
    return { data: world.parties.choose(customer, unique_id, { isChoosing: false, products }) };
  });
  routes.post<typeof changePartyUserStatus>(
    `${service}/user/status`,
    ({ world, customer, body }) => ({
      data: world.parties.comeBack(customer, body.unique_id),
    }),
  );
  routes.post<typeof partyClearGoods>(`${service}/clear/goods`, ({ world, customer, body }) => {
    // The empty text is given explicitly, because leaving `products` out is what `go/choice` does
    // while a customer is still choosing.
    world.parties.choose(customer, body.unique_id, { isChoosing: false, products: '' });
    return null;
  });
  routes.post<typeof partyClearInvalidGoods>(
    `${service}/clear/invalidGoods`,
    ({ world, customer, body }) => {
      // Removes just the listed entries, whereas `clear/goods` empties the customer's whole
      // choice.
      world.parties.drop(customer, body.unique_id, body.uniqueIdList);
      return null;
    },
  );
  routes.post<typeof partyChangeInvalidGoods>(
    `${service}/changeGoods`,
    ({ world, customer, body }) => {
      // Takes a list of changes, so several entries can be exchanged in one request.
      world.parties.replace(customer, body.unique_id, body.change_list);
      return null;
    },
  );
}

function ending(routes: Routes) {
  routes.post<typeof lockPartyOrder>(`${service}/lock`, ({ world, customer, body }) => {
    world.parties.lock(customer, body.unique_id);
    return null;
  });
  routes.post<typeof unlockPartyOrder>(`${service}/un/lock`, ({ world, customer, body }) => {
    world.parties.unlock(customer, body.unique_id);
    return null;
  });
  routes.post<typeof exitPartyOrder>(`${service}/exit`, ({ world, customer, body }) => {
    world.parties.exit(customer, body.unique_id);
    return null;
  });
  // Ids start at 1: the third reason, index 2, gets id 3. The names follow the language of the
  // call.
  routes.get<typeof getPartyCancelEventList>(`${service}/cancelReason`, ({ say }) =>
    reasons.map((reason, index) => ({ id: index + 1, name: say(reason) })),
  );
  routes.post<typeof cancelPartyOrder>(`${service}/cancel`, ({ world, customer, body }) => {
    world.parties.callOff(customer, body.unique_id);
    return null;
  });
}

/** Simulated friends, for trying a group order alone. */
function friends(routes: Routes) {
  routes.control('/parties/:no/friend', (call) => {
    const { parties } = call.world;
    // The party is looked up without a customer, since a control call isn't made by a member of
    // it.
    const party = parties.byId(call.params.no ?? '');
    if (!party) throw new Error(`There is no group order ${call.params.no}`);
    // The friend has to exist before `choose`, which needs a customer to act for. The drink is put
    // into a list and turned into JSON text, the form in which the app sends products. With
    // `isChoosing: false` the friend is done at once.
    const friend = friendFor(call, party);
    const products = JSON.stringify([drinkFor(call, party)]);
    parties.choose(friend, party.uniqueId, { isChoosing: false, products });
  });
}
