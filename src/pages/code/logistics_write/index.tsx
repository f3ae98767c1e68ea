import { action, computed, observable } from 'mobx';
import { Text, TextInput, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { asksForLogin, isLost } from '#/api/client';
import { mallLogisticsWrite } from '#/api/refund';
import { askLogin } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { AdapterButton } from '#/kit/AdapterButton';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { Picker } from '#/kit/DatePicker';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { courierCodes, courierName } from '../_order/couriers';
import { CardLine } from '../_order/DetailCard';
import { LabelValueRow } from '../_order/LabelValueRow';
import { returnShipments } from '../_refund/returnShipments';

/** Form for the courier and parcel number of returned goods. */
export default class LogisticsWritePage extends Page<
  RouteParams['/pages/code/logistics_write/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  /** Index in `courierCodes`; -1 until one is chosen. */
  @observable accessor pickerIndex = -1;
  /** Parcel number. */
  @observable accessor inputValue = '';
  private isSending = false;
  private isSent = false;

  @computed get btnDisable() {
    return this.pickerIndex < 0 || !this.inputValue;
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('logistics').logistics_write_title ?? '填写物流信息');
    this.closeForNextCustomer();
    void this.fill();
  }

  /** The customer corrects what they have sent before. */
  private async fill() {
    const sent = await returnShipments.of(this.params.refundOrderNo ?? '');
    if (!sent || this.inputValue || this.pickerIndex >= 0) return;
    this.onPickChange(courierCodes.indexOf(sent.shippingCompany));
    this.onInput(sent.shippingNo);
  }

  override componentDidShow() {
    if (this.isSent) this.goBack();
  }

  @action private readonly onPickChange = (index: number) => {
    this.pickerIndex = index;
  };

  @action private readonly onInput = (text: string) => {
    this.inputValue = text;
  };

  private readonly submitLogistics = async () => {
    const texts = this.texts('logistics');
    const shippingCompany = courierCodes[this.pickerIndex];
    // Android's fields keep the line break of a copied number.
    const shippingNo = this.inputValue.trim();
    if (!shippingCompany) return tell(texts.logistics_select);
    if (!shippingNo) return tell(texts.logistics_put_no);
    if (this.isSending || this.isSent) return;
    this.isSending = true;
    const { refundOrderNo = '' } = this.params;
    const shipment = { refundOrderNo, shippingCompany, shippingNo };
    const { code, msg } = await waiting(texts.common_loading, mallLogisticsWrite(shipment));
    this.isSending = false;
    if (asksForLogin(code)) return askLogin(this.user, code);
    this.isSent = code === 0;
    // The refund's page only shows it if the server knows of a parcel.
    if (this.isSent || isLost(code)) await returnShipments.keep(shipment);
    tell(this.isSent ? texts.logistics_add_success : msg || texts.logistics_add_fail);
    this.componentDidShow();
  };

  render() {
    const { pickerIndex, inputValue } = this;
    const texts = this.texts('logistics');
    const courier = courierName(courierCodes[pickerIndex]);
    return (
      <LoginWrapper>
        <Blocks>
          <Block style={styles.rows}>
            <LabelValueRow
              leftText={texts.logistics_text}
              renderRight={
                <Picker
                  name={texts.logistics_select_company}
                  data={courierCodes.map((code, value) => ({ value, label: courierName(code) }))}
                  value={pickerIndex < 0 ? undefined : pickerIndex}
                  cancelText={texts.common_cancel ?? ''}
                  confirmText={texts.common_confirm ?? ''}
                  onChange={this.onPickChange}
                >
                  <View style={styles.choice}>
                    <Text style={[styles.value, !courier && styles.hint]}>
                      {courier || texts.logistics_select_company}
                    </Text>
                    <Icon src="/img/common/gray_arrow_down.png" style={styles.arrow} />
                  </View>
                </Picker>
              }
            />
            <CardLine />
            <LabelValueRow
              leftText={texts.logistics_no}
              renderRight={
                <TextInput
                  aria-label={texts.logistics_no}
                  style={[styles.value, styles.input]}
                  value={inputValue}
                  placeholder={texts.logistics_write_no}
                  placeholderTextColor={colors.quiet}
                  autoCapitalize="characters"
                  autoCorrect={false}
                  returnKeyType="done"
                  onChangeText={this.onInput}
                />
              }
            />
          </Block>
        </Blocks>
        <AdapterButton
          disable={this.btnDisable}
          title={texts.common_submit}
          onClick={this.submitLogistics}
        />
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  rows: { gap: 0, paddingVertical: 0 },
  choice: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 6 },
  value: { ...type.text, color: colors.ink },
  hint: { color: colors.quiet },
  arrow: { width: 12, height: 12 },
  input: { width: 200, height: 48, padding: 0, textAlign: 'right' },
});
