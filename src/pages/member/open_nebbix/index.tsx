import { action, observable, observableRef } from 'mobx';
import { ActivityIndicator, ScrollView, Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { track } from '#/api/analytics';
import type { ApiResponse } from '#/api/client';
import { getMemberActivity } from '#/api/member';
import type { NebbixCardOffer, NebbixOrderStatus } from '#/api/records/membership';
import { judgeSetBirthdayJava } from '#/api/user';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { PaymentWay } from '#/components/payment/PaymentWay';
import { IEventName } from '#/config/analyticsEvents';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { AdapterButton } from '#/kit/AdapterButton';
import { FailedPage } from '#/kit/FailedPage';
import { Icon } from '#/kit/Icon';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { setStorage } from '#/platform/storageUtil';
import { Tappable } from '#/platform/Tappable';
import type { PaymentMethodItem } from '#/store/payment/methods';
import { money } from '#/utils/money';
import { BenefitLists } from '../_benefits/BenefitLists';
import { GiftGrid } from '../_benefits/GiftGrid';
import { levelNamed, listsOf } from '../_benefits/levels';
import { NebbixAgreement } from '../_benefits/NebbixAgreement';
import { buyMembership } from './_open/buyMembership';
import { WelfareSwiper } from './_open/WelfareSwiper';

const yuan = 1;

/** Sells the paid membership, or twelve months more of it. */
export default class OpenNebbixPage extends Page {
  static override settings = { disableScroll: true };

  @observableRef accessor answer: ApiResponse<NebbixCardOffer> | undefined;
  @observable accessor hasAgreed = false;
  /** The gift that is being explained. */
  @observable accessor gift: number | undefined;
  /** A payment is under way: nobody pays twice. */
  private isPaying = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('member').nebbix_title);
    this.onCustomerChange(() => {
      this.agree(false);
      this.explain(undefined);
      void this.load();
    });
  }

  override componentDidShow() {
    void this.refresh();
  }

  private load = () => {
    this.setAnswer(undefined);
    return this.refresh();
  };

  /** It may have been bought elsewhere since. What is in view stays until something newer is known. */
  private async refresh() {
    const isAwaited = this.awaits('offer');
    const answer = await getMemberActivity();
    if (isAwaited() && (answer.code === 0 || this.answer?.code !== 0)) this.setAnswer(answer);
  }

  @action private setAnswer(answer: typeof this.answer) {
    this.answer = answer;
  }

  private agree = action((hasAgreed: boolean) => {
    this.hasAgreed = hasAgreed;
  });

  private explain = action((gift: number | undefined) => {
    this.gift = gift;
  });

  private mayPay = () => {
    if (this.hasAgreed) return true;
    tell(this.texts('member').nebbix_agree_first);
    return false;
  };

  private async buy(offer: NebbixCardOffer, method: PaymentMethodItem) {
    if (this.isPaying) return;
    this.isPaying = true;
    await buyMembership(offer, method, (status) => this.finish(offer, status)).finally(() => {
      this.isPaying = false;
    });
    void this.refresh();
  }

  /** Benefits of the birthday need one. */
  private async finish(
    offer: NebbixCardOffer,
    { monthlyWelfareDay, expireTime }: NebbixOrderStatus,
  ) {
    track(IEventName.PAY_MEMBER_SUCCESS, '会员支付成功');
    const bought = { ...offer, monthlyWelfareDay, expireTime };
    await setStorage(AppConfig.localStorageKeys.openMemberInfo, bought);
    void this.user.refreshUser();
    const { code, data } = await waiting(
      this.texts('common').common_loading,
      judgeSetBirthdayJava(),
    );
    if (!this.isInView) return tell(this.texts('member').nebbix_done_title);
    const hasNone = code === 0 && !data?.birthday;
    Navigator.redirect(
      hasNone ? url(routes.setBrithday, { codeType: 3 }) : routes.openNebbixSuccess,
    );
  }

  private renderOffer({ cardImage, coupons, starLevel }: NebbixCardOffer) {
    const texts = this.texts('member');
    return (
      <ScrollView style={styles.page} contentContainerStyle={styles.content}>
        <View style={styles.block}>
          <PlainImage uri={cardImage} style={styles.card} />
          <Text style={styles.promise}>{texts.nebbix_promise}</Text>
        </View>
        <View style={styles.block}>
          <Text role="heading" style={styles.heading}>
            {texts.member_open_gift}
          </Text>
          <Text style={styles.tip}>{texts.nebbix_gift_tip}</Text>
          <GiftGrid gifts={coupons} onOpen={this.explain} />
        </View>
        <BenefitLists lists={listsOf(levelNamed(starLevel), true)} />
        <Tappable
          role="link"
          style={styles.levels}
          onPress={() => Navigator.to(routes.introductionBenefits)}
        >
          <Text style={styles.tip}>{texts.nebbix_other_levels}</Text>
          <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
        </Tappable>
      </ScrollView>
    );
  }

  private renderBar(offer: NebbixCardOffer) {
    const texts = this.texts('member');
    const { price, isRenew, expireTime } = offer;
    return (
      <View style={styles.bar}>
        {isRenew && <NebbixAgreement hasAgreed={this.hasAgreed} onAgree={this.agree} />}
        <View style={styles.pay}>
          <Text style={styles.price}>
            {LangStore.template(texts.nebbix_price, { price: money(price, yuan) })}
          </Text>
          {isRenew ? (
            <PaymentWay
              isAlipayPayment
              ableSingleWay
              onBeforeSetPayment={this.mayPay}
              onSelect={(method) => void this.buy(offer, method)}
              content={<Text style={styles.button}>{texts.nebbix_pay}</Text>}
            />
          ) : (
            <Text style={[styles.button, styles.limit]}>
              {LangStore.template(texts.nebbix_limit, { date: expireTime })}
            </Text>
          )}
        </View>
        <AdapterButton isOnlyEmpty />
      </View>
    );
  }

  render() {
    const { answer } = this;
    const offer = answer?.code === 0 ? answer.data : undefined;
    return (
      <LoginWrapper loginForce resMainData={answer} onReLoad={this.load}>
        {!answer && <ActivityIndicator style={styles.waiting} color={colors.gold} />}
        {answer && !offer && <FailedPage retry={this.load} />}
        {offer && this.renderOffer(offer)}
        {offer && this.renderBar(offer)}
        {offer && (
          <WelfareSwiper
            gifts={offer.coupons}
            index={this.gift}
            onClose={() => this.explain(undefined)}
          />
        )}
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  waiting: { padding: 24 },
  page: { flex: 1, backgroundColor: '#F5F6F7' },
  content: { paddingBottom: 24 },
  block: { marginBottom: 10, padding: 16, gap: 12, backgroundColor: '#fff' },
  card: { width: '100%', aspectRatio: 343 / 190, borderRadius: 12 },
  promise: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.link },
  heading: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.ink },
  tip: { fontSize: 13, lineHeight: 18, color: colors.quiet },
  levels: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minHeight: 48,
  },
  arrow: { width: 14, height: 14 },
  bar: { paddingHorizontal: 16, backgroundColor: '#fff' },
  pay: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingVertical: 10,
  },
  price: { flexShrink: 1, fontSize: 17, fontWeight: '600', color: colors.ink },
  button: {
    paddingHorizontal: 28,
    borderRadius: 21,
    overflow: 'hidden',
    fontSize: 16,
    lineHeight: 42,
    fontWeight: '600',
    color: '#fff',
    backgroundColor: colors.gold,
  },
  limit: {
    flexShrink: 0,
    paddingHorizontal: 16,
    paddingVertical: 12,
    fontSize: 13,
    lineHeight: 18,
    backgroundColor: '#EDD4B8',
  },
});
