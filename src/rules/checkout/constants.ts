import type { ModalOptions } from '#/adapter/uiFeedback';
import { colors } from '#/config/colors';
import type { Texts } from '#/lang/texts';
import { checkoutTexts } from '#/texts/checkout';

type SettlementTexts = Texts<'settlement'>;

const wordedCodes = [
  1102, 1104, 1105, 1108, 1201, 1212, 1242, 1302, 1304, 1305, 1306, 1307, 1703, 1710, 2812, 2813,
  2814, 2815, 2816, 2817, 2818, 2819,
] as const;

export const settResultCode = (texts: SettlementTexts): Partial<Record<number, string>> => ({
  ...Object.fromEntries(wordedCodes.map((code) => [code, texts[`sett_order_code_${code}`]])),
  1109: checkoutTexts.addressUnserved,
});

/** What a button of a prompt does. */
export type Lead =
  /** Opens the menu, or the page below in a group order. */
  | 'menu'
  /** Replaces the checkout by the list of shops, where a group order gets its new one, too. */
  | 'chooseShop'
  /** Like `chooseShop`, but goes to the page below in a group order. */
  | 'otherShop'
  | 'reloadPeriods'
  /** Empties the customer's own bags and opens the menu tab, or the page below in a group order. */
  | 'clearBag';

export interface Prompt {
  modal: ModalOptions;
  /** Without an action, the button only closes the prompt. */
  confirm?: Lead;
  cancel?: Lead;
}

export function settPrompt(texts: SettlementTexts) {
  const confirmColor = colors.gold;
  const known = { confirmColor, showCancel: false, confirmText: texts.common_know };
  const confirmShop = {
    confirmColor,
    title: texts.index_index_confirm_shop,
    cancelText: texts.sett_btn_cut_store,
    confirmText: texts.sett_btn_want_order,
  };
  return {
    isMakeBusy: {
      modal: {
        confirmColor,
        title: texts.sett_tip_title_make_busy,
        content: texts.sett_tip_make_busy,
        cancelText: texts.sett_btn_reelect,
        confirmText: texts.sett_btn_cut_store,
      },
      confirm: 'chooseShop',
      cancel: 'menu',
    },
    isShopBusy: { modal: { ...known, content: texts.sett_tip_store_busy } },
    isManyShop: {
      modal: {
        confirmColor,
        title: texts.sett_tip_title_affirm_store,
        content: texts.sett_tip_many_shop,
        cancelText: texts.sett_btn_change_store,
        confirmText: texts.sett_btn_isOk_store,
      },
      cancel: 'chooseShop',
    },
    isCloseShop: {
      modal: {
        ...known,
        title: texts.common_hint,
        content: texts.sett_tip_close_store,
        confirmText: texts.sett_btn_cut_store,
      },
      confirm: 'chooseShop',
    },
    isInvalidShop: {
      modal: { ...known, content: texts.sett_tip_invalid_shop },
      confirm: 'menu',
    },
    isAirportStore: {
      modal: { ...confirmShop, content: texts.sett_tip_domestic_airport },
      cancel: 'otherShop',
    },
    isHighTrainShop: {
      modal: { ...confirmShop, content: texts.sett_tip_high_speed_station },
      cancel: 'otherShop',
    },
    isNoAppointment: {
      modal: {
        title: texts.common_hint,
        content: texts.sett_tip_no_appointment,
        cancelText: texts.index_stay_shop_current,
        confirmText: texts.sett_btn_cut_store,
      },
      confirm: 'otherShop',
    },
    /** The caller adds the names of the products. */
    isSkuNoAppointment: { modal: { ...known, title: texts.common_hint } },
    isAppointmentTimeOver: {
      modal: { ...known, title: texts.common_hint, content: texts.sett_tip_appoint_time_over },
      confirm: 'reloadPeriods',
    },
    default: { modal: known },
  } satisfies Record<string, Prompt>;
}
