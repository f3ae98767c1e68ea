import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import type { InvoiceOrderEntry } from '#/api/records/invoice';
import { colors } from '#/config/colors';
import { createStyles, textScale, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { TickMark } from '#/kit/RoundCheckBox';
import { textStyles, type } from '#/kit/type';
import { labelText, together } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

export interface Choosable {
  /** Makes the row a checkbox. */
  onChange?: (isChoosed: boolean) => void;
  isChoosed?: boolean;
}

interface Props extends Choosable {
  order: Omit<InvoiceOrderEntry, 'payment'> & Partial<Pick<InvoiceOrderEntry, 'payment'>>;
  /** Uses the labels for invoices from the messenger's invoicing service. */
  isBatch?: boolean;
  /** Shown beside the name. */
  tag?: ReactNode;
  /** Shown between the name and the order number. */
  children?: ReactNode;
  /** Shown below the amount. */
  note?: string;
}

export const InvoiceOrderRow = observer((props: Props) => {
  const { order, isBatch, onChange, isChoosed = false, tag, children, note } = props;
  const texts = useLang('invoice');
  const { no: number, createdAt: time } = order;
  const content = (
    <>
      <View style={[styles.about, { flexBasis: u(140) * textScale() }]}>
        <View style={styles.head}>
          <Text numberOfLines={1} style={styles.name}>
            {order.shopName}
          </Text>
          {tag}
        </View>
        {children}
        <Text style={textStyles.note}>
          {isBatch
            ? labelText(texts.invoice_order_no, number)
            : together(texts.invoice_orders_no, number)}
        </Text>
        {!!time && (
          <Text style={textStyles.note}>
            {isBatch
              ? labelText(texts.invoice_order_time, time)
              : together(texts.invoice_orders_buy_time, time)}
          </Text>
        )}
      </View>
      <View style={styles.end}>
        <Text style={styles.amount}>{money(order.payment, 'CNY', 'cents')}</Text>
        {!!note && <Text style={textStyles.note}>{note}</Text>}
      </View>
    </>
  );
  if (!onChange) return <View style={styles.row}>{content}</View>;
  return (
    <Tappable
      role="checkbox"
      aria-checked={isChoosed}
      aria-label={`${order.shopName} ${number} ${money(order.payment, 'CNY', 'cents')}`}
      style={styles.row}
      onPress={() => onChange(!isChoosed)}
    >
      <TickMark isOn={isChoosed} />
      {content}
    </Tappable>
  );
});

/** Short reason why an order can't be invoiced. A tap shows the full text. */
export const ReasonTag = observer(({ reason }: { reason?: string }) => {
  const texts = useLang('invoice');
  const [isOpen, setIsOpen] = useState(false);
  const isFree = reason === '4';
  const short = isFree ? texts.invoice_orders_no_open_reson1 : texts.invoice_orders_no_open_reson3;
  const long = isFree ? texts.invoice_orders_no_open_reson2 : texts.invoice_orders_no_open_reson4;
  return (
    <View style={styles.reason}>
      <Tappable
        aria-expanded={isOpen}
        hitSlop={10}
        style={styles.tag}
        onPress={() => setIsOpen(!isOpen)}
      >
        <Text style={textStyles.mark}>{short}</Text>
        <Icon src="/img/invoice/tanhao.png" style={styles.sign} />
      </Tappable>
      {isOpen && (
        <Text role="status" style={styles.bubble}>
          {long}
        </Text>
      )}
    </View>
  );
});

const styles = createStyles({
  row: {
    minHeight: 94,
    paddingVertical: 14,
    paddingHorizontal: 16,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 14,
    borderBottomWidth: 0.5,
    borderBottomColor: colors.line,
    backgroundColor: '#fff',
  },
  about: { flexGrow: 1, flexShrink: 1, gap: 4 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, marginBottom: 2 },
  name: { ...type.item, flexShrink: 1 },
  end: { marginLeft: 'auto', alignItems: 'flex-end', gap: 4 },
  amount: { ...type.item, fontVariant: ['tabular-nums'] },
  reason: { flexShrink: 1, gap: 6 },
  tag: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 6,
    paddingVertical: 1,
    borderWidth: 0.5,
    borderColor: colors.quiet,
    borderRadius: 4,
  },
  sign: { width: 12, height: 12 },
  bubble: {
    ...type.note,
    padding: 8,
    borderRadius: 6,
    color: '#fff',
    backgroundColor: colors.ink,
  },
});
