import { observable, observableRef, runInAction } from 'mobx';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import {
  GetRoutePassParamSingleton,
  handed,
  type RoutePassParams,
} from '#/adapter/routePassParams';
import { UiFeedback } from '#/adapter/uiFeedback';
import {
  cancelPartyOrder,
  getPartyCancelEventList,
  goPartyAddGoods,
  goPartyMenu,
  partyClearGoods,
} from '#/api/party';
import { asMember } from '#/components/login/asMember';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { choiceOf, type Items } from '#/rules/bag/changes';
import { storedTea } from '#/store/bag/storedShapes';
import { recordOf } from '#/utils/shape';
import { partyPack, type RoomPage } from './context';
import type { RoomMember } from './members';
import type { Room } from './Room';
import type { RoomShop } from './RoomShop';

export interface CancelReason {
  id: number;
  name: string;
}

/** Milliseconds after a copy in which another tap still counts as part of a double tap. */
const copyPause = 300;

const unsentIn = recordOf<NonNullable<RoutePassParams['unsentDrinks']>>(
  { no: '', drinks: storedTea, unselected: storedTea },
  'unselected',
);

/** Drinks with their number and price, as a text that can be compared. */
const contentOf = (drinks: Items) =>
  drinks
    .flatMap((item) =>
      Array<string>(item.quantity).fill(`${choiceOf(item)} ${item.price.originPrice}`),
    )
    .sort()
    .join();

/** Handles the taps of the members and the master, one at a time. */
export class RoomActions {
  @observable accessor isShowDropupModal = false;
  @observable accessor cancelRefusal = '';
  @observableRef accessor cancelReasonList: CancelReason[] = [];

  private clickLock = false;
  private copiedAt = 0;

  constructor(
    private readonly page: RoomPage,
    private readonly room: Room,
    private readonly shop: RoomShop,
  ) {}

  private get texts() {
    return partyPack(this.page);
  }

  private get id() {
    return { unique_id: this.room.no };
  }

  /** Shows that a tap is handled, and ignores others meanwhile. */
  private async alone(run: () => Promise<unknown>) {
    if (this.clickLock) return;
    this.clickLock = true;
    try {
      await asMember(this.page.stores.user, () => waiting(this.texts.common_loading, run()));
    } finally {
      this.clickLock = false;
    }
  }

  private get bags() {
    return this.page.stores.shoppingBagStore;
  }

  // All members

  /**
   * What the customer has left in the menu, for example because the master was at the checkout. It is still there when
   * they enter the group order again.
   */
  private get unsent() {
    const left = handed('unsentDrinks', unsentIn);
    return left?.no === this.room.no ? left : undefined;
  }

  private keep(drinks?: Items, unselected: Items = []) {
    GetRoutePassParamSingleton().unsentDrinks = { no: this.room.no, drinks, unselected };
  }

  /**
   * Called after each change of the group order's bag, so that a reload loses nothing, and after it was sent. What the
   * shop can't make for a while comes back to the menu, unless the customer has changed something since.
   */
  keepUnsent = () => {
    const { bags, room } = this;
    const { partyBagList, selectedPartyShoppingBagList: selected } = bags;
    if (bags.choosingFor !== room.no || bags.bagOf(true).isAdapting) return;
    const unselected = partyBagList.filter((item) => !selected.includes(item));
    // What was sent can still change on another phone.
    const isSent = !bags.hasSentUnheard && contentOf(selected) === contentOf(room.mineBagList);
    this.keep(isSent ? undefined : selected, unselected);
  };

  forgetUnsent = () => {
    this.bags.choosingFor = undefined;
    this.keep();
  };

  /** Opens the menu with the drinks that the customer has chosen so far. */
  goPageOfMenu = () =>
    this.alone(async () => {
      const answer = await this.room.updateMembersBy(goPartyMenu(this.id));
      if (!this.page.isInView()) return;
      if (answer.code !== 0) return this.room.handleRefusal(answer);
      const { drinks = this.room.mineBagList, unselected } = this.unsent ?? {};
      this.bags.setPartyBagList(drinks, this.room.no, unselected);
      Navigator.to(url(routes.partyMenu, { shopId: this.room.order?.shopId }));
    });

