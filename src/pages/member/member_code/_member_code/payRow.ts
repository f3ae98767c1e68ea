import { money } from '#/adapter/money';
import type { PrepaidAccounts } from '#/api/records/wallet';
import { LangStore } from '#/lang/langStore';
import type { Texts } from '#/lang/texts';
import { memberCodeTexts } from '#/texts/memberCode';

export enum MemberCodePayType {
  GIFT_CARD,
  WALLET,
  NOTHING,
}

/** The account that the customer can pay with at the till. */
export interface PayRow {
  type: MemberCodePayType;
  payTitle?: string;
  balanceLabel?: string;
  giftCardTipText?: string;
  isCanPay: boolean;
}

const usable = 0;
const frozen = 1;

/** `accounts` is undefined while they are unknown. */
export function payRowOf(
  accounts: PrepaidAccounts | undefined,
  texts: Texts<'member_code'>,
): PayRow {
  if (accounts?.giftCard?.accountState === usable) {
    const amount = money(accounts.giftCard.balance, 'CNY', 'sent');
    return {
      type: MemberCodePayType.GIFT_CARD,
      payTitle: memberCodeTexts.giftCardTotal,
      balanceLabel: LangStore.template(memberCodeTexts.balance, { amount }),
      giftCardTipText: memberCodeTexts.giftCardTip,
      isCanPay: true,
    };
  }
  if (accounts?.cashStorage?.accountState === frozen) {
    return {
      type: MemberCodePayType.WALLET,
      payTitle: memberCodeTexts.wallet,
      balanceLabel: texts.member_code_account_freeze,
      isCanPay: false,
    };
  }
  return {
    type: MemberCodePayType.NOTHING,
    payTitle: texts.member_code_use_gift_card,
    balanceLabel: accounts && texts.member_code_not_gift_card,
    isCanPay: false,
  };
}
