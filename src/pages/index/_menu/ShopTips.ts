import { action, observable } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { UiFeedback } from '#/adapter/uiFeedback';
import { checkPhoneBindState, judgeAgreement } from '#/api/member';
import type { ShopRecord } from '#/api/records/shop';
import { getShopBeforeClosed } from '#/api/shop';
import { eventNames } from '#/config/names';
import { tabBarState } from '#/framework/tabBarState';
import { isMadeFresh } from '#/rules/bag/records';
import { tellGoodsKept } from '#/store/bag/notices';
import type { Stores } from '#/store/registry';
import { MessageBoxService, PopCase, Position } from './dialogs/messageBox';

const myTab = 4;
const notAccepted = 1251;
const { INTO_STORE } = PopCase;

/** Notices about the shop, shown before the customer orders. Most appear once for each shop. */
export class ShopTips {
  /** An agreement has to be accepted before other notices appear. */
  @observable accessor isAgreementAsked = false;
  /** Notices that may still appear for the current shop. */
  private due = { arrival: true, warning: true };
  /** Shop that the customer has entered last. */
  private enteredShopId?: number;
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
    this.due = { arrival: true, warning: true };
  }

  private get bags() {
    return this.stores.shoppingBagStore;
  }

  private isCurrent(shopId: number) {
    return this.bags.shop.id === shopId;
  }

  private once(tip: keyof ShopTips['due']) {
    const isDue = this.due[tip];
    this.due[tip] = false;
    return isDue;
  }

  showState() {
    this.showKeptGoods();
    this.removeFreshDrinks();
  }

  /** Where department store goods aren't sold, they stay in the bag but aren't ordered. */
  private showKeptGoods() {
    const { sellsMallGoods, keptMallGoods, shop } = this.bags;
    if (this.isParty) return;
    const isDue = !sellsMallGoods && keptMallGoods.length > 0;
    if (isDue && !this.knowsOfGoods) {
      tellGoodsKept(shop.name, () => {
        this.knowsOfGoods = false;
      });
    }
    this.knowsOfGoods = isDue;
  }

  /** Removes drinks that a busy shop can't make now. */
  private removeFreshDrinks() {
    if (!this.bags.shopIsBusyButForPreMade) return;
    const fresh = this.bags.bagOf(this.isParty).list.filter(isMadeFresh);
    const source = this.isParty ? 'party' : '';
    if (fresh.length) {
      this.bags.showInvalidProductsTip(fresh, undefined, { notJump: this.isParty, source });
    }
  }

  /** Shows messages of the chain to customers entering a shop. `tips` comes from a scanned code. */
  async showBoxes(shop: ShopRecord, tips: unknown) {
    if (shop.id !== this.enteredShopId) this.rearm();
    this.enteredShopId = shop.id;
    const boxes = MessageBoxService.isInstance();
    const show = async (tip: 'arrival' | 'warning', position: number, codeParam: string) => {
      if (!this.once(tip)) return;
      const key = `${INTO_STORE}_${position}`;
      // The shop of a group order closes the message, which then appears again after it.
      const close = () => {
        this.due[tip] ||= !this.isCurrent(shop.id);
      };
      // biome-ignore lint/correctness/useHookAtTopLevel: no hook of a component.
      const box = await boxes.useBox({ key, codeParam, shop, modal: { close } });
      // If another page is open, the message waits until the customer returns.
      if (!this.isInView()) this.due[tip] = true;
      else if (this.isCurrent(shop.id)) box?.();
    };
    await show('arrival', Position.CODE, '');
    await show('warning', Position.INDEX, `tips=${tips ?? null}`);
  }

  async checkShopBeforeClosed(shopId: number) {
    if (this.shopBeforeClosedId === shopId) return;
    const { code, data } = await getShopBeforeClosed(shopId);
    if (code !== 0 || !data?.zolveaPopup || !this.isInView() || !this.isCurrent(shopId)) return;
    void UiFeedback.showModal({
      ...data.zolveaPopup,
      isAboutShop: true,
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
