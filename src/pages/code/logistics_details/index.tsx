import { runInAction } from 'mobx';
import { Text, View } from 'react-native';
import { GetRoutePassParamSingleton, handed } from '#/adapter/routePassParams';
import { type MallLogisticsRecord, parcelIn } from '#/api/records/logistics';
import { Answered } from '#/components/Answered';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { ParcelSteps } from '#/components/ParcelSteps';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { OutdatedNote } from '#/kit/OutdatedNote';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { orderTexts } from '#/texts/order';
import { CopyButton } from '../_order/CopyButton';
import { courierName } from '../_order/couriers';
import { askParcel } from '../_order/parcel';

export default class LogisticsDetailsPage extends Page<
  RouteParams['/pages/code/logistics_details/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly parcel = this.answerTo(askParcel);

  override componentDidMount() {
    this.setTitle(() => this.texts('logistics').logistics_title ?? '物流状态');
    this.onCustomerChange(() => {
      GetRoutePassParamSingleton().mallLogisticsInfo = null;
    });
    const { shippingCompanyCode, shippingNo } = this.params;
    const known = handed('mallLogisticsInfo', parcelIn);
    if (this.isNamed) void this.parcel.load(shippingCompanyCode, shippingNo);
    // The previous page may have loaded the parcel already.
    if (!known || (this.isNamed && known.waybillId !== shippingNo)) return;
    runInAction(() => {
      this.parcel.data = known;
    });
  }

  private get isNamed() {
    return !!this.params.shippingCompanyCode && !!this.params.shippingNo;
  }

  render() {
    const { obstacle, isOutOfDate, refusal, loadedAt, reload } = this.parcel;
    return (
      <LoginWrapper resMainData={obstacle} onReLoad={reload}>
        <Blocks>
          {this.header()}
          <Block>
            {this.isNamed ? (
              <Answered isPart answer={this.parcel}>
                {this.steps}
              </Answered>
            ) : (
              this.steps(this.parcel.data)
            )}
          </Block>
        </Blocks>
        {isOutOfDate && <OutdatedNote reason={refusal} loadedAt={loadedAt} retry={reload} />}
      </LoginWrapper>
    );
  }

  private header() {
    const { data: parcel } = this.parcel;
    const state = parcel?.data[0]?.logisticsType;
    const courier = courierName(parcel?.company) || courierName(this.params.shippingCompanyCode);
    const number = parcel?.waybillId || this.params.shippingNo;
    return (
      <Block
        title={state && LangStore.template(orderTexts.logisticsState, { state })}
        style={styles.header}
      >
        {!!courier && <Text style={styles.text}>{courier}</Text>}
        {!!number && (
          <View style={styles.number}>
            <Text style={styles.text}>
              {LangStore.template(orderTexts.logisticsWaybill, { number })}
            </Text>
            <CopyButton text={number} />
          </View>
        )}
      </Block>
    );
  }

  private steps = (parcel?: MallLogisticsRecord) =>
    parcel?.data.length ? (
      <ParcelSteps steps={parcel.data} />
    ) : (
      <Text style={styles.none}>{this.texts('logistics').logistics_defult}</Text>
    );
}

const styles = createStyles({
  header: { gap: 4 },
  text: { ...type.text, flexShrink: 1 },
  number: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  none: { ...type.text, paddingVertical: 40, textAlign: 'center' },
});
