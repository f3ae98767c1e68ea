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
import { oneceRunFunction } from '#/utils/asyncUtil';
import { partyPack, type RoomPage } from './context';
import { type RoomMember, roomMembers } from './members';

// Response codes
const joinedAlready = 4015;
const inAnother = 4005;
const unavailable = 4028;
const over = 4014;
const closed = 4;

/** Texts for the response codes after which the group order can't go on. */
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

/** The group order on the page, kept up to date with the server. */
export class Room {
  @observableRef accessor order: PartyOrder | undefined;
  /** Undefined until the members are loaded. */
  @observableRef accessor memberList: RoomMember[] | undefined;
  /** The failed response, if the group order can't be loaded or updated. */
  @observableRef accessor obstacle: ApiResponse | undefined;

  /** Version of the state that is shown. Empty if it isn't the latest. */
  private verNo = '';
  private isJoined = false;
  /** The latest state couldn't be loaded. */
  private hasMissed = false;
  /** The customer has been told that the group order is over. */
  private isDone = false;
  /** The customer has been led to another page. */
  private isEnd = false;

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

  /** The master has gone to the checkout but hasn't ordered. They may have left it again. */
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
      // While another page is in view, only store the failure. The customer sees it on coming back.
      return this.page.isInView() ? this.handleFailure(answer) : this.setObstacle(answer);
    }
    this.isJoined = true;
    await this.checkChange();
    // The server may still count the customer as choosing, if they closed the app in the menu.
    await this.changeUserStatus();
  };

  /**
   * Asks only for the version at first, and loads the group order if it has changed. Returns false
   * if that fails.
   */
  checkChange = oneceRunFunction(async () => {
    if (!this.isJoined || this.isDone || this.isEnd) return true;
    await this.look();
    return !this.hasMissed;
  });

  /** Loads the group order at the next check, even if it hasn't changed. */
  distrust() {
    this.verNo = '';
  }

  private async look() {
    const answer = await checkPartyChange(this.no);
    if (!this.isPresent) return;
    if (answer.code !== 0) return this.noteFailure(answer);
    const { status = 0, change = '' } = answer.data ?? {};
    if (status === 3) return this.endIfOver(over);
    if (status === 4) return this.endIfOver(closed);
    // The server sends 0 if it doesn't know the version.
    const marker = Number(change) === 0 ? '' : change;
    if (marker && marker === this.verNo && status === this.partyStatus) return this.setObstacle();
    this.verNo = '';
    if (await this.load()) this.verNo = marker;
  }

  /** Returns whether the latest state is shown. */
  private async load(): Promise<boolean> {
    const isAwaited = this.page.awaits('members');
    const [detail, choices] = await Promise.all([
      selectPartyOrderNo(this.no),
      getPartyOrderGoods(this.no),
    ]);
    if (!this.isPresent || !isAwaited()) return false;
    const { data: order } = detail;
    if (detail.code !== 0 || !order) {
      this.handleFailure(detail);
      return false;
    }
    if (choices.code !== 0 || !choices.data) {
      this.noteFailure(choices);
      return false;
    }
    const { data: members } = choices.data;
    this.setObstacle();
    if (this.partyStatus === 1 && order.status === 0) tell(partyTexts.unlocked);
    this.setOrder(order);
    this.sortMemberList(members);
    if (!this.openMadeOrder(order)) this.onLoad();
    return members.length > 0;
  }

  private setOrder(order: PartyOrder) {
    runInAction(() => {
      this.order = order;
    });
    this.page.stores.user.setPartyOrder(order);
  }

  /** Applies a change that the app knows before the server's next state arrives. */
  change(change: Partial<PartyOrder>) {
    if (this.order) this.setOrder({ ...this.order, ...change });
  }

  /** Opens the order's own page once the order has been made. Returns whether it has. */
  private openMadeOrder({ status, orderNo, isMaster, uniqueId }: PartyOrder) {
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

  leave = () => {
    if (!this.page.isInView()) return;
    this.isEnd = true;
    Navigator.tab(routes.menu);
  };

  private get isPresent() {
    return !this.isEnd && this.page.isInView();
  }

  /** Ignores an empty list once members are known: a group order has at least one. */
  sortMemberList = (members?: PartyMember[]) => {
    if (!members || (!members.length && this.memberList)) return;
    runInAction(() => {
      this.memberList = roomMembers(members);
    });
  };

  /** Shows the members that a response contains. */
  async updateMembersBy(request: Promise<ApiResponse<PartyMembers>>) {
    const isAwaited = this.page.awaits('members');
    const answer = await request;
    if (answer.code === 0 && isAwaited()) this.sortMemberList(answer.data?.data);
    return answer;
  }

  /** Tells the server that the customer has come back from the menu without adding anything. */
  changeUserStatus = async () => {
    if (this.mine?.status !== 1) return;
    await this.updateMembersBy(changePartyUserStatus({ unique_id: this.no }));
  };

  exitOrder = async () => {
    const answer = await exitPartyOrder({ unique_id: this.no });
    if (answer.code === 0) this.leave();
    else this.handleRefusal(answer);
  };

  // Failures

  private setObstacle(obstacle?: ApiResponse) {
    this.hasMissed = !!obstacle;
    runInAction(() => {
      this.obstacle = obstacle;
    });
  }

  private handleFailure(answer: ApiResponse) {
    if (!this.endIfOver(answer.code)) this.noteFailure(answer);
  }

  /** Shows a failure to update only if it happens twice in a row, or if it needs a login. */
  private noteFailure(answer: ApiResponse) {
    if (this.hasMissed || !this.memberList || asksForLogin(answer.code)) this.setObstacle(answer);
    this.hasMissed = true;
  }

  /** If the group order is over, tells the customer and opens the menu. Returns false otherwise. */
  private endIfOver = (answered: ApiResponse['code']): boolean => {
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

  /** Tells the customer that their change was refused, or that the group order is over. */
  handleRefusal = ({ code, msg }: ApiResponse) => {
    if (!this.endIfOver(code)) tell(msg || partyPack(this.page).common_request_error);
  };

  /** Tells the customer only if the server was busy or didn't respond. */
  tellIfBusy = ({ code, msg }: ApiResponse) => {
    if (isBusy(code) && !this.isDone && this.isPresent) tell(msg);
  };
}
