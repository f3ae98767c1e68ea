import { filledListOf, inAnyCase, number, orEmpty, recordOf, text } from '#/utils/shape';

/** Experience of the ordinary (0) or the paid membership (1). */
type ExperienceType = 0 | 1;

export interface MissionTask {
  taskId: string;
  taskName: string;
  taskType: string;
  /** Points and experience given as a reward. */
  totalScore: number;
  totalExperience: number;
  expType: ExperienceType;
  /** "2": a check-in. */
  lv3: string;
  /** Page on which the mission can be done: "0" the menu, "1" the member's page. */
  forwardTo: string;
}

export interface MissionRecord {
  memberTask: MissionTask;
  /** How often the mission has been done, and must be done. */
  achieveTimes: number;
  times?: number;
  /** 1: done, and the reward can be collected. */
  isAchieved: 0 | 1;
  /** 1: the reward has been collected. */
  isPacked: 0 | 1;
  /** Number of coupons in the full gift. */
  couponUsable: number;
}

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

/** The server sends four groups in this order: full gift, special, cycle and growing missions. */
export interface MissionGroup {
  type: string;
  typeIllustrate?: string;
  taskAchievedBoList: MissionRecord[];
  /** False: the full gift is under maintenance. */
  isShow: boolean;
}

const groupIn = recordOf<MissionGroup>({
  type: '',
  typeIllustrate: text,
  taskAchievedBoList: [missionIn],
  isShow: true,
});

/** Groups are identified by their position, so a missing one becomes an empty group. */
export const groupsIn = filledListOf(inAnyCase(groupIn));

export interface MissionMemberInfo {
  levelName: string;
  exp: number;
  expMax: number;
  usableScore: number;
  isStar: boolean;
}

export const memberIn = recordOf<MissionMemberInfo>({
  levelName: '--',
  exp: 0,
  expMax: 0,
  usableScore: 0,
  isStar: false,
});

export interface GrowingMissions {
  dataList: MissionRecord[];
  /** Number of pages. */
  pageNum?: number;
}

export const growingIn = orEmpty(
  recordOf<GrowingMissions>({ dataList: [missionIn], pageNum: number }),
);

export interface MissionReward {
  score: number;
  exp: number;
  expType: ExperienceType;
}

export const rewardIn = inAnyCase(recordOf<MissionReward>({ score: 0, exp: 0, expType: 0 }));
