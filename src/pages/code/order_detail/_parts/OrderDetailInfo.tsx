import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import type { OrderRecord } from '#/api/records/order';
import { placeText, receiverText } from '#/lang/receiver';
import { CopyButton } from '#/pages/code/_order/CopyButton';
import { CardLine, DetailCard } from '#/pages/code/_order/DetailCard';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { useLang } from '#/store/context';
import { timeFormat } from '#/utils/timeUtils';

interface Row {
  subtitle?: string;
  content: string;
  canCopy?: boolean;
}

interface Props {
  orderInfo?: OrderRecord;
}

export const OrderDetailInfo = observer(({ orderInfo: order }: Props) => {
  const texts = useLang('code');
  const rows = (order ? rowsOf(order, texts) : []).filter((row) => row !== false);
  return (
    <DetailCard title={texts.take_order_info}>
      <CardLine />
      <View>
        {rows.map(({ subtitle, content, canCopy }) => (
          <LabelValueRow
            key={subtitle}
            leftText={subtitle}
            rightText={content}
            renderRight={canCopy && <CopyButton text={content} />}
          />
        ))}
      </View>
    </DetailCard>
  );
});

function rowsOf(order: OrderRecord, texts: ReturnType<typeof useLang<'code'>>): (Row | false)[] {
  const { created_at, pickup_no, no, is_takeaway, address, remarks } = order;
  return [
    { subtitle: texts.take_foot_place_time, content: timeFormat(created_at, 'MM/DD hh:mm') },
    !!pickup_no && { subtitle: texts.take_zolvea_no, content: pickup_no },
    { subtitle: texts.take_foot_order_no, content: no, canCopy: true },
    is_takeaway &&
      !!address && {
        subtitle: texts.take_foot_delivery_address,
        content: `${placeText(address)}\n${receiverText(address, address.sex !== 'male')}`,
      },
    !!remarks && { subtitle: texts.take_foot_remark, content: remarks },
  ];
}
