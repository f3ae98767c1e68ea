import { colors } from '#/config/colors';
import type { Texts } from '#/lang/texts';

/** How a card stands, in a word. */
export interface CardState {
  text: keyof Texts<'vopp'>;
  color: string;
  /** Of its tag. */
  ground?: string;
}

/** By the server's number. */
export type CardStates = Partial<Record<number | string, CardState>>;

const inactive = {
  text: 'vopp_card_status_unactive',
  color: colors.red,
  ground: '#FBEBEB',
} as const;
const active = { text: 'vopp_card_status_actived', color: colors.ink } as const;
const giving = {
  text: 'vopp_card_status_giving',
  color: colors.link,
  ground: colors.hint,
} as const;
const given = { text: 'vopp_card_status_send_out', color: colors.ink } as const;
const expired = { text: 'vopp_card_status_expired', color: colors.quiet } as const;
const invalid = { text: 'vopp_card_status_unValided', color: colors.quiet } as const;
const cancelled = { text: 'vopp_card_status_cancelled', color: colors.quiet } as const;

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

export const purchaseStatusConfig: CardStates = {
  0: inactive,
  1: active,
  2: giving,
  3: given,
  4: expired,
  5: cancelled,
  6: cancelled,
};
