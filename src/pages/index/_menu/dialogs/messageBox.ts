import { UiFeedback } from '#/adapter/uiFeedback';
import type { PopupRule } from '#/api/records/popup';
import type { ShopRecord } from '#/api/records/shop';
import { serverTime } from '#/api/serverTime';
import { getMessageBoxInfo } from '#/api/user';
import { commonTexts } from '#/texts/common';
import { getDateObject } from '#/utils/timeUtils';

export const PopCase = { CHOOSE_STORE: 0, BUY_SHOP: 1, INTO_STORE: 2 };
export const Position = { INDEX: 0, CODE: 1, SETT: 2, SHOP_LIST: 3 };

/** States of a shop as the popup rules number them. */
export const PopupShopScene = {
  Others: 0,
  OutOfService: 1,
  Busy: 2,
  InService: 3,
  SupportTakeaway: 3,
  ComingSoon: 4,
  BusySupportPreMade: 0,
  TakeawayBusy: 0,
};

type Shop = Partial<ShopRecord>;

interface BoxOptions {
  title?: string;
  content?: string;
  showCancel?: boolean;
  confirmText?: string;
  cancelText?: string;
  confirm?: () => void;
  cancel?: () => void;
  /** Runs if the dialog was closed without a button. */
  close?: () => void;
}

interface BoxQuery {
  /** Case and position, such as "2_0". */
  key: string;
  codeParam?: string;
  modal?: BoxOptions;
  shop: Shop;
}

/**
 * Dialogs whose texts, times and shops the chain configures. The rules load once per run of the
 * app.
 */
export class MessageBoxService {
  private static only?: MessageBoxService;

  static isInstance() {
    MessageBoxService.only ??= new MessageBoxService();
    return MessageBoxService.only;
  }

  private rules?: Promise<Map<string, PopupRule[]>>;

  private async fetchRules() {
    const { code, data } = await getMessageBoxInfo();
    const rules = new Map<string, PopupRule[]>();
    for (const rule of code === 0 && data ? data : []) {
      const { popCase, position } = rule.zolveaPopup ?? {};
      const key = rule.zolveaPopup ? `${popCase}_${position}` : '';
      rules.set(key, [...(rules.get(key) ?? []), rule]);
    }
    return rules;
  }

  /**
   * Returns a function that shows the dialog due at a position, if any. The last matching rule
   * wins.
   */
  async useBox({ key, codeParam = '', modal, shop }: BoxQuery): Promise<(() => void) | undefined> {
    this.rules ??= this.fetchRules();
    const rules = (await this.rules).get(key) ?? [];
    const due = rules.findLast(
      (rule) =>
        this.isMeant(rule, codeParam) &&
        this.isLimitTime(rule) &&
        this.isLimitShop(rule, shop) &&
        this.isLimitShopScene(rule, shop),
    );
    if (!due) return undefined;
    const { title, content } = due.zolveaPopup ?? {};
    return () => this.showModel({ ...modal, title, content, showCancel: true });
  }

  /** Some rules apply only to a given `codeParam`, either plain or as the value of "tips=". */
  private isMeant({ zolveaPopup }: PopupRule, codeParam: string) {
    const word = zolveaPopup?.customizeArgs;
    return !word || word === codeParam || word === codeParam.split('=')[1];
  }

  isLimitTime({ zolveaPopup }: PopupRule) {
    const now = serverTime();
    return (
      !!zolveaPopup &&
      getDateObject(zolveaPopup.publishedAt).getTime() < now &&
      now < getDateObject(zolveaPopup.expiredAt).getTime()
    );
  }

  isLimitShop({ zolveaPopup, shopIds = [] }: PopupRule, { id }: Shop) {
    return String(zolveaPopup?.shopType) === '0' || (id !== undefined && shopIds.includes(id));
  }

  isLimitShopScene({ zolveaPopup }: PopupRule, shop: Shop) {
    const scene = Number(zolveaPopup?.scene);
    return scene === 0 || scene === this.setShopState(shop);
  }

  setShopState(shop: Shop) {
    if (!shop.id || !shop.is_enable) return PopupShopScene.Others;
    if (!shop.is_open) return PopupShopScene.ComingSoon;
    if (shop.is_actived) return PopupShopScene.InService;
    if (!shop.is_busy) return PopupShopScene.OutOfService;
    return shop.is_support_premade ? PopupShopScene.BusySupportPreMade : PopupShopScene.Busy;
  }

  showModel(options: BoxOptions) {
    const { title, content, showCancel, confirmText, cancelText, confirm, cancel, close } = options;
    void UiFeedback.showModal({
      isAboutShop: true,
      title: title || commonTexts.messageBoxTitle,
      content: content || commonTexts.messageBoxContent,
      showCancel,
      confirmText,
      cancelText,
      onConfirmPress: confirm,
      onCancelPress: cancel,
      onClose: close,
    });
  }
}
