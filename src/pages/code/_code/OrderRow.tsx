import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import type { OrderRecord, OrderWait } from '#/api/records/order';
import { createStyles } from '#/framework/units';
import type { PagedRecords } from '#/kit/PagedRecords';
import { PullTransverse } from '#/kit/PullTransverse';
import { useLang } from '#/store/context';
import { OrderCard } from './OrderCard';
import { deleteOrder, type OrderOwner } from './orderActions';

/** Only orders with nothing in progress can be deleted; that includes refunds. */
function canBeDeleted({ status, refund_status, order_refund_status }: OrderRecord) {
  if (order_refund_status === 'WAIT_EXAMINE') return false;
  if (refund_status === 'REFUNDED') return status === 'TRADE_CLOSED';
  return refund_status === 'NO_REFUND' && (status === 'TRADE_CLOSED' || status === 'CANCELED');
}

interface Props {
  record: OrderRecord;
  type: 'current' | 'history';
  list: PagedRecords<OrderRecord>;
  wait?: OrderWait;
  owner: OrderOwner;
}

/** Order card that can be swiped away once the order is over. */
export const OrderRow = observer(({ record, type, list, wait, owner }: Props) => {
  const { take_del_fail_text, common_send_fail } = useLang('code');
  const failed = type === 'current' ? take_del_fail_text : common_send_fail;
  const remove = async () => {
    if (await deleteOrder(record, failed)) list.remove(record);
  };
  return (
    <View style={styles.row}>
      <PullTransverse uniqueValue={record.no} onDelete={remove} unUse={!canBeDeleted(record)}>
        <OrderCard record={record} type={type} wait={wait} owner={owner} />
      </PullTransverse>
    </View>
  );
});

const styles = createStyles({
  row: { marginTop: 10, marginHorizontal: 12, borderRadius: 12, overflow: 'hidden' },
});
