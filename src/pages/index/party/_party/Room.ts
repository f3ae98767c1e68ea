import { computed, observableRef, runInAction } from 'mobx';
import { askModal, tell } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { type ApiResponse, asksForLogin, isBusy } from '#/api/client';
import {
  changePartyUserStatus,
  checkPartyChange,
  exitPartyOrder,
  getPartyOrderGoods,
  joinPartyOrderNo,
  selectPartyOrderNo,
} from '#/api/party';
import type { PartyMember, PartyMembers, PartyOrder } from '#/api/records/party';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { freshCupsOf, originPriceOf } from '#/rules/bag/prices';
import { partyTexts } from '#/texts/party';
import { partyPack, type RoomPage } from './context';
import { type RoomMember, roomMembers } from './members';

const joinedAlready = 4015;
const inAnother = 4005;
const unavailable = 4028;
const over = 4014;
const closed = 4;

/** Codes that end the room, and what the customer is told. */
const endings = {
  4004: 'party_join_error_tips_a',
  4027: 'party_join_error_tips_a',
  [over]: 'party_join_error_tips_e',
  [closed]: 'party_join_error_tips_c',
  4008: 'party_join_error_tips_c',
  4013: 'party_join_error_tips_d',
} as const;
const isEnding = (code: number): code is keyof typeof endings => code in endings;

const toastShown = 2000;

/** A group order as the server has it, for as long as somebody looks at it. */
export class Room {
  @observableRef accessor order: PartyOrder | undefined;
  /** Undefined until the server has named them. */
  @observableRef accessor memberList: RoomMember[] | undefined;
  /** Why there is nothing to show, or nothing new. */
  @observableRef accessor obstacle: ApiResponse | undefined;

  /** Of the state that is shown; empty: it isn't the latest. */
  private verNo = '';
  private isJoined = false;
  private checkIng = false;
  private hasMissed = false;
  /** The customer was told that it is over. */
  private isDone = false;
  /** Another page has taken the room's place. */
  private isEnd = false;

  /** `onLoad` hears of each state that is loaded. */
  constructor(
    private readonly page: RoomPage,
    readonly no: string,
    private readonly onLoad: () => void,
  ) {}

  get partyStatus() {
    return this.order?.status;
  }

  get isMaster() {
    return !!this.order?.isMaster;
  }

  get isTakeaway() {
    return !!this.order?.addressId;
  }

  /** The master has gone to the checkout, and may have left it since. */
  get isAwaitingOrder() {
    return this.partyStatus === 1 && !this.order?.orderNo;
  }

  get isShowLock() {
    return this.isMaster && this.isAwaitingOrder;
  }

  @computed get mine() {
    return this.memberList?.find(({ isMine }) => isMine);
  }

  @computed get bagList() {
    return this.memberList?.flatMap(({ productsList }) => productsList) ?? [];
  }

  get mineBagList() {
    return this.mine?.productsList ?? [];
  }

  @computed get totalPrice() {
    return originPriceOf(this.bagList);
  }

  @computed get minePrice() {
    return originPriceOf(this.mineBagList);
  }

  @computed get noPreMadeTotalCount() {
    return freshCupsOf(this.bagList);
  }

  /** Somebody is choosing. */
  get memberAction() {
    return !!this.memberList?.some(({ status }) => status === 1);
  }

  joinPartyOrder = async () => {
    const isAwaited = this.page.awaits('join');
    this.setObstacle();
    const answer = await joinPartyOrderNo({ unique_id: this.no });
    if (!isAwaited() || this.isEnd) return;
    const code = Number(answer.code);
    if (code === inAnother) return this.leaveFor(routes.partyDafault);
    if (code !== 0 && code !== joinedAlready) {
      // Behind another page nothing is told: the customer finds it when they come back.
      return this.page.isInView() ? this.fail(answer) : this.setObstacle(answer);
    }
    this.isJoined = true;
    await this.checkChange();
    // Whoever closed the app while choosing is back, too.
    await this.changeUserStatus();
  };

  /** Asks the small question, and for everything when something has changed. */
  checkChange = async () => {
    if (!this.isJoined || this.checkIng || this.isDone || this.isEnd) return;
    this.checkIng = true;
    await this.look();
    this.checkIng = false;
  };

  private async look() {
    const answer = await checkPartyChange(this.no);
    if (!this.isPresent) return;
    if (answer.code !== 0) return this.miss(answer);
    const { status = 0, change = '' } = answer.data ?? {};
    if (status === 3) return this.errorEvent(over);
    if (status === 4) return this.errorEvent(closed);
    // A 0 tells nothing.
    const marker = Number(change) === 0 ? '' : change;
    if (marker && marker === this.verNo && status === this.partyStatus) return this.setObstacle();
    this.verNo = '';
    if (await this.load()) this.verNo = marker;
  }

