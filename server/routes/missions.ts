import type {
  fullGift,
  missionCenterMember,
  missionGrowingPage,
  missionInfo,
  receiveReward,
} from '#/api/mission';
import type { Routes } from '../routes';

const service = '/api/service-member/vip/task';

export default function missionRoutes(routes: Routes) {
  routes.get<typeof missionInfo>(service, ({ world, customer, say }) =>
    world.missions.of(customer, say),
  );
  routes.get<typeof missionCenterMember>(`${service}/member`, ({ world, customer }) => {
    const { levenName, levelExp, levelExpMax, isStar, starLevelExp, starLevelExpMax } =
      customer.club;
    return {
      levelName: levenName,
      exp: isStar ? starLevelExp : levelExp,
      expMax: isStar ? starLevelExpMax : levelExpMax,
      usableScore: world.points.of(customer),
      isStar,
    };
  });
  // The list above already contains these missions.
  routes.get<typeof missionGrowingPage>(`${service}/gift/grow`, () => ({
    dataList: [],
    pageNum: 1,
  }));
  routes.post<typeof receiveReward>(`${service}/award/:taskId`, ({ world, customer, params }) =>
    world.missions.receive(customer, Number(params.taskId)),
  );
  routes.post<typeof fullGift>(`${service}/gift/star_coupon`, ({ world, customer }) =>
    world.missions.receiveGift(customer),
  );
}
