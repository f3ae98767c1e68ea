import { observableRef, runInAction } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { setClipboardData } from '#/adapter/systemUtil';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { orderLogistics } from '#/api/order';
import type { MallLogisticsRecord, MallLogisticsStep } from '#/api/records/logistics';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { FailedPage } from '#/kit/FailedPage';
import { OutdatedNote } from '#/kit/OutdatedNote';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { orderButton } from '#/store/orderConstants';
import { like, listOf } from '#/utils/shape';
import { courierName } from '../_order/couriers';
import { DetailCard } from '../_order/DetailCard';
import { OrderButton } from '../_order/OrderButton';
import { Steps } from './_parts/Steps';

const stepsIn = listOf(like<MallLogisticsStep>({ logisticsType: '', context: '', time: '' }));

/** Where a parcel is. */
export default class LogisticsDetailsPage extends Page<
  RouteParams['/pages/code/logistics_details/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  @observableRef accessor record: MallLogisticsRecord | undefined;
  /** Why there is no record, or not the latest. */
  @observableRef accessor obstacle: ApiResponse | undefined;

  override componentDidMount() {
    this.setTitle(() => this.texts('logistics').logistics_title ?? '物流状态');
    this.onCustomerChange(() => {
      GetRoutePassParamSingleton().mallLogisticsInfo = null;
      this.begin();
    });
    this.begin();
  }

  private get isNamed() {
    return !!this.params.shippingCompanyCode && !!this.params.shippingNo;
  }

  /** The page before may have asked already. */
  private begin() {
    const { isNamed } = this;
    const known = GetRoutePassParamSingleton().mallLogisticsInfo ?? undefined;
    runInAction(() => {
      this.record = isNamed && known?.waybillId !== this.params.shippingNo ? undefined : known;
      this.obstacle = undefined;
    });
    if (isNamed) void this.getOrdeLogistics();
  }

  private readonly getOrdeLogistics = async () => {
    const { shippingCompanyCode = '', shippingNo = '' } = this.params;
    const isAwaited = this.awaits('parcel');
    const asked = orderLogistics({ shippingCompanyCode, shippingNo });
    const answer = await (this.record
      ? asked
      : waiting(this.texts('common').common_loading, asked));
    if (!isAwaited()) return;
    const steps = answer.code === 0 ? stepsIn(answer.data?.data) : undefined;
    const record = answer.data && steps ? { ...answer.data, data: steps } : undefined;
    if (record) GetRoutePassParamSingleton().mallLogisticsInfo = record;
    runInAction(() => {
      this.record = record ?? this.record;
      this.obstacle = record ? undefined : answer;
    });
  };

  private get number() {
    return this.record?.waybillId || this.params.shippingNo || '';
  }

  private readonly copy = async () => {
    await setClipboardData({ data: this.number });
    tell(this.texts('logistics').take_toast_order_copy);
  };

  render() {
    const { record, obstacle } = this;
    const steps = record?.data ?? [];
    return (
      <LoginWrapper resMainData={record ? undefined : obstacle} onReLoad={this.getOrdeLogistics}>
        <ScrollView contentContainerStyle={styles.content}>
          {this.header(steps[0]?.logisticsType)}
          <DetailCard>
            <View style={styles.steps}>
              {steps.length ? <Steps steps={steps} /> : this.nothing()}
            </View>
          </DetailCard>
        </ScrollView>
        {steps.length > 0 && obstacle && <OutdatedNote retry={this.getOrdeLogistics} />}
      </LoginWrapper>
    );
  }

  private header(state: string | undefined) {
    const { logistics_state, logistics_waybill } = this.texts('logistics');
    const courier =
      courierName(this.record?.company) || courierName(this.params.shippingCompanyCode);
    return (
      <DetailCard>
        <View style={styles.header}>
          {!!state && (
            <Text style={styles.state}>{LangStore.template(logistics_state, { state })}</Text>
          )}
          {!!courier && <Text style={styles.text}>{courier}</Text>}
          {!!this.number && (
            <View style={styles.number}>
              <Text style={[styles.text, styles.waybill]}>
                {LangStore.template(logistics_waybill, { number: this.number })}
              </Text>
              <OrderButton
                {...orderButton.copy}
                color={colors.text}
                height={44}
                fontSize={22}
                onClick={this.copy}
              />
            </View>
          )}
        </View>
      </DetailCard>
    );
  }

  private nothing() {
    const { record, obstacle, isNamed } = this;
    if (obstacle && !asksForLogin(obstacle.code)) {
      return <FailedPage retry={this.getOrdeLogistics} />;
    }
    if (isNamed && !record) return null;
    return <Text style={styles.none}>{this.texts('logistics').logistics_defult}</Text>;
  }
}

const styles = createStyles({
  content: { paddingTop: 10, paddingBottom: 40 },
  header: { gap: 6, paddingVertical: 6 },
  state: { fontSize: 17, lineHeight: 24, fontWeight: '600', color: colors.ink },
  text: { fontSize: 14, lineHeight: 20, color: colors.text },
  number: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  waybill: { flexShrink: 1 },
  steps: { paddingVertical: 10 },
  none: { paddingVertical: 40, fontSize: 14, textAlign: 'center', color: colors.quiet },
});
