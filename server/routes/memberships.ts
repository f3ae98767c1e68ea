import type {
  checkPayNewSuccess,
  getMemberActivity,
  payMemberCardJava,
  postMemberUpgrade,
} from '#/api/member';
import { cdnOf, type Routes } from '../routes';

const service = '/api/service-member/vip/member-card';

export default function membershipRoutes(routes: Routes) {
  routes.get<typeof getMemberActivity>(`${service}/menu`, (call) =>
    call.world.memberCards.offer(call.customer, { say: call.say, cdn: cdnOf(call) }),
  );
  routes.post<typeof payMemberCardJava>(
    '/api/service-order/vip/order/create/membership-card',
    ({ world, customer, body }) => ({
      order_no: world.memberCards.order(customer, body.apiOrderSubmitForm?.total_fee).no,
    }),
  );
  routes.get<typeof checkPayNewSuccess>(`${service}/order-status`, ({ world, customer, query }) =>
    world.memberCards.statusOf(customer, query.no ?? ''),
  );
  routes.post<typeof postMemberUpgrade>(`${service}/welfare-upgrade`, ({ world, customer }) => {
    world.memberships.upgrade(customer);
    return null;
  });

  routes.control('/memberships', ({ world, body: { phone, zone, ...terms } }) =>
    world.memberships.grant(world.customers.named({ phone, zone }), terms),
  );
}
