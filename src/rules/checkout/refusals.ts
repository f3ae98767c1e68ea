import type { ModalOptions } from '#/adapter/uiFeedback';
import type { ApiResponse } from '#/api/client';
import type { ShortStock } from '#/api/records/checkout';
import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';
import { checkoutTexts } from '#/texts/checkout';
import { type Prompt, settPrompt, settResultCode } from './constants';

type SettlementTexts = Texts<'settlement'>;

type Refusal = { toast: string | undefined } | Prompt;

const withTexts = ({ modal, ...leads }: Prompt, texts: ModalOptions): Prompt => ({
  modal: { ...modal, ...texts },
  ...leads,
});

/** Refusals whose text doesn't depend on the order. */
function refusals(texts: SettlementTexts): Partial<Record<number, Refusal>> {
  const prompts = settPrompt(texts);
  const worded = settResultCode(texts);
  const notice = (content: string | undefined, title?: string) =>
    withTexts(prompts.default, { title, content });
  const soldOut: Refusal = { ...notice(worded[1307]), confirm: 'menu' };
  const changed: Refusal = { ...notice(checkoutTexts.productsChanged), confirm: 'clearBag' };
  return {
    600: { toast: texts.common_network_error },
    1102: { toast: worded[1102] },
    1109: { toast: worded[1109] },
    1151: soldOut,
    1152: withTexts(prompts.isNoAppointment, { content: texts.sett_tip_time_no_appointment }),
    1153: prompts.isNoAppointment,
    1154: prompts.isAppointmentTimeOver,
    1159: {
      ...notice(checkoutTexts.deliveryFeeWrongTip, checkoutTexts.deliveryFeeWrong),
      confirm: 'menu',
    },
    1201: prompts.isCloseShop,
    1212: prompts.isShopBusy,
    1242: prompts.isMakeBusy,
    1302: prompts.isInvalidShop,
    1304: prompts.isInvalidShop,
    1305: prompts.isInvalidShop,
    1306: prompts.isInvalidShop,
    1307: soldOut,
    10301: changed,
    10302: changed,
    10303: changed,
    10304: changed,
    10305: changed,
  };
}

function shortStock(texts: SettlementTexts, goods: readonly ShortStock[]): Prompt {
  const lines = goods.map(({ skuName, stock }) =>
    stock > 0
      ? together(skuName, texts.sett_only_over, stock, texts.sett_over_jian)
      : together(skuName, texts.sett_sell_out),
  );
  const modal = {
    title: texts.sett_order_1307_title,
    content: LangStore.template(texts.sett_being_not_enough, { pruduct: lines.join('\n') }),
    confirmText: texts.common_i_know,
  };
  return { ...withTexts(settPrompt(texts).default, modal), confirm: 'menu' };
}

export function orderRefusal(
  { code, msg, shortStock: goods }: ApiResponse & { shortStock?: ShortStock[] },
  texts: SettlementTexts,
): Refusal {
  const number = Number(code);
  const prompts = settPrompt(texts);
  if (number === 1151 && goods?.length) return shortStock(texts, goods);
  if (number === 1150) {
    const content = LangStore.template(texts.sett_tip_product_unappoint, { productStr: msg });
    return { ...withTexts(prompts.isSkuNoAppointment, { content }), confirm: 'reloadPeriods' };
  }
  const known = refusals(texts)[number];
  if (known) return known;
  const content = settResultCode(texts)[number] || msg || texts.common_error;
  const notice = withTexts(prompts.default, { content });
  return [1111, 1135].includes(number) ? { ...notice, confirm: 'menu' } : notice;
}
