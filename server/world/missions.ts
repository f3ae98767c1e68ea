/*
 * Works out how far a customer has come with a fixed list of tasks, and pays out their rewards.
 * Progress isn't stored: it is counted anew from the orders and the customer's record whenever it
 * is needed. What is stored is which rewards were claimed and how many orders were used up for
 * free drinks. The overview for the app and the claims share the same counting and the same period
 * starts, so both agree on what is done.
 */
import type { MissionGroup, MissionRecord, MissionReward } from '#/api/records/mission';
import { type Call, Refusal, type Sent } from '../routes';
import { type Wording, words } from '../wording';
import type { Customer } from './customers';
import { freeDrink } from './memberGifts';
import { isRefunded } from './refunds/refund';
import { clockIn } from './shops/places';
import type { Subjects, World } from './world';

type Period = 'day' | 'week' | 'ever';

interface Mission {
  id: number;
  name: Wording;
  group: 'special' | 'cycle' | 'growing';
  period: Period;
  times: number;
  points: number;
  experience: number;
  /** "0": the button opens the menu, "1": it opens the member's page. */
  forwardTo: '0' | '1';
  isCheckIn?: boolean;
  /**
   * Returns how often the task was done from `since`, in milliseconds, until now. The mission is
   * done when this reaches `times`.
   */
  doneBy: (world: World, customer: Customer, since: number) => number;
}

/**
 * Unpaid orders drop out even when `since` is 0, as an undefined `paidAt` becomes NaN and fails
 * the comparison. Canceled and refunded orders don't count, so a later refund lowers the number.
 */
const ordersSince = ({ orders, refunds }: World, customer: Customer, since: number) =>
  orders
    .everyones()
    .filter((order) => order.customer === customer && Number(order.paidAt) >= since)
    .filter((order) => !order.canceledAt && !isRefunded(refunds.of(order)));

const countOrders: Mission['doneBy'] = (world, customer, since) =>
  ordersSince(world, customer, since).length;

/**
 * Ids must be unique: `receive` finds a mission by its id, and `rewarded` remembers claims under
 * it.
 */
const missions: Mission[] = [
  {
    id: 11,
    name: words('填写生日', '填寫生日', 'Tell us your birthday', '誕生日を登録'),
    group: 'special',
    period: 'ever',
    ...{ times: 1, points: 20, experience: 0, forwardTo: '1' },
    doneBy: (_, { record }) => (record.birthday ? 1 : 0),
  },
  {
    id: 21,
    name: words('每日签到', '每日簽到', 'Check in today', '今日のチェックイン'),
    group: 'cycle',
    period: 'day',
    ...{ times: 1, points: 2, experience: 0, forwardTo: '1' },
    isCheckIn: true,
    // Claiming the reward is the check-in itself, so this is always done. The limit of one a day
    // comes from `receive`.
    doneBy: () => 1,
  },
  {
    id: 22,
    name: words('本周下单', '本週下單', 'Order this week', '今週のご注文'),
    group: 'cycle',
    period: 'week',
    ...{ times: 3, points: 30, experience: 20, forwardTo: '0' },
    doneBy: countOrders,
  },
  {
    id: 31,
    name: words('累计下单', '累計下單', 'Order again and again', '累計のご注文'),
    group: 'growing',
    period: 'ever',
    ...{ times: 10, points: 100, experience: 50, forwardTo: '0' },
    doneBy: countOrders,
  },
];

const groups: { group: Mission['group']; name: Wording; tip?: Wording }[] = [
  { group: 'special', name: words('特别任务', '特別任務', 'Special missions', 'スペシャル') },
  {
    group: 'cycle',
    name: words('日常任务', '日常任務', 'Day by day', 'デイリー'),
    tip: words('每日、每周更新', '每日、每週更新', 'New each day and week', '毎日・毎週更新'),
  },
  { group: 'growing', name: words('成长任务', '成長任務', 'Milestones', 'ステップアップ') },
];

const fullGiftName = words('满赠福利', '滿單獎賞', 'Order rewards', '注文回数特典');
/**
 * Also the answer to an unknown mission id and to a second claim in the same period.
 */
const notDone = words(
  '任务尚未完成',
  '任務尚未完成',
  "This mission isn't done yet",
  'ミッションはまだ完了していません',
);

const day = 86_400_000;
/** Orders needed for a free drink. The two highest levels of the paid membership need fewer. */
const ordersForGift = (stars: number) => ({ 5: 10, 6: 5 })[stars] ?? 20;

/** Tasks for which members get points. */
class Missions {
  /** Start of the period for which each mission was last rewarded, by mission id. */
  private rewarded = new WeakMap<Customer, Map<number, number>>();
  /** Number of orders that have already counted towards a free drink. */
  private counted = new WeakMap<Customer, number>();

