import { action, observable } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { checkPhoneBindState, judgeAgreement } from '#/api/member';
import type { ShopRecord } from '#/api/records/shop';
import { getShopBeforeClosed } from '#/api/shop';
import { MessageBoxService, PopCase, Position } from '#/components/menu/messageBox';
import { changePartyShop } from '#/components/menu/party/changePartyShop';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { tabBarState } from '#/framework/tabBarState';
import { LangStore } from '#/lang/langStore';
import { isProduct } from '#/rules/bag/records';
import { tellGoodsKept } from '#/store/bag/notices';
import type { Stores } from '#/store/registry';

const myTab = 4;
const notAccepted = 1251;
const { INTO_STORE } = PopCase;

/** Notices about the shop, shown before the customer orders. Most appear once for each shop. */
export class ShopTips {
  /** An agreement has to be accepted before other notices appear. */
  @observable accessor isAgreementAsked = false;
  /** Notices that may still appear for the current shop. */
  private due = { busy: true, onlyTakeaway: true, arrival: true, warning: true };
  /** Shop whose closing notice the customer has confirmed. */
  private shopBeforeClosedId?: number;
  /** Customer who has no agreement left to accept. */
  private acceptedBy?: number;
  /** The customer knows that their goods stay in the bag. Reset in a shop that sells such goods. */
  private knowsOfGoods = false;

  constructor(
    private readonly stores: Stores,
    private readonly isInView: () => boolean,
    private readonly isParty: boolean,
  ) {}

  /** Called when the customer has changed shops. */
  rearm() {
    this.due = { busy: true, onlyTakeaway: true, arrival: true, warning: true };
  }

  private get bags() {
    return this.stores.shoppingBagStore;
  }

  private get texts() {
    return LangStore.getLang(this.stores.user.lang, 'index');
  }

  private switchShop = () => {
    if (this.isParty) changePartyShop(this.stores);
    else Navigator.to(routes.chooseShop);
  };

  private once(tip: keyof ShopTips['due']) {
    const isDue = this.due[tip];
    this.due[tip] = false;
    return isDue;
  }

  showState() {
    this.showKeptGoods();
    this.showBusyModal();
    this.showBusyPreMadeModal();
    this.showOnlyTakeawayModal();
  }

  /** Where department store goods aren't sold, they stay in the bag but aren't ordered. */
  private showKeptGoods() {
    const { sellsMallGoods, keptMallGoods, shop } = this.bags;
    if (this.isParty) return;
    const isDue = !sellsMallGoods && keptMallGoods.length > 0;
    if (isDue && !this.knowsOfGoods) tellGoodsKept(shop.name);
    this.knowsOfGoods = isDue;
  }

  private showBusyModal() {
    const { shopIsBusy, takeoutAddress, shop } = this.bags;
    if (!shopIsBusy || !this.once('busy')) return;
    const { texts } = this;
    const isUsual = !takeoutAddress && shop.shop_type !== 'VY';
    const words = isUsual
      ? {
          title: texts.index_shop_busy_title_normal_take,
          content: texts.index_shop_busy_tip_take,
        }
      : { title: texts.index_shop_busy_title, content: texts.index_shop_busy_tip };
    const answer = takeoutAddress
      ? { showCancel: false, confirmText: texts.common_i_know }
      : {
          cancelText: texts.index_stay_current,
          confirmText: texts.index_switch_shop,
          onConfirmPress: this.switchShop,
        };
    void UiFeedback.showModal({ ...words, ...answer });
  }

  /** Removes drinks that a busy shop can't make now. `force` shows a notice in any case. */
  showBusyPreMadeModal(force = false) {
    const { shopIsBusyButForPreMade, takeoutAddress, shop } = this.bags;
    if (!shopIsBusyButForPreMade) return;
    const fresh = this.bags
      .bagOf(this.isParty)
      .list.filter((item) => isProduct(item) && item.isPreMade !== 1);
    if (fresh.length) {
      const source = this.isParty ? 'party' : '';
      this.bags.showInvalidProductsTip(fresh, undefined, { notJump: this.isParty, source });
      return;
    }
    if (!force) return;
    const { texts } = this;
    if (takeoutAddress) {
      void UiFeedback.showModal({
        title: texts.index_making_busy,
        content: texts.index_busy_but_for_fresh_tip,
        showCancel: false,
        confirmText: texts.common_i_know,
      });
      return;
    }
    const isUsual = shop.shop_type !== 'VY';
    void UiFeedback.showModal({
      title: isUsual ? texts.index_making_busy_normal : texts.index_making_busy,
      content: isUsual
        ? texts.index_busy_but_for_fresh_tip_normal
        : texts.index_busy_but_for_fresh_tip,
      cancelText: texts.index_switch_shop,
      confirmText: texts.index_go_order,
      onCancelPress: this.switchShop,
    });
  }

  private showOnlyTakeawayModal() {
    // A group order can't change from pickup to delivery.
    if (this.isParty || !this.bags.shopIsOnlyTakeaway || !this.once('onlyTakeaway')) return;
    const { texts } = this;
    void UiFeedback.showModal({
      title: texts.index_shop_only_takeaway,
      content: texts.index_shop_only_takeaway_tip,
      cancelText: texts.index_stay_current,
      confirmText: texts.index_go_takeaway,
      onConfirmPress: () => Navigator.to(routes.shoppingAddress),
    });
  }

  /** Shows messages of the chain to customers entering a shop. `tips` comes from a scanned code. */
  async showBoxes(shop: ShopRecord, tips: unknown) {
    const boxes = MessageBoxService.isInstance();
    const show = async (tip: 'arrival' | 'warning', position: number, codeParam: string) => {
      if (!this.once(tip)) return;
      // biome-ignore lint/correctness/useHookAtTopLevel: no hook of a component.
      const box = await boxes.useBox({ key: `${INTO_STORE}_${position}`, codeParam, shop });
      // If another page is open, the message waits until the customer returns.
      if (this.isInView()) box?.();
      else this.due[tip] = true;
    };
    await show('arrival', Position.CODE, '');
    await show('warning', Position.INDEX, `tips=${tips ?? null}`);
  }

  async checkShopBeforeClosed(shopId: number) {
    if (this.shopBeforeClosedId === shopId) return;
    const { code, data } = await getShopBeforeClosed(shopId);
    if (code !== 0 || !data?.zolveaPopup || !this.isInView()) return;
    void UiFeedback.showModal({
      ...data.zolveaPopup,
      showCancel: false,
      onConfirmPress: () => {
        this.shopBeforeClosedId = shopId;
      },
    });
  }

  /** Marks the profile tab if no phone number is linked. Otherwise checks for a new agreement. */
  async checkBindState() {
    const { customerId } = this.stores.user;
    if (customerId && customerId === this.acceptedBy) return this.agreementSure();
    const { code, data } = await checkPhoneBindState();
    if (code === 0 && Number(data?.status) === 2) return tabBarState.setRedDot(myTab, true);
    const answer = await judgeAgreement(1);
    if (Number(answer.code) === 0) this.acceptedBy = customerId;
    if (Number(answer.code) !== notAccepted) return this.agreementSure();
    this.askForAgreement(true);
  }

  @action private askForAgreement(isWanted: boolean) {
    this.isAgreementAsked = isWanted;
  }

  agreementSure() {
    this.askForAgreement(false);
    AppEvents.getInstance().events.trigger(eventNames.openScreenCouponReFresh);
  }
}