  /** Adds another member's drinks to those of the customer. */
  onClickCopyProductsList = ({ productsList }: RoomMember) => {
    // A fast server answers between the two taps of a double tap.
    if (Date.now() - this.copiedAt < copyPause) return;
    return this.alone(async () => {
      const { room, bags } = this;
      const copies = productsList.map((item) => ({ ...item, uId: room.mine?.userId }));
      bags.setPartyBagList([...room.mineBagList, ...copies]);
      const products = JSON.stringify(bags.selectedPartyShoppingBagList);
      const answer = await room.updateMembersBy(goPartyAddGoods({ ...this.id, products }));
      if (answer.code !== 0) return room.handleRefusal(answer);
      this.copiedAt = Date.now();
      const { drinks, unselected } = this.unsent ?? {};
      // Whoever has left meanwhile may have gone on from what was sent.
      if (drinks && this.page.isInView()) this.keep([...drinks, ...copies], unselected);
      tell(this.texts.party_add_success);
    });
  };

  clearList = async () => {
    const { party_clear_title: title, common_cancel, common_confirm } = this.texts;
    const isSure = await askModal({
      title,
      cancelText: common_cancel,
      confirmText: common_confirm,
    });
    if (!isSure) return;
    await this.alone(async () => {
      const answer = await partyClearGoods(this.id);
      if (answer.code !== 0) return this.room.handleRefusal(answer);
      // Whoever has left meanwhile may be choosing again.
      if (this.page.isInView()) this.forgetUnsent();
      await this.room.checkChange();
    });
  };

  onClickExitOrder = () => {
    const { party_exit_order_title: title, party_exit_order, party_exit_none } = this.texts;
    void UiFeedback.showModal({
      title,
      cancelText: party_exit_order,
      confirmText: party_exit_none,
      onCancelPress: () => void this.alone(this.room.exitOrder),
    });
  };

  // The master

  onInvalidGoods = () =>
    this.alone(async () => {
      const { room, shop } = this;
      if (room.order) await shop.lookAgain(room.order);
      // All sold-out drinks may be sold again.
      if (!shop.invalidGoodsList.length) return;
      const answer = await shop.clearInvalid();
      if (answer.code !== 0) return this.room.tellIfBusy(answer);
      tell(this.texts.party_clear_success);
      await this.room.checkChange();
    });

  onClickCancelButton = () =>
    this.alone(async () => {
      const answer = await getPartyCancelEventList(this.id);
      if (answer.code !== 0) return this.room.tellIfBusy(answer);
      runInAction(() => {
        this.cancelReasonList = answer.data ?? [];
        this.cancelRefusal = '';
        this.isShowDropupModal = true;
      });
    });

  closeCancelSheet = () =>
    runInAction(() => {
      this.isShowDropupModal = false;
    });

  onSetCancelOrder = (reason?: CancelReason) =>
    this.alone(async () => {
      // Screen readers wouldn't read out the same refusal twice.
      runInAction(() => {
        this.cancelRefusal = '';
      });
      const order = { ...this.id, ...(reason && { cancel_reason: [reason.id] }) };
      const { code } = await cancelPartyOrder(order);
      if (code !== 0) {
        return runInAction(() => {
          this.cancelRefusal = this.texts.common_request_error ?? '';
        });
      }
      this.closeCancelSheet();
      this.room.leave();
    });

  changeShop = async () => {
    const { party_update_shop_tips_title, party_update_shop_tips_content } = this.texts;
    const isSure = await askModal({
      title: party_update_shop_tips_title,
      content: party_update_shop_tips_content,
    });
    if (isSure) this.shop.selectShop();
  };

  changeAddress = async () => {
    const { party_update_address_tips_title, party_update_address_tips_content } = this.texts;
    const isSure = await askModal({
      title: party_update_address_tips_title,
      content: party_update_address_tips_content,
    });
    if (isSure) Navigator.to(url(routes.shoppingAddress, { isParty: 1, partyId: this.room.no }));
  };
}
