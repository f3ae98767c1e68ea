import { action, observableRef } from 'mobx';
import { View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { track } from '#/api/analytics';
import { type ApiResponse, asksForLogin, isTurnedAway, readAs } from '#/api/client';
import {
  fullGift,
  missionCenterMember,
  missionGrowingPage,
  missionInfo,
  receiveReward,
} from '#/api/mission';
import type { GrowingMissions, MissionGroup, MissionRecord } from '#/api/records/mission';
import { coverInUseIn, type DefaultThemeInfo } from '#/api/records/theme';
import { logInAndGoOn } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { PagedList } from '#/kit/PagedList';
import { PagedRecords } from '#/kit/PagedRecords';
import { together } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { getStorage } from '#/platform/storageUtil';
import { memberTexts } from '#/texts/member';
import { MissionFullGift } from './_mission_center/MissionFullGift';
import { MissionHeader } from './_mission_center/MissionHeader';
import { checkIn, MissionItem } from './_mission_center/MissionItem';
import { rewardText } from './_mission_center/rewardText';

/** Pages where missions can be completed, by `forwardTo`. */
const places: Record<string, string> = { 0: routes.menu, 1: routes.my };

const reports = {
  ENGAGE_TASK: '参与任务',
  RECEVIE_REWARD: '领取任务奖励',
  FINISH_TASK: '完成任务',
} as const;

const pageSize = 10;
const keyOf = ({ memberTask }: MissionRecord) => memberTask.taskId;
/** Missions without an id can't be claimed. */
const missionsOf = (missions: MissionRecord[] = []) => missions.filter(keyOf);

export default class MissionCenterPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  /** In the server's order: full gift, special, cycle and growing missions. */
  @observableRef accessor groups: readonly MissionGroup[] = [];
  private readonly member = this.answerTo(missionCenterMember);
  @observableRef accessor cover: DefaultThemeInfo | undefined;
  private isClaiming = false;

  /** The missions of the growing group, followed by those that the server sends page by page. */
  readonly growing = new PagedRecords<MissionRecord>(async (page, size) => {
    const [answer, groups] = await Promise.all([
      missionGrowingPage({ page, size }),
      page === 1 ? this.loadGroups() : undefined,
    ]);
    if (groups && groups.code !== 0) return { ...groups, data: undefined };
    const listed = missionsOf(groups?.data?.[3]?.taskAchievedBoList);
    // The group's own missions are shown even if the pages fail.
    if (answer.code !== 0 && groups && !this.growing.records.length) {
      return { code: 0, data: { records: listed, pages: 1 } };
    }
    return readAs(({ dataList, pageNum: pages }: GrowingMissions) => {
      const isNew = (mission: MissionRecord) =>
        !listed.some((other) => keyOf(other) === keyOf(mission));
      return { records: [...listed, ...missionsOf(dataList).filter(isNew)], pages };
    })(answer);
  }, keyOf);

  override componentDidMount() {
    this.setTitle(() => this.texts('mission_center').mission_center);
    this.onCustomerChange(() => {
      this.forget();
      void this.growing.restart();
    });
  }

  override componentDidShow() {
    void this.load();
    void this.readCover();
  }

  private load = () => {
    void this.member.load();
    return this.growing.refresh();
  };

  private async loadGroups(): Promise<ApiResponse<MissionGroup[]>> {
    const answer = await missionInfo();
    if (answer.code === 0) this.setGroups(answer.data ?? []);
    return answer;
  }

  private async readCover() {
    const isAwaited = this.awaits('cover');
    const key = localStorageKeys.themeConfig;
    const cover = await getStorage(key, coverInUseIn);
    if (isAwaited()) this.setCover(cover ?? undefined);
  }

  @action private setGroups(groups: readonly MissionGroup[]) {
    this.groups = groups;
  }

  @action private setCover(cover: DefaultThemeInfo | undefined) {
    this.cover = cover;
  }

  @action private forget() {
    this.ignores('cover', 'claim');
    this.groups = [];
    this.cover = undefined;
  }

  private report(name: keyof typeof reports, { memberTask }: MissionRecord) {
    const { taskName: taskName_var, taskType: taskType_var } = memberTask;
    track(IEventName[name], reports[name], { taskName_var, taskType_var });
  }

  private go = (mission: MissionRecord) => {
    this.report('ENGAGE_TASK', mission);
    const place = places[mission.memberTask.forwardTo];
    if (place) Navigator.tab(place);
  };

  /** Looks the mission up in the latest data. */
  private isClaimable(mission: MissionRecord) {
    const {
      isPacked,
      isAchieved,
      achieveTimes,
      times = 0,
    } = [
      ...this.groups.flatMap(({ taskAchievedBoList }) => taskAchievedBoList),
      ...this.growing.records,
    ].find((other) => keyOf(other) === keyOf(mission)) ?? mission;
    return !isPacked && (!!isAchieved || achieveTimes >= times);
  }

  /**
   * Claims one reward at a time. Reloads everything afterwards, because a reward can complete
   * another mission.
   */
  private async claim<T>(
    mission: MissionRecord,
    ask: () => Promise<ApiResponse<T>>,
    textOf: (data: T | undefined) => string | undefined,
    failure: string | undefined,
  ) {
    if (this.isClaiming) return;
    this.isClaiming = true;
    const isAwaited = this.awaits('claim');
    const texts = this.texts('mission_center');
    const { code, data } = await waiting(texts.common_loading, ask());
    this.isClaiming = false;
    if (!isAwaited()) return;
    const again = () => void this.claim(mission, ask, textOf, failure);
    if (this.isInView && asksForLogin(code)) return logInAndGoOn(this.user, again);
    if (isTurnedAway(code)) return tell(failure);
    void this.member.load();
    const refreshed = this.growing.refresh();
    if (code === 0) {
      tell(textOf(data), 2000);
      this.report('RECEVIE_REWARD', mission);
      if (mission.memberTask.lv3 === checkIn) this.report('ENGAGE_TASK', mission);
      return this.report('FINISH_TASK', mission);
    }
    await refreshed;
    // The reward may have been claimed in another window, or its response was lost.
    if (isAwaited() && this.isClaimable(mission)) tell(failure);
  }

  private receive = (mission: MissionRecord) => {
    const texts = this.texts('mission_center');
    const { member_level_vy, common_member } = this.texts('my');
    const ordinary = together(member_level_vy, common_member);
    void this.claim(
      mission,
      () => receiveReward(mission.memberTask.taskId),
      (received) => (received && rewardText(received, ordinary)) || texts.common_success,
      memberTexts.rewardFailed,
    );
  };

  private receiveGift = () => {
    const [mission] = this.groups[0]?.taskAchievedBoList ?? [];
    const {
      mission_center_full_gift_receive_toast: success,
      mission_center_full_gift_receive_fail_toast: failure,
    } = this.texts('mission_center');
    if (mission) void this.claim(mission, fullGift, () => success, failure);
  };

  private row = (mission: MissionRecord) => (
    <View style={styles.rows}>
      <MissionItem item={mission} onGo={this.go} onReceive={this.receive} />
    </View>
  );

  private title = ({ type, typeIllustrate }: MissionGroup) => (
    <Block title={type} tip={typeIllustrate} style={styles.head} />
  );

  private renderAbove() {
    const [gift, special, cycle, growing] = this.groups;
    return (
      <>
        <MissionHeader member={this.member.data} cover={this.cover} />
        {gift && <MissionFullGift group={gift} onReceive={this.receiveGift} />}
        {[special, cycle].map(
          (group) =>
            group?.type &&
            missionsOf(group.taskAchievedBoList).length > 0 && (
              <View key={group.type}>
                {this.title(group)}
                {missionsOf(group.taskAchievedBoList).map((mission) => (
                  <View key={keyOf(mission)}>{this.row(mission)}</View>
                ))}
              </View>
            ),
        )}
        {growing?.type && this.growing.records.length > 0 && this.title(growing)}
      </>
    );
  }

  /** A list of a single page has no line at its end. */
  private renderEnd() {
    if (this.growing.records.length <= pageSize) return <View style={styles.foot} />;
    return <NoMoreLine text={this.texts('mission_center').mission_center_growing_nomore} />;
  }

  render() {
    return (
      <LoginWrapper resMainData={this.growing.obstacle} onReLoad={this.load}>
        <PagedList
          list={this.growing}
          ListHeaderComponent={this.renderAbove()}
          renderItem={this.row}
          empty={<View />}
          end={this.renderEnd()}
        />
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  head: { marginTop: 8 },
  rows: { paddingHorizontal: 16, backgroundColor: '#fff' },
  foot: { height: 40 },
});
