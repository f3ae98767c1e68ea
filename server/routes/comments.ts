import type {
  getCommentLabels,
  getOrderComment,
  getOrderItemList,
  getScoreItemList,
  postOrderComment,
} from '#/api/evaluation';
import type { MemberCall, Routes } from '../routes';
import { riderLabels } from '../world/scoreLabels';

const service = '/api/service-order/vip';

const named = ({ world, customer, query }: MemberCall) =>
  world.orders.identified(customer, query.order_id);

export default function commentRoutes(routes: Routes) {
  routes.get<typeof getScoreItemList>(`${service}/comment/scoreItemList`, (call) =>
    call.world.orderComments.scoreItems(named(call), call),
  );
  routes.get<typeof getCommentLabels>(`${service}/comment/comment/label`, ({ say }) => ({
    rider_label: riderLabels(say),
  }));
  routes.get<typeof getOrderItemList>(`${service}/order/item`, (call) =>
    call.world.orderComments.items(named(call), call),
  );
  routes.get<typeof getOrderComment>(`${service}/order/comment`, (call) =>
    call.world.orderComments.of(named(call), call),
  );
  routes.post<typeof postOrderComment>(`${service}/order/comment`, ({ world, customer, body }) => {
    world.orderComments.add(world.orders.identified(customer, body.order_id), body);
    return null;
  });

  routes.control('/comments/:no', ({ world, params, body }) => {
    const order = world.orders.byName(params.no ?? '');
    if (!order) throw new Error(`There is no order ${params.no}`);
    world.orderComments.reply(order, body.text);
  });
}
