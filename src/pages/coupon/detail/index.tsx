import { ScrollView, Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { getCouponDetail } from '#/api/member';
import type { CouponDetail } from '#/api/records/coupon';
import { Answered } from '#/components/Answered';
import { ClampedRuleText } from '#/components/ClampedRuleText';
import { CouponCard } from '#/components/coupon/CouponCard';
import { couponGround } from '#/components/coupon/couponGround';
import { type RouteParams, routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { textStyles, type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { couponTexts } from '#/texts/coupon';
import { type CouponSection, couponSections, isForMall } from './_detail/couponRules';

export default class CouponDetailPage extends Page<RouteParams['/pages/coupon/detail/index']> {
  static override settings = { disableScroll: true };

  readonly coupon = this.answerTo(() => getCouponDetail(this.params.id ?? ''));

  override componentDidMount() {
    this.setTitle(() => this.texts('coupon').coupon_nav_title);
    void this.coupon.load();
  }

  private renderSection = ({ title = '', rules, isAboutProducts }: CouponSection) => (
    <View key={title} style={styles.section}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      {rules.map((rule) => (
        <View key={rule} style={styles.rule}>
          <View style={styles.dot} />
          <ClampedRuleText title={isAboutProducts ? couponTexts.products : title} text={rule} />
        </View>
      ))}
    </View>
  );

  /** Hidden if the coupon was opened from an order, where it is used. */
  private renderButton(coupon: CouponDetail) {
    const texts = this.texts('coupon');
    const { status, lock, time_gray } = coupon;
    const canUse = status === 1 && !lock && time_gray === 1;
    const reason = lock
      ? texts.coupon_rule_37
      : ({ 1: texts.coupon_rule_38, 2: texts.coupon_rule_39 }[status] ?? texts.coupon_rule_40);
    const way = isForMall(coupon) ? texts.coupon_rule_62 : texts.coupon_rule_36;
    return (
      <Foot>
        <Button
          disabled={!canUse}
          text={canUse ? way : reason}
          onPress={() => Navigator.tab(isForMall(coupon) ? routes.mallFusion : routes.menu)}
        />
      </Foot>
    );
  }

  private renderCoupon = (coupon: CouponDetail) => {
    const texts = this.texts('coupon');
    return (
      <>
        <ScrollView contentContainerStyle={styles.content}>
          <View style={styles.card}>
            <CouponCard coupon={coupon} isForDetail />
          </View>
          <Block title={texts.coupon_rule_41}>
            {couponSections(coupon, texts).map(this.renderSection)}
            {coupon.lock && (
              <View style={styles.section}>
                <Text role="heading" style={styles.title}>
                  {texts.coupon_rule_42}
                </Text>
                <Text style={textStyles.text}>{texts.coupon_rule_43}</Text>
              </View>
            )}
          </Block>
        </ScrollView>
        {!this.params.ordercounpon && this.renderButton(coupon)}
      </>
    );
  };

  render() {
    return (
      <Answered answer={this.coupon} reason={this.texts('coupon').coupon_rule_35}>
        {this.renderCoupon}
      </Answered>
    );
  }
}

const styles = createStyles({
  content: { paddingBottom: 20 },
  card: { paddingVertical: 16, backgroundColor: couponGround },
  section: { gap: 6 },
  title: type.label,
  rule: { flexDirection: 'row', gap: 8 },
  dot: { width: 4, height: 4, marginTop: 9.5, borderRadius: 2, backgroundColor: '#C9C9C9' },
});
