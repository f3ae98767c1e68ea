import { Text, View } from 'react-native';
import { getOrderDetail } from '#/api/pointsMall';
import type { PointsMallExchangeOrder, PointsMallOrderDetail } from '#/api/records/pointsMall';
import { Answered } from '#/components/Answered';
import { ParcelSteps } from '#/components/ParcelSteps';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { contactText } from '#/lang/receiver';
import { CopyButton } from '#/pages/code/_order/CopyButton';
import { ContactService } from '#/pages/code/mall_order/_parts/MallOrderServiceBar';
import { Page } from '#/pages/Page';
import { mallTexts } from '#/texts/mall';
import { GiftLine } from '../_mall/GiftLine';
import { giftStatus } from '../_mall/giftStatus';

async function askParcel(query: Parameters<typeof getOrderDetail>[0]) {
  const answer = await getOrderDetail(query);
  return { ...answer, msg: answer.msg || mallTexts.logisticsFailed };
}

/** Delivery status of a gift. */
export default class PointsMallLogisticsPage extends Page<
  RouteParams['/pages/mall/mall_logistics/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly detail = this.answerTo(askParcel);

  override componentDidMount() {
    this.setTitle(() => mallTexts.logisticsTitle);
  }

  override componentDidShow() {
    void this.detail.load({ order_id: this.params.id ?? '' });
  }

  render() {
    return <Answered answer={this.detail}>{this.content}</Answered>;
  }

  private content = ({ order, traces }: PointsMallOrderDetail) => {
    const texts = this.texts('mall');
    const created = {
      context: mallTexts.logisticsCreated,
      time: order.express.createdAt ?? '',
    };
    const steps = traces.map(({ remark, datetime }) => ({ context: remark, time: datetime }));
    return (
      <Blocks>
        <Block>
          <GiftLine gift={order} choices={order.specifications}>
            {!!order.no && (
              <Text style={textStyles.note}>
                {LangStore.template(mallTexts.logisticsNo, { no: order.no })}
              </Text>
            )}
          </GiftLine>
        </Block>
        {this.parcel(order)}
        <Block title={texts.mall_logistics_follow_title}>
          <View>
            <ParcelSteps steps={[...steps, created]} />
          </View>
        </Block>
        <Block style={styles.service}>
          <ContactService />
        </Block>
      </Blocks>
    );
  };

  private parcel(order: PointsMallExchangeOrder) {
    const texts = this.texts('mall');
    const status = giftStatus[order.status];
    const { shipper, no, address, name, phone } = order.express;
    const receiver = contactText(name, phone);
    return (
      <Block style={styles.parcel}>
        {status && (
          <Text role="heading" style={[textStyles.heading, { color: status.color }]}>
            {texts[status.parcel]}
          </Text>
        )}
        {!!no && (
          <View style={styles.number}>
            <Text style={styles.text}>{[shipper, no].filter(Boolean).join(' ')}</Text>
            <CopyButton text={no} />
          </View>
        )}
        {!!address && <Text style={styles.text}>{address}</Text>}
        {!!receiver && <Text style={styles.text}>{receiver}</Text>}
      </Block>
    );
  }
}

const styles = createStyles({
  parcel: { gap: 4 },
  service: { paddingVertical: 0 },
  number: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { ...type.text, flexShrink: 1 },
});
