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

/** Groups are identified by their position, so a missing one becomes an empty group. */
const groupsIn = listFrom((sent) => groupIn(sent) ?? groupIn({}));

/** A list counts as success, whatever the response's code. */
export const missionInfo = () =>
  httpGet(task, {}, false, { keepsNulls: true }).then((answer) =>
    readAs(groupsIn)(Array.isArray(answer.data) ? { ...answer, code: 0 } : answer),
  );

export const missionCenterMember = () => httpGet<MissionMemberInfo>(`${task}/member`);

const growingIn = recordOf<GrowingMissions>({ dataList: [missionIn], pageNum: number });

export const missionGrowingPage = (query: { page: number; size: number }) =>
  httpGet(`${task}/gift/grow`, query).then(readAs((sent) => growingIn(sent ?? {})));

const rewardIn = recordOf<MissionReward>({ score: 0, exp: 0, expType: 0 });

/** The reward is granted even if the response has no details. */
export const receiveReward = (taskId: string) =>
  httpPost(apiPath(`${task}/award/:taskId`, { taskId })).then(
    readAs((sent) => rewardIn(sent) ?? rewardIn({})),
  );

export const fullGift = () => httpPost(`${task}/gift/star_coupon`);
