import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { type ApiResponse, isTurnedAway } from '#/api/client';
import { getPartyOrderGoods, lockPartyOrder, unlockPartyOrder } from '#/api/party';
import { asMember } from '#/components/login/asMember';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import { isDelivered } from '#/rules/checkout/obstacles';
import { holdAgainstMenu } from '#/store/bag/presentMenu';
import { menuTexts } from '#/texts/menu';
import { partyPack, type RoomPage } from './context';
import { type RoomMember, roomMembers } from './members';
import type { Room } from './Room';
import type { RoomShop } from './RoomShop';
import { shopQuestion } from './shopQuestions';

/** The last one to lock a group order. A master who has left may have come back and locked it again. */
let latest: Settling | undefined;

/** Takes the master to the checkout with the drinks of all members. */
export class Settling {
  private isRunning = false;

  constructor(
    private readonly page: RoomPage,
    private readonly room: Room,
    private readonly shop: RoomShop,
  ) {}

  private get texts() {
    return partyPack(this.page);
  }

  onClickSettlement = async () => {
    const { order } = this.room;
    if (this.isRunning || !order) return;
    this.isRunning = true;
    await waiting(this.texts.common_loading, this.shop.lookAgain(order));
    this.isRunning = false;
    if (!this.page.isInView()) return;
    if (this.shop.invalidGoodsList.length) tell(this.texts.party_invalid_goods_tips);
    else this.checkPartyShopStatus();
  };

  private checkPartyShopStatus() {
    const { shop } = this.page.stores.shoppingBagStore;
    const question = shopQuestion(this.page, shop, {
      isTakeaway: this.room.isTakeaway,
      selectShop: this.shop.selectShop,
      goOn: this.checkMemberIsDone,
    });
    if (question) void UiFeedback.showModal(question);
    else this.checkMemberIsDone();
  }

  private checkMemberIsDone = () => {
    const { texts, room, shop } = this;
    if (!shop.info) return;
    if (!shop.isWithinLimit) return tell(cupTip(texts, room, shop));
    const confirm = texts.party_settement_confirm;
    void UiFeedback.showModal({
      title: texts.party_settement_check,
      ...(room.memberAction
        ? {
            content: texts.party_settement_text_warn,
            cancelText: confirm,
            confirmText: texts.party_settement_wait,
            onCancelPress: () => void this.goSettememtPage(),
          }
        : {
            content: texts.party_settement_text,
            cancelText: texts.party_settement_cancel,
            confirmText: confirm,
            onConfirmPress: () => void this.goSettememtPage(),
          }),
    });
  };

  goSettememtPage = () => asMember(this.page.stores.user, () => this.settle());

  private async settle() {
    if (this.isRunning) return;
    this.isRunning = true;
    const isReady = await waiting(this.texts.common_loading, this.prepare());
    this.isRunning = false;
    if (!isReady || !this.page.isInView()) return;
    // Otherwise the checkout would show only the goods of an unfinished direct purchase.
    this.page.stores.shoppingBagStore.setMallFusionImmediatelyBuyBagList([]);
    Navigator.to(url(routes.settlement, { isParty: 1 }));
  }

  /** Locks the group order before reading the drinks, so that nobody changes them. */
  private async prepare(): Promise<boolean> {
    const { room, page } = this;
    const id = { unique_id: room.no };
    if (!room.order || !(await this.shop.isUpToDate(room.order))) {
      tell(this.texts.common_request_error);
      return false;
    }
    latest = this;
    const lock = await lockPartyOrder(id);
    if (!page.isInView()) return this.letGo();
    if (lock.code !== 0) {
      await this.handleRefusal(lock);
      return false;
    }
    room.change({ status: 1 });
    const answer = await room.updateMembersBy(getPartyOrderGoods(room.no));
    // The bag may hold the master's own drinks by now.
    if (!page.isInView()) return this.letGo();
    if (answer.code !== 0 || !answer.data) tell(this.texts.common_request_error);
    else if (await this.fillBag(roomMembers(answer.data.data))) return true;
    if (!page.isInView()) return this.letGo();
    await this.unlock();
    return false;
  }

  /** The master has left before the checkout. Even a lock without a response may hold back the others. */
  private async letGo() {
    if (latest === this) await unlockPartyOrder({ unique_id: this.room.no });
    return false;
  }

  /** Returns false if the drinks can't be ordered. The master is then told why. */
  private async fillBag(members: RoomMember[]) {
    const { page, room, shop } = this;
    const { shoppingBagStore: bags } = page.stores;
    const chosen = members.flatMap(({ productsList }) => productsList);
    if (chosen.some(shop.isOutdated)) {
      tell(this.texts.party_invalid_goods_tips);
      return false;
    }
    bags.setPartyBagList(chosen.map((item) => shop.sold(item)));
    const bag = bags.bagOf(true);
    // The only member with drinks may have left since the master's tap.
    if (!bag.list.length) {
      tell(this.texts.party_nothing);
      return false;
    }
    await bag.offers.withdrawUnearned();
    if (!page.isInView()) return false;
    if (bag.noPreMadeTotalCount > (shop.info?.limitCup ?? 0)) {
      tell(cupTip(this.texts, bag, shop));
      return false;
    }
    const gone = await holdAgainstMenu(page.stores, true, { isShared: true });
    if (!page.isInView()) return false;
    if (room.isTakeaway && !bag.list.every(isDelivered)) {
      tell(this.texts.party_invalid_goods_tips);
      return false;
    }
    if (!bag.isChecked) tell(menuTexts.pricesUnknown);
    return bag.isChecked && !gone.length;
  }

  unLockOrder = () => asMember(this.page.stores.user, () => this.unlock());

  private async unlock() {
    const answer = await unlockPartyOrder({ unique_id: this.room.no });
    if (answer.code !== 0) return this.handleRefusal(answer);
    this.room.change({ status: 0 });
    await this.room.checkChange();
  }

  /** Checks the group order first, as the order may have been made in another window. */
  private async handleRefusal(answer: ApiResponse) {
    if (!isTurnedAway(answer.code)) await this.room.checkChange();
    this.room.tellIfBusy(answer);
  }
}

/** Tells how many cups the shop makes for one order, and how many were chosen. */
export const cupTip = (
  { party_cup_tips }: ReturnType<typeof partyPack>,
  { noPreMadeTotalCount: cup }: Pick<Room, 'noPreMadeTotalCount'>,
  { info }: RoomShop,
) => LangStore.template(party_cup_tips, { cuplit: info?.limitCup ?? 0, cup });
