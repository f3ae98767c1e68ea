import type { GiftOrderStatus } from '#/api/records/pointsMall';
import { colors } from '#/config/colors';
import type { Texts } from '#/lang/texts';

interface Status {
  color: string;
  /** Text in the list of exchanges. */
  record: keyof Texts<'mall'>;
  /** Text on the page of the parcel. */
  parcel: keyof Texts<'mall'>;
}

export const giftStatus: Partial<Record<number, Status>> = {
  3: { color: colors.link, record: 'mall_wait_send', parcel: 'mall_logistics_to_be_shipped' },
  4: { color: colors.link, record: 'mall_already_send', parcel: 'mall_logistics_shipped' },
  5: { color: colors.ink, record: 'mall_already_finish', parcel: 'mall_logistics_finish' },
  6: { color: colors.quiet, record: 'mall_already_cancel', parcel: 'mall_logistics_cancel' },
} satisfies Record<GiftOrderStatus, Status>;
