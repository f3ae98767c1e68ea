import { listFrom, number, recordOf, text } from '#/utils/shape';
import { apiPath, httpGet, httpPost, readAs } from './client';
import type {
  GrowingMissions,
  MissionGroup,
  MissionMemberInfo,
  MissionRecord,
  MissionReward,
} from './records/mission';

const task = '/memberApi/service-member/vip/task';

const missionIn = recordOf<MissionRecord>({
  memberTask: {
    taskId: '',
    taskName: '',
    taskType: '',
    totalScore: 0,
    totalExperience: 0,
    expType: 0,
    lv3: '',
    forwardTo: '',
  },
  achieveTimes: 0,
  times: number,
  isAchieved: 0,
  isPacked: 0,
  couponUsable: 0,
});

const groupIn = recordOf<MissionGroup>({
  type: '',
  typeIllustrate: text,
  taskAchievedBoList: [missionIn],
  isShow: true,
});

/** A group is known by its place: one that isn't there leaves it empty. */
const groupsIn = listFrom((sent) => groupIn(sent) ?? groupIn({}));

/** A list is taken whatever the code beside it. */
export const missionInfo = () =>
  httpGet(task, {}, false, { keepsNulls: true }).then((answer) =>
    readAs(groupsIn)(Array.isArray(answer.data) ? { ...answer, code: 0 } : answer),
  );

export const missionCenterMember = () => httpGet<MissionMemberInfo>(`${task}/member`);

const growingIn = recordOf<GrowingMissions>({ dataList: [missionIn], pageNum: number });

export const missionGrowingPage = (query: { page: number; size: number }) =>
  httpGet(`${task}/gift/grow`, query).then(readAs((sent) => growingIn(sent ?? {})));

const rewardIn = recordOf<MissionReward>({ score: 0, exp: 0, expType: 0 });

/** It is the member's now, however little the server says of it. */
export const receiveReward = (taskId: string) =>
  httpPost(apiPath(`${task}/award/:taskId`, { taskId })).then(
    readAs((sent) => rewardIn(sent) ?? rewardIn({})),
  );

export const fullGift = () => httpPost(`${task}/gift/star_coupon`);
