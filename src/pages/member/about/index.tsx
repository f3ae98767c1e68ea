import { View } from 'react-native';
import { getAgreements } from '#/api/agreement';
import { type Agreement, AgreementType } from '#/api/records/agreement';
import { Answered } from '#/components/Answered';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { MenuRow } from '#/components/MenuRow';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { settings } from '#/config/settings';
import { url } from '#/framework/address';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import type { TextKey } from '#/lang/texts';
import { Page } from '#/pages/Page';

const titles: Record<number, TextKey<'about_vy'>> = {
  [AgreementType.service]: 'about_vy_member_service',
  [AgreementType.privacy]: 'about_vy_privacy',
  [AgreementType.oldMembership]: 'about_vy_pay_rule',
  [AgreementType.prepaidCard]: 'about_vy_pre_card_rule',
  [AgreementType.exchange]: 'about_vy_rule1',
  [AgreementType.coupon]: 'about_vy_rule2',
  [AgreementType.giftCard]: 'about_vy_rule3',
  [AgreementType.membership]: 'about_vy_pay_rule',
  [AgreementType.other]: 'about_vy_rule4',
};

/** Links to the agreements of the shop's region, common questions and the chain's web site. */
export default class AboutPage extends Page<RouteParams['/pages/member/about/index']> {
  static override settings = { backgroundColor: colors.ground, disableScroll: true };

  private readonly agreements = this.answerTo(() =>
    getAgreements(this.shoppingBagStore.shop?.region_code ?? 'CN'),
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('about_vy').about_vy_title);
  }

  override componentDidShow() {
    if (!this.agreements.data) void this.agreements.load();
  }

  private renderAgreements = (agreements: Agreement[]) => {
    const texts = this.texts('about_vy');
    const { oldMembership, membership } = AgreementType;
    /**
     * The membership terms exist in two versions. Each customer sees the one that applies to them.
     */
    const othersTerms = this.user.userInfo.upgrade ? oldMembership : membership;
    return agreements
      .filter(({ type }) => type !== othersTerms)
      .map(({ type, path }) => {
        const key = titles[type];
        const title = key ? texts[key] : '';
        return (
          <MenuRow
            key={`${type} ${path}`}
            content={title}
            href={url(routes.serviceProtocol, { path, title })}
            hasBottom={false}
          />
        );
      });
  };

  render() {
    const texts = this.texts('about_vy');
    const { about_zolvea: siteTitle } = this.texts('setting');
    const isHK = this.params.isHK === 'true' || undefined;
    return (
      <LoginWrapper>
        <PageScroll>
          <View style={styles.group}>
            <Answered isPart answer={this.agreements}>
              {this.renderAgreements}
            </Answered>
            <MenuRow
              content={texts.about_vy_question}
              href={url(routes.questionCommon, { isHK })}
              hasBottom={false}
            />
            <MenuRow
              content={siteTitle}
              href={url(routes.webview, { url: settings.webSite, title: siteTitle })}
              hasBottom={false}
            />
          </View>
        </PageScroll>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  group: { margin: 12, borderRadius: 12, overflow: 'hidden', backgroundColor: '#fff' },
});