  constructor(private world: World) {}

  /**
   * Periods follow the calendar in China for all customers. On a Wednesday at 15:00, `day` started
   * 15 hours ago, and `week` started (3 + 6) % 7 = 2 days before that, on Monday. A Sunday goes
   * back 6 days. `ever` starts at 0.
   */
  private startOf(period: Period) {
    const now = this.world.clock.now();
    const local = clockIn('CN', now);
    const midnight = now - (local.getTime() % day);
    if (period === 'day') return midnight;
    return period === 'week' ? midnight - ((local.getUTCDay() + 6) % 7) * day : 0;
  }

  /**
   * Stores a new map at once; otherwise a claim written into it would be lost.
   */
  private rewardsOf(customer: Customer) {
    const rewards = this.rewarded.get(customer) ?? new Map<number, number>();
    this.rewarded.set(customer, rewards);
    return rewards;
  }

  private record(mission: Mission, customer: Customer, say: Call['say']): Sent<MissionRecord> {
    const { id, name, period, times, points, experience, isCheckIn, forwardTo } = mission;
    const since = this.startOf(period);
    const done = mission.doneBy(this.world, customer, since);
    // No reset is needed when a period ends, as its successor has another start than the one
    // stored. The start of `ever` stays 0, so such a mission can be claimed once.
    const isPacked = this.rewardsOf(customer).get(id) === since;
    return {
      memberTask: {
        taskId: id,
        taskName: say(name),
        taskType: mission.group,
        totalScore: points,
        totalExperience: experience,
        expType: 0,
        lv3: isCheckIn ? '2' : '',
        forwardTo,
      },
      // A check-in counts once its reward is claimed.
      achieveTimes: isCheckIn && !isPacked ? 0 : done,
      times,
      isAchieved: done >= times ? 1 : 0,
      isPacked: isPacked ? 1 : 0,
      couponUsable: 0,
    };
  }

  /**
   * Takes the orders that earlier gifts used up off the total of all time.
   */
  private giftProgress(customer: Customer) {
    return {
      achieveTimes: countOrders(this.world, customer, 0) - (this.counted.get(customer) ?? 0),
      times: ordersForGift(customer.record.star_level),
    };
  }

  of(customer: Customer, say: Call['say']): Sent<MissionGroup[]> {
    const fullGift: Sent<MissionGroup> = {
      type: say(fullGiftName),
      isShow: true,
      taskAchievedBoList: [
        {
          memberTask: {
            taskId: 1,
            taskName: say(fullGiftName),
            taskType: 'gift',
            totalScore: 0,
            totalExperience: 0,
            expType: 0,
            lv3: '',
            forwardTo: '0',
          },
          ...this.giftProgress(customer),
          couponUsable: 1,
          isAchieved: 0,
          isPacked: 0,
        },
      ],
    };
    return [
      fullGift,
      ...groups.map(({ group, name, tip }) => ({
        type: say(name),
        typeIllustrate: tip && say(tip),
        isShow: true,
        taskAchievedBoList: missions
          .filter((mission) => mission.group === group)
          .map((mission) => this.record(mission, customer, say)),
      })),
    ];
  }

  /** Gives a mission's reward, once for each period. */
  receive(customer: Customer, id: number): MissionReward {
    const mission = missions.find((other) => other.id === id);
    const since = this.startOf(mission?.period ?? 'ever');
    const rewards = this.rewardsOf(customer);
    const isDone = mission && mission.doneBy(this.world, customer, since) >= mission.times;
    // An unknown id leaves `isDone` undefined and ends here, too. The checks come before the first
    // change, so a refused claim leaves no trace.
    if (!isDone || rewards.get(id) === since) throw new Refusal(4001, notDone);
    rewards.set(id, since);
    const { points, experience } = mission;
    this.world.points.add(customer, { source: 'mission', points });
    this.world.levels.gain(customer, experience);
    return { score: points, exp: experience, expType: 0 };
  }

  receiveGift(customer: Customer) {
    const { achieveTimes, times } = this.giftProgress(customer);
    if (achieveTimes < times) throw new Refusal(4001, notDone);
    // Adds `times`, not the whole progress, so that surplus orders carry over. At star level 6
    // with 12 orders, a drink uses 5 and leaves 7, enough for another one at once; after that 2
    // remain.
    this.counted.set(customer, (this.counted.get(customer) ?? 0) + times);
    this.world.coupons.give(customer, freeDrink);
    return this.giftProgress(customer);
  }
}

declare module './world' {
  interface World {
    missions: Missions;
  }
}

export default { missions: (world) => new Missions(world) } satisfies Subjects;
