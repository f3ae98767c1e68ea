import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { setClipboardData } from '#/adapter/systemUtil';
import type { OrderRecord } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { placeText, receiverText } from '#/lang/receiver';
import { CardLine, DetailCard } from '#/pages/code/_order/DetailCard';
import { Tappable } from '#/platform/Tappable';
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

/** When and under which number it was ordered, and where it goes. */
export const OrderDetailInfo = observer(({ orderInfo: order }: Props) => {
  const texts = useLang('code');
  const rows = (order ? rowsOf(order, texts) : []).filter((row) => row !== false);
  return (
    <DetailCard>
      <Text role="heading" style={styles.title}>
        {texts.take_order_info}
      </Text>
      <CardLine />
      {rows.map(({ subtitle, content, canCopy }) => (
        <View key={subtitle} style={styles.row}>
          <Text style={styles.subtitle}>{subtitle}</Text>
          <Text style={styles.content}>{content}</Text>
          {canCopy && <CopyButton text={content} />}
        </View>
      ))}
    </DetailCard>
  );
});

function rowsOf(order: OrderRecord, texts: ReturnType<typeof useLang<'code'>>): (Row | false)[] {
  const { created_at, pickup_no, no, is_takeaway, address, remarks = '' } = order;
  return [
    { subtitle: texts.take_foot_place_time, content: timeFormat(created_at, 'MM/DD hh:mm') },
    !!pickup_no && { subtitle: texts.take_zolvea_no, content: pickup_no },
    { subtitle: texts.take_foot_order_no, content: no, canCopy: true },
    is_takeaway &&
      !!address && {
        subtitle: texts.take_foot_delivery_address,
        content: `${placeText(address)}\n${receiverText(address, address.sex !== 'male')}`,
      },
    { subtitle: texts.take_foot_remark, content: remarks },
  ];
}

const CopyButton = observer(({ text }: { text: string }) => {
  const texts = useLang('code');
  const copy = async () => {
    await setClipboardData({ data: text });
    tell(texts.take_toast_order_copy);
  };
  return (
    <Tappable hitSlop={10} style={styles.copy} onPress={copy}>
      <Text style={styles.copyText}>{texts.take_btn_copy_order}</Text>
    </Tappable>
  );
});

const styles = createStyles({
  title: {
    paddingVertical: 8,
    fontSize: 15,
    lineHeight: 21,
    fontWeight: '600',
    color: colors.ink,
  },
  row: { paddingVertical: 6, flexDirection: 'row', gap: 12 },
  subtitle: { width: 96, fontSize: 13, lineHeight: 20, color: colors.quiet },
  content: { flex: 1, fontSize: 13, lineHeight: 20, color: colors.ink },
  copy: {
    height: 20,
    paddingHorizontal: 8,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: '#D8D4CF',
    justifyContent: 'center',
  },
  copyText: { fontSize: 11, lineHeight: 15, color: colors.text },
});
