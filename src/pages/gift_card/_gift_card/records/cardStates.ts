import { colors } from '#/config/colors';
import type { Texts } from '#/lang/texts';

/** How the state of a card is displayed. */
export interface CardState {
  text: keyof Texts<'vopp'>;
  color: string;
  /** Background of the tag. */
  ground?: string;
  /** Icon on the card's detail page. */
  icon?: string;
}

/** By the server's state codes. */
type CardStates = Partial<Record<number | string, CardState>>;

const done = '/img/common/success_circle_icon.png';
const { ink, link, quiet, red, hint } = colors;

const inactive: CardState = { text: 'vopp_card_status_unactive', color: red, ground: '#FFF4F4' };
const active: CardState = { text: 'vopp_card_status_actived', color: ink };
const giving: CardState = {
  text: 'vopp_card_status_giving',
  color: link,
  ground: hint,
  icon: '/img/common/active_icon_wait.png',
};
const given: CardState = { text: 'vopp_card_status_send_out', color: ink, icon: done };
const expired: CardState = { text: 'vopp_card_status_expired', color: quiet };
const invalid: CardState = { text: 'vopp_card_status_unValided', color: quiet };
const cancelled: CardState = { text: 'vopp_card_status_cancelled', color: quiet };

/** State of a card that has just been bought. */
export const bought: CardState = { text: 'vopp_card_gift_buy_succ', color: ink, icon: done };

export const finished = 1;

/** States of a purchase, regardless of the state of the card. */
export const purchaseStates: CardStates = {
  [finished]: { text: 'vopp_card_gift_buy_finish', color: ink, icon: done },
  4: { text: 'vopp_card_status_refunding', color: ink, icon: '/img/common/wait_status_icon.png' },
  5: { text: 'vopp_card_status_refunded', color: ink, icon: done },
};

/** Whether the card of an order exists. The server may leave out its number. */
export const isBought = ({ cardNo, state }: { cardNo: string; state: number }) =>
  !!cardNo || state in purchaseStates;

export const receivedStatusConfig = {
  R_UNACTIVE: 0,
  R_ACTIVED: 1,
  R_EXPIRED: 2,
  R_CANCELLED: 3,
  R_GIVING: 4,
  R_SENDE_OUT: 5,
} as const;

export const sendStatusConfig = { S_GIVING: 0, S_SENDE_OUT: 1 } as const;

export const receivedStates: CardStates = {
  [receivedStatusConfig.R_UNACTIVE]: inactive,
  [receivedStatusConfig.R_ACTIVED]: active,
  [receivedStatusConfig.R_EXPIRED]: expired,
  [receivedStatusConfig.R_CANCELLED]: invalid,
  [receivedStatusConfig.R_GIVING]: giving,
  [receivedStatusConfig.R_SENDE_OUT]: given,
};

export const sentStates: CardStates = {
  [sendStatusConfig.S_GIVING]: giving,
  [sendStatusConfig.S_SENDE_OUT]: given,
};

/** States of the cards in the purchase history. */
export const purchaseStatusConfig: CardStates = {
  0: inactive,
  1: active,
  2: giving,
  3: given,
  4: expired,
  5: cancelled,
  6: cancelled,
};
