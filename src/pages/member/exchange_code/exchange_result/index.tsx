import { action, observable, observableRef } from 'mobx';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { ExchangeResultRecord } from '#/api/records/exchangeCode';
import { colors } from '#/config/colors';
import { localStorageKeys } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { url } from '#/framework/address';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { quantityText, together } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { getStorage, removeStorage } from '#/platform/storageUtil';
import { memberTexts } from '#/texts/member';
import { like } from '#/utils/shape';

const key = localStorageKeys.exchangeResult;
const storedResult = like<ExchangeResultRecord>({ name: '', coupon: [{ name: '', amount: 0 }] });

export default class ExchangeResultPage extends Page<
  RouteParams['/pages/member/exchange_code/exchange_result/index']
> {
  static override settings = { disableScroll: true, backgroundColor: '#fff' };

  /** "1" for a membership, otherwise coupons. */
  @observable accessor codeType = this.params.codeType;
  /** The exchanged membership. It is shown once, then removed from the storage. */
  @observableRef accessor starCodeData: ExchangeResultRecord = { name: '', coupon: [] };

  override componentDidMount() {
    this.setTitle(() => this.texts('exchange_code').exchange_success);
    void this.read();
  }

  private async read() {
    const stored = await getStorage(key, storedResult);
    void removeStorage(key);
    if (stored) this.setResult(stored);
  }

  @action private setResult(result: ExchangeResultRecord) {
    this.starCodeData = result;
  }

  private renderMembership() {
    const texts = this.texts('exchange_code');
    return (
      <>
        <Button
          kind="second"
          text={memberTexts.seeMembership}
          onPress={() => Navigator.tab(routes.my)}
        />
        <Text style={styles.tip}>{texts.exchange_succ_tips}</Text>
        <View style={styles.heading}>
          <View style={styles.rule} />
          <Text role="heading" style={styles.headingText}>
            {texts.exchange_get_tip}
          </Text>
          <View style={styles.rule} />
        </View>
        {this.starCodeData.coupon.map(({ name, amount }, index) => (
          // Two coupons can have the same name.
          // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
          <View key={index} style={styles.row}>
            <Text style={styles.name}>{name}</Text>
            <Text style={styles.amount}>{quantityText(amount)}</Text>
          </View>
        ))}
      </>
    );
  }

  private renderCoupons() {
    const texts = this.texts('exchange_code');
    return (
      <>
        <Button
          text={texts.exchange_go_coupons}
          onPress={() => Navigator.redirect(routes.coupon)}
        />
        <Button
          kind="second"
          text={texts.exchange_again_coupon}
          onPress={() => Navigator.redirect(url(routes.exchangeArea, { type: 'coupon' }))}
        />
      </>
    );
  }

  render() {
    const texts = this.texts('exchange_code');
    const isMembership = this.codeType === '1';
    const { name } = this.starCodeData;
    return (
      <PageScroll contentContainerStyle={styles.content}>
        <Icon src="/img/my/exchange_code/common_icon_done.png" style={styles.done} />
        <View role="heading">
          <Text style={styles.title}>{texts.common_congratulations}</Text>
          <Text style={styles.title}>
            {isMembership
              ? together(texts.exchange_success_exchange, texts.common_memberstar, name)
              : together(texts.exchange_success_exchange, texts.common_zolvea_coupon)}
          </Text>
        </View>
        <View style={styles.rest}>
          {isMembership ? this.renderMembership() : this.renderCoupons()}
        </View>
      </PageScroll>
    );
  }
}

const styles = createStyles({
  content: {
    alignItems: 'center',
    gap: 20,
    paddingTop: 48,
    paddingHorizontal: 24,
    paddingBottom: 32,
  },
  done: { width: 64, height: 64 },
  title: { ...type.heading, textAlign: 'center' },
  rest: { width: '100%', alignItems: 'center', gap: 14 },
  tip: { ...type.note, textAlign: 'center' },
  heading: { marginTop: 20, flexDirection: 'row', alignItems: 'center', gap: 12 },
  headingText: type.item,
  rule: { width: 28, height: 1, backgroundColor: '#DAD6D1' },
  row: {
    width: '100%',
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
  },
  name: { ...type.text, flex: 1 },
  amount: { ...type.label, color: colors.link },
});
