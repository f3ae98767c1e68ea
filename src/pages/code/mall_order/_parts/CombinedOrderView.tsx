import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { MallLogisticsStep } from '#/api/records/logistics';
import type { MallOrderRecord, OrderRecord } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { LangStore } from '#/lang/langStore';
import { DetailCard } from '#/pages/code/_order/DetailCard';
import { useLang } from '#/store/context';
import { MallOrderBody } from './MallOrderBody';
import { TeaOrderBody } from './TeaOrderBody';

interface Props {
  zolveaOrder: OrderRecord;
  mallOrder: MallOrderRecord;
  logisticsInfo?: MallLogisticsStep;
}

/** Drinks and goods that were paid together, and that come each in their own way. */
export const CombinedOrderView = observer((props: Props) => {
  const { zolveaOrder, mallOrder, logisticsInfo } = props;
  const texts = useLang('code');
  return (
    <>
      <DetailCard>
        <Heading
          number={1}
          name={
            zolveaOrder.is_takeaway ? texts.sett_patch_out_delivery : texts.sett_patch_store_self
          }
        />
        <TeaOrderBody order={zolveaOrder} contactService={false} />
      </DetailCard>
      <DetailCard>
        <Heading number={2} name={texts.order_part_by_mail} />
        <MallOrderBody mallOrder={mallOrder} logisticsInfo={logisticsInfo} />
      </DetailCard>
    </>
  );
});

const Heading = observer(({ number, name }: { number: number; name?: string }) => {
  const { order_part_number } = useLang('code');
  return (
    <View role="heading" style={styles.heading}>
      <Text style={styles.tag}>{LangStore.template(order_part_number, { number })}</Text>
      <Text style={styles.name}>{name}</Text>
    </View>
  );
});

const styles = createStyles({
  heading: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 8 },
  tag: {
    paddingHorizontal: 6,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: colors.gold,
    fontSize: 11,
    lineHeight: 16,
    color: colors.gold,
  },
  name: { flexShrink: 1, fontSize: 15, lineHeight: 21, fontWeight: '600', color: colors.ink },
});
