import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { money } from '#/adapter/money';
import type { MallLogisticsStep } from '#/api/records/logistics';
import type { Amount, MallOrderRecord } from '#/api/records/order';
import { TotalLine } from '#/components/TotalLine';
import { colors } from '#/config/colors';
import { LangStore } from '#/lang/langStore';
import { CardLine, CardSums } from '#/pages/code/_order/DetailCard';
import { LabelValueRow } from '#/pages/code/_order/LabelValueRow';
import { openLogistics } from '#/pages/code/_order/sharedActions';
import { useLang } from '#/store/context';
import { MallOrderServiceBar } from './MallOrderServiceBar';
import { OrderGoodsList } from './OrderGoodsList';
import { MallAddressRow, MallLogisticsRow } from './rows';

interface Props {
  mallOrder: MallOrderRecord;
  logisticsInfo?: MallLogisticsStep;
}

/** The department store charges in yuan, whatever currency the drinks were sold in. */
const currency = 'CNY';
const price = (amount?: Amount) => money(amount, currency, 'sent');

export const MallOrderBody = observer(({ mallOrder, logisticsInfo }: Props) => {
  const texts = useLang('code');
  const { no, orderItemDOList, orderLogisticsVO, activities, orderMessage } = mallOrder;
  const { consignee, consigneeMobile, address } = orderLogisticsVO ?? {};
  return (
    <View>
      {!!logisticsInfo?.context && (
        <MallLogisticsRow {...logisticsInfo} onClick={() => openLogistics(mallOrder)} />
      )}
      <MallAddressRow name={consignee} phone={consigneeMobile} address={address} />
      <CardLine />
      <OrderGoodsList mallGoods={orderItemDOList} currency={currency} orderNo={no} showRefund />
      <CardLine />
      <CardSums>
        <LabelValueRow leftText={texts.order_goods_total} rightText={price(mallOrder.totalFee)} />
        <LabelValueRow
          leftText={texts.sett_delivery_way}
          rightText={price(mallOrder.logisticsFee ?? 0)}
        />
        {activities.map(({ discountCode, discountName, discountFee }) => (
          <LabelValueRow
            key={discountCode}
            leftText={discountName}
            rightText={price(`-${discountFee}`)}
            rightColor={colors.link}
          />
        ))}
      </CardSums>
      <TotalLine
        title={LangStore.template(texts.order_total_quantity, {
          quantity: orderItemDOList.reduce((sum, { itemCount }) => sum + itemCount, 0),
        })}
        amount={price(mallOrder.payment)}
      />
      {!!orderMessage && (
        <LabelValueRow leftText={texts.take_foot_remark} rightText={orderMessage} />
      )}
      <CardLine />
      <MallOrderServiceBar mallOrder={mallOrder} />
    </View>
  );
});
