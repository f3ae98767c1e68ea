import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { money } from '#/adapter/money';
import { Navigator } from '#/adapter/navigate';
import { track } from '#/api/analytics';
import { getMemberActivity } from '#/api/member';
import type { NebbixCardOffer, NebbixOrderStatus } from '#/api/records/membership';
import { judgeSetBirthdayJava } from '#/api/user';
import { Answered } from '#/components/Answered';
import { logInAndGoOn } from '#/components/login/askLogin';
import { PaymentWay } from '#/components/payment/PaymentWay';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { TextLink } from '#/kit/TextLink';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { setStorage } from '#/platform/storageUtil';
import type { PaymentMethodItem } from '#/store/payment/methods';
import { memberTexts } from '#/texts/member';
import { BenefitLists } from '../_benefits/BenefitLists';
import { listsOffered } from '../_benefits/levels';
import { NebbixAgreement } from '../_benefits/NebbixAgreement';
import { buyMembership, lastMembership } from './_open/buyMembership';
import { OpeningGifts } from './_open/OpeningGifts';

/** Sells the paid membership and its renewal for twelve months. */
export default class OpenNebbixPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly offer = this.answerTo(getMemberActivity);
  @observable accessor hasAgreed = false;
  private isPaying = false;

  override componentDidMount() {
    this.setTitle(() => memberTexts.nebbixTitle);
    this.onCustomerChange(() => {
      this.agree(false);
      void lastMembership.announce();
    });
    void lastMembership.announce();
  }

  /** The customer may have bought a membership elsewhere since. */
  override componentDidShow() {
    void this.offer.load();
  }

  private agree = action((hasAgreed: boolean) => {
    this.hasAgreed = hasAgreed;
  });

  private mayPay = () => {
    if (this.hasAgreed) return true;
    tell(memberTexts.nebbixAgreeFirst);
    return false;
  };

  private async buy(offer: NebbixCardOffer, method: PaymentMethodItem) {
    if (this.isPaying) return;
    this.isPaying = true;
    const onPaid = (status: NebbixOrderStatus) => this.finish(offer, status);
    const needsLogin = await buyMembership(offer, method, onPaid).finally(() => {
      this.isPaying = false;
    });
    if (!needsLogin) return void this.offer.load();
    if (this.isInView) logInAndGoOn(this.user, () => this.buy(offer, method));
  }

  /** Customers without a birthday are asked for it first, because some benefits depend on it. */
  private async finish(
    offer: NebbixCardOffer,
    { monthlyWelfareDay, expireTime }: NebbixOrderStatus,
  ) {
    track(IEventName.PAY_MEMBER_SUCCESS, '会员支付成功');
    const bought = { ...offer, monthlyWelfareDay, expireTime };
    await setStorage(localStorageKeys.openMemberInfo, bought);
    void this.user.refreshUser();
    const asking = judgeSetBirthdayJava();
    const { code, data } = await (this.isInView
      ? waiting(memberTexts.nebbixBirthday, asking)
      : asking);
    if (!this.isInView) return tell(memberTexts.nebbixDoneTitle);
    const hasNone = code === 0 && !data?.birthday;
    Navigator.redirect(
      hasNone ? url(routes.setBrithday, { codeType: 3 }) : routes.openNebbixSuccess,
    );
  }

  private renderFoot(offer: NebbixCardOffer) {
    const { price, isRenew, expireTime } = offer;
    return (
      <Foot style={styles.foot}>
        {isRenew && <NebbixAgreement hasAgreed={this.hasAgreed} onAgree={this.agree} />}
        <View style={styles.pay}>
          <Text style={styles.price}>
            {LangStore.template(memberTexts.nebbixPrice, { price: money(price, 'CNY') })}
          </Text>
          {isRenew ? (
            <PaymentWay
              isAlipayPayment
              ableSingleWay
              price={money(price, 'CNY')}
              onBeforeSetPayment={this.mayPay}
              onSelect={(method) => void this.buy(offer, method)}
            >
              {(open) => (
                <Button text={memberTexts.nebbixPay} style={styles.button} onPress={open} />
              )}
            </PaymentWay>
          ) : (
            <Button
              disabled
              text={
                expireTime
                  ? LangStore.template(memberTexts.nebbixLimit, { date: expireTime })
                  : memberTexts.nebbixRefused
              }
              style={styles.button}
            />
          )}
        </View>
      </Foot>
    );
  }

  private renderOffer = (offer: NebbixCardOffer) => {
    return (
      <>
        <Blocks>
          <Block>
            <PlainImage uri={offer.cardImage} style={styles.card} />
            <Text style={styles.promise}>{memberTexts.nebbixPromise}</Text>
          </Block>
          {offer.coupons.length > 0 && <OpeningGifts gifts={offer.coupons} />}
          <BenefitLists lists={listsOffered(offer)} />
          <TextLink
            text={memberTexts.nebbixOtherLevels}
            href={routes.introductionBenefits}
            style={styles.levels}
          />
        </Blocks>
        {this.renderFoot(offer)}
      </>
    );
  };

  render() {
    return (
      <Answered loginForce answer={this.offer}>
        {this.renderOffer}
      </Answered>
    );
  }
}

const styles = createStyles({
  card: { width: '100%', aspectRatio: 343 / 190, borderRadius: 12 },
  promise: { ...type.text, textAlign: 'center', color: colors.link },
  levels: { alignSelf: 'center' },
  foot: { gap: 10 },
  pay: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 16, rowGap: 8 },
  price: { ...type.heading, flexGrow: 1, flexShrink: 1 },
  button: { flexGrow: 1, flexShrink: 1, minWidth: 140 },
});
