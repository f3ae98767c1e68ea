import { observable, observableRef, runInAction } from 'mobx';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import {
  cancelPartyOrder,
  getPartyCancelEventList,
  goPartyAddGoods,
  goPartyMenu,
  partyClearGoods,
  partyClearInvalidGoods,
} from '#/api/party';
import { asMember } from '#/components/login/asMember';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import type { TeaBagItem } from '#/rules/bag/records';
import { partyPack, type RoomPage } from './context';
import type { RoomMember } from './members';
import type { Room } from './Room';
import type { RoomShop } from './RoomShop';

export interface CancelReason {
  id: number;
  name: string;
}

/** What the members and their master can do with the group order, one thing at a time. */
export class RoomActions {
  @observable accessor isShowDropupModal = false;
  /** Why the group order can't be cancelled. */
  @observable accessor cancelRefusal = '';
  @observableRef accessor cancelReasonList: CancelReason[] = [];

  private clickLock = false;
  private isAtMenu = false;
  /** Chosen there and not handed over: the master was at the checkout, or the customer turned back. */
  private unsent: readonly TeaBagItem[] = [];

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

  /** Taps while something is under way begin nothing else. */
  private async alone(run: () => Promise<unknown>) {
    if (this.clickLock) return;
    this.clickLock = true;
    try {
      await asMember(this.page.stores.user, run);
    } finally {
      this.clickLock = false;
    }
  }

  private get bags() {
    return this.page.stores.shoppingBagStore;
  }

  // Everybody

  /** The room is in view again. */
  keepUnsent() {
    if (this.isAtMenu) this.unsent = this.bags.partyBagList;
    this.isAtMenu = false;
  }

  forgetUnsent = () => {
    this.unsent = [];
  };

  /** To the menu, with what the customer has chosen so far. */
  goPageOfMenu = () =>
    this.alone(async () => {
      const answer = await this.room.follow(goPartyMenu(this.id));
      if (!this.page.isInView()) return;
      if (answer.code !== 0) return this.room.refuse(answer);
      this.bags.setPartyBagList(this.unsent.length ? this.unsent : this.room.mineBagList);
      this.isAtMenu = true;
      Navigator.to(url(routes.partyMenu, { shopId: this.room.order?.shopId }));
    });

  /** The same as another member, besides what the customer has chosen. */
  onClickCopyProductsList = ({ productsList }: RoomMember) =>
    this.alone(async () => {
      const { room, bags } = this;
      const copies = productsList.map((item) => ({ ...item, uId: room.mine?.userId }));
      bags.setPartyBagList([...room.mineBagList, ...copies]);
      const products = JSON.stringify(bags.selectedPartyShoppingBagList);
      const answer = await room.follow(goPartyAddGoods({ ...this.id, products }));
      if (answer.code !== 0) return room.refuse(answer);
      if (this.unsent.length) this.unsent = [...this.unsent, ...copies];
      tell(this.texts.party_add_success);
    });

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
      if (answer.code !== 0) return this.room.refuse(answer);
      this.forgetUnsent();
      await this.room.checkChange();
    });
  };

  onClickExitOrder = () => {
    const { party_exit_order_title: title, party_exit_order, party_exit_none } = this.texts;
    void UiFeedback.showModal({
      title,
      cancelText: party_exit_order,
      confirmText: party_exit_none,
      onCancelPress: (isPressed) => isPressed && void this.alone(this.room.exitOrder),
    });
  };

  // The master

  onInvalidGoods = () =>
    this.alone(async () => {
      const uniqueIdList = this.shop.invalidGoodsList.map(({ uniqueId }) => uniqueId);
      const answer = await partyClearInvalidGoods({ ...this.id, uniqueIdList });
      if (answer.code !== 0) return this.room.stay(answer);
      tell(this.texts.party_clear_success);
      await this.room.checkChange();
    });

  onClickCancelButton = () =>
    this.alone(async () => {
      const question = getPartyCancelEventList(this.id);
      const answer = await waiting(this.texts.common_loading, question);
      if (answer.code !== 0) return this.room.stay(answer);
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