  /** False: what is shown isn't the latest. */
  private async load(): Promise<boolean> {
    const isAwaited = this.page.awaits('members');
    const [detail, goods] = await Promise.all([
      selectPartyOrderNo(this.no),
      getPartyOrderGoods(this.no),
    ]);
    if (!this.isPresent || !isAwaited()) return false;
    const { data: order } = detail;
    if (detail.code !== 0 || !order) {
      this.fail(detail);
      return false;
    }
    if (goods.code !== 0 || !goods.data) {
      this.miss(goods);
      return false;
    }
    const { data: members } = goods.data;
    this.setObstacle();
    if (this.partyStatus === 1 && order.status === 0) tell(partyTexts.unlocked);
    this.setOrder(order);
    this.sortMemberList(members);
    if (!this.handOver(order)) this.onLoad();
    return members.length > 0;
  }

  private setOrder(order: PartyOrder) {
    runInAction(() => {
      this.order = order;
    });
    this.page.stores.user.setPartyOrder(order);
  }

  /** What is known already of the next state. */
  change(change: Partial<PartyOrder>) {
    if (this.order) this.setOrder({ ...this.order, ...change });
  }

  /** True: the order is made, and has a page of its own. */
  private handOver({ status, orderNo, isMaster, uniqueId }: PartyOrder) {
    if (status === 2) this.leaveFor(url(routes.partyOrderDetail, { id: uniqueId }));
    else if (status === 1 && orderNo && isMaster) {
      this.leaveFor(url(routes.teaOrderDetail, { orderNo }));
    }
    return this.isEnd;
  }

  private leaveFor(address: string) {
    if (!this.page.isInView()) return;
    this.isEnd = true;
    Navigator.redirect(address);
  }

  /** The customer goes on with the menu. */
  leave = () => {
    if (!this.page.isInView()) return;
    this.isEnd = true;
    Navigator.tab(routes.menu);
  };

  private get isPresent() {
    return !this.isEnd && this.page.isInView();
  }

  /** Nobody named: nothing new is known. The room has one member at least. */
  sortMemberList = (members: PartyMember[] = []) => {
    if (!members.length && this.memberList) return;
    runInAction(() => {
      this.memberList = roomMembers(members);
    });
  };

  /** For what answers with the members. */
  async follow(question: Promise<ApiResponse<PartyMembers>>) {
    const isAwaited = this.page.awaits('members');
    const answer = await question;
    if (answer.code === 0 && isAwaited()) this.sortMemberList(answer.data?.data);
    return answer;
  }

  /** The customer has come back without having added anything. */
  changeUserStatus = async () => {
    if (this.mine?.status !== 1) return;
    await this.follow(changePartyUserStatus({ unique_id: this.no }));
  };

  exitOrder = async () => {
    const answer = await exitPartyOrder({ unique_id: this.no });
    if (answer.code === 0) this.leave();
    else this.refuse(answer);
  };

  // What goes wrong

  private setObstacle(obstacle?: ApiResponse) {
    this.hasMissed = !!obstacle;
    runInAction(() => {
      this.obstacle = obstacle;
    });
  }

  private fail(answer: ApiResponse) {
    if (!this.errorEvent(answer.code)) this.miss(answer);
  }

  /** Ends no room. A single answer that is missing is made up for by the next one. */
  private miss(answer: ApiResponse) {
    if (this.hasMissed || !this.memberList || asksForLogin(answer.code)) this.setObstacle(answer);
    this.hasMissed = true;
  }

  /** True: the customer is told that the room is over, and goes back to the menu. */
  errorEvent = (answered: ApiResponse['code']): boolean => {
    const code = Number(answered);
    if (this.isDone || !this.isPresent) return true;
    const texts = partyPack(this.page);
    if (code === unavailable) {
      tell(texts.party_error_tips, toastShown);
      this.page.after(toastShown, this.leave);
    } else if (isEnding(code)) {
      const title = texts[endings[code]];
      void askModal({ title, showCancel: false, confirmText: texts.common_know }).then(this.leave);
    } else return false;
    this.isDone = true;
    return true;
  };

  /** Of what the customer has tapped: what doesn't end the room is told all the same. */
  refuse = ({ code, msg }: ApiResponse) => {
    if (!this.errorEvent(code)) tell(msg || partyPack(this.page).common_request_error);
  };

  /** Of what leaves the room as it was: a refusal is no news, a server that isn't heard is. */
  stay = ({ code, msg }: ApiResponse) => {
    if (isBusy(code) && !this.isDone && this.isPresent) tell(msg);
  };
}
