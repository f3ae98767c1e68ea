import { action, computed, observable, observableRef } from 'mobx';
import type {
  MemberActivityRecord,
  OrderActivityRecord,
  ProductActivity,
} from '#/api/records/activity';
import { isFreeCups } from '#/rules/bag/freeCups';

export const productDiscountOf = (activities: readonly MemberActivityRecord[]) =>
  activities.find(({ type }): boolean => Number(type) === 2) as ProductActivity | undefined;

/** Member and order activities of the current shop's menu. */
export class ActivityStore {
  @observableRef accessor orderActivities: OrderActivityRecord[] = [];
  @observableRef accessor memberActivities: MemberActivityRecord[] = [];
  @observable accessor isMemberActivityAvailable = true;

  /** Deal that gives a free cup for a number of paid ones. */
  @computed get activeCupFreeActivity() {
    return this.orderActivities.find(isFreeCups);
  }

  @computed get memberActivity() {
    return productDiscountOf(this.memberActivities) ?? null;
  }

  @action setOrderActivities(activities: OrderActivityRecord[]) {
    this.orderActivities = activities;
  }

  @action setMemberActivities(activities: MemberActivityRecord[]) {
    this.memberActivities = activities;
  }
}
