import { observer } from 'mobx-react-lite';
import { Navigator } from '#/adapter/navigate';
import type { OrderRecord, TeaOrderState } from '#/api/records/order';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import type { Texts } from '#/lang/texts';
import { EntryRow } from '#/pages/code/_order/EntryRow';
import { useLang } from '#/store/context';

type TeaRefundStatus = NonNullable<TeaOrderState['order_refund_status']>;

const names: Record<TeaRefundStatus, keyof Texts<'code'>> = {
  WAIT_EXAMINE: 'take_refunding_text',
  FULL_REFUND: 'take_status_rfd_success',
  REFUSED: 'take_status_rfd_fail',
};

/** Leads to the refund when the page's header doesn't show it. */
export const RefundEntry = observer(({ orderInfo }: { orderInfo: OrderRecord }) => {
  const texts = useLang('code');
  const { no: orderNo, order_refund_status: status } = orderInfo;
  return (
    <EntryRow
      title={texts.take_btn_rfd_cause}
      hint={status && texts[names[status]]}
      onPress={() => Navigator.to(url(routes.refundCause, { orderNo }))}
    />
  );
});
