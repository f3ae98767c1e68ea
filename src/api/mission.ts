import { apiPath, httpGet, httpPost, readAs } from './client';
import { groupsIn, growingIn, memberIn, rewardIn } from './records/mission';

const task = '/memberApi/service-member/vip/task';

/** A list counts as success, whatever the response's code. */
export const missionInfo = () =>
  httpGet(task, {}, false, { keepsNulls: true }).then((answer) =>
    readAs(groupsIn)(Array.isArray(answer.data) ? { ...answer, code: 0 } : answer),
  );

export const missionCenterMember = () => httpGet(`${task}/member`).then(readAs(memberIn));

export const missionGrowingPage = (query: { page: number; size: number }) =>
  httpGet(`${task}/gift/grow`, query).then(readAs(growingIn));

export const receiveReward = (taskId: string) =>
  httpPost(apiPath(`${task}/award/:taskId`, { taskId })).then(readAs(rewardIn));

export const fullGift = () => httpPost(`${task}/gift/star_coupon`);
