/** 1: experience of the paid membership, 0: of the ordinary one. */
type ExperienceType = 0 | 1;

export interface MissionTask {
  taskId: string;
  taskName: string;
  taskType: string;
  /** Rewards: points and experience. */
  totalScore: number;
  totalExperience: number;
  expType: ExperienceType;
  /** "2": a check-in. */
  lv3: string;
  /** Where it can be done: "0" the menu, "1" the member's page. */
  forwardTo: string;
}

export interface MissionRecord {
  memberTask: MissionTask;
  /** How often it was done, and must be done. */
  achieveTimes: number;
  times?: number;
  /** 1: done, the reward waits. */
  isAchieved: 0 | 1;
  /** 1: the reward was received. */
  isPacked: 0 | 1;
  /** Coupons that the full gift brings. */
  couponUsable: number;
}

/** The server sends four, in this order: the full gift, special, cycle and growing missions. */
export interface MissionGroup {
  type: string;
  typeIllustrate?: string;
  taskAchievedBoList: MissionRecord[];
  /** False: the full gift is under maintenance. */
  isShow: boolean;
}

export interface MissionMemberInfo {
  levelName: string;
  exp: number;
  expMax: number;
  usableScore: number;
  isStar: boolean;
}

export interface GrowingMissions {
  dataList: MissionRecord[];
  /** Number of pages. */
  pageNum?: number;
}

export interface MissionReward {
  score: number;
  exp: number;
  expType: ExperienceType;
}
