import type { MemberClubInfo, UserInfo } from '#/api/records/member';

/** A member, or a guest who came through the messenger and has given no phone number yet. */
export interface Customer {
  record: UserInfo;
  club: MemberClubInfo;
  /** Calling code of the phone number; for others, that of the country whose language they use. */
  zone: string;
  /** Codes of the app's features that are turned on for this customer. */
  features: string[];
  weChat?: string;
  /** When the customer became a member; for guests, when they first logged in. */
  joinedAt: number;
}

/** Phone numbers without a calling code belong to the mainland. */
export type Contact =
  | { phone: string; zone?: string; email?: undefined }
  | { email: string; phone?: undefined; zone?: undefined };

export const mainland = '86';

/** Recipient of text messages and mails: "+86 13800000001" or an e-mail address. */
export const addressOf = ({ phone, zone, email }: Contact) =>
  phone ? `+${zone || mainland} ${phone}` : String(email);

export const isFromMainland = ({ zone }: Customer) => zone === mainland;

/** Share of the delivery fee that a member pays, by number of stars. */
const starShares = [1, 1, 0.9, 0.7, 0.5, 0.3, 0];
export const deliveryShare = (stars = 0) => starShares[stars] ?? 1;
