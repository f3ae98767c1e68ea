import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import type { MallLogisticsStep } from '#/api/records/logistics';
import type { MallOrderRecord, OrderRecord } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import type { OrderOwner } from '#/pages/code/_code/orderActions';
import { DetailCard } from '#/pages/code/_order/DetailCard';
import { useLang } from '#/store/context';
import { orderTexts } from '#/texts/order';
import { MallOrderBody } from './MallOrderBody';
import { TeaOrderBody } from './TeaOrderBody';

interface Props {
  zolveaOrder: OrderRecord;
  mallOrder: MallOrderRecord;
  owner: OrderOwner;
  logisticsInfo?: MallLogisticsStep;
}

/** Drinks and department store goods that were paid together, but are delivered separately. */
export const CombinedOrderView = observer((props: Props) => {
  const { zolveaOrder, mallOrder, owner, logisticsInfo } = props;
  const texts = useLang('code');
  const part = (number: number) => (
    <Text style={styles.tag}>{LangStore.template(orderTexts.partNumber, { number })}</Text>
  );
  return (
    <>
      <DetailCard
        title={
          zolveaOrder.is_takeaway ? texts.sett_patch_out_delivery : texts.sett_patch_store_self
        }
        end={part(1)}
      >
        <TeaOrderBody order={zolveaOrder} owner={owner} contactService={false} />
      </DetailCard>
      <DetailCard title={orderTexts.partByMail} end={part(2)}>
        <MallOrderBody mallOrder={mallOrder} logisticsInfo={logisticsInfo} />
      </DetailCard>
    </>
  );
});

const styles = createStyles({
  tag: {
    ...type.mark,
    paddingHorizontal: 6,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: colors.gold,
    color: colors.link,
  },
});
