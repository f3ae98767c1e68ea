import { action, observable } from 'mobx';
import { ScrollView, View } from 'react-native';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { track } from '#/api/analytics';
import { asksForLogin } from '#/api/client';
import { postMemberUpgrade } from '#/api/member';
import { logInAndGoOn } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import type { ShareMessage } from '#/framework/page';
import { currentPages, leavePage } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { CustomNavBar } from '#/kit/CustomNavBar';
import { Foot } from '#/kit/Foot';
import { WideImage } from '#/kit/WideImage';
import { Page } from '#/pages/Page';
import { memberTexts } from '#/texts/member';
import { BenefitLists } from '../_benefits/BenefitLists';
import { listsOf } from '../_benefits/levels';
import { NebbixAgreement } from '../_benefits/NebbixAgreement';

const folder = '/img/my/member_upgrade';
/** Long pictures, cut into sheets: one for paid members, one for all other customers. */
const letters = {
  paid: { path: `${folder}/upgrade_detail_vip/img_star_changtu_0427`, sheets: 6 },
  others: { path: `${folder}/upgrade_detail_vy/img_vy_changtu_0427`, sheets: 5 },
};
/** Width to height of a sheet. */
const sheetProportion = 750 / 620;
const hasUpgraded = 4_013_001;

/** Presents the new benefits. Paid members switch to them here; other customers can join. */
export default class BenefitUpgradePage extends Page {
  static override settings = {
    navigationStyle: 'custom' as const,
    disableScroll: true,
    backgroundColor: colors.ground,
  };

  @observable accessor hasAgreed = false;
  /** The buttons appear once the customer starts to read. */
  @observable accessor hasBar = false;

  private get isPaid() {
    return this.user.userInfo.star_level > 0;
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('member').member_upgrade_title);
    void this.user.checkLoginPipeline({ isForce: true });
  }

  override componentDidShow() {
    track(IEventName.GET_INTO_VIP_UPDATE_PAGE, '权益升级落地页加载', {
      zol_vip_state: this.isPaid ? 'a' : 'b',
    });
  }

  override onShareAppMessage(): ShareMessage {
    return {
      title: memberTexts.upgradeShare,
      path: routes.upGradeBenefitDetail,
      imageUrl: getSrc(`${folder}/img_share_0428.png`, -1),
    };
  }

  private agree = action((hasAgreed: boolean) => {
    this.hasAgreed = hasAgreed;
  });

  private showBar = action(() => {
    this.hasBar = true;
  });

  private upgrade = async () => {
    const texts = this.texts('member');
    if (!this.hasAgreed) return tell(memberTexts.nebbixAgreeFirst);
    const question = { content: memberTexts.upgradeSure, confirmText: texts.common_ensure };
    if (await askModal(question)) await this.move();
  };

  private move = async (): Promise<void> => {
    const texts = this.texts('member');
    const { code, msg } = await waiting(texts.common_loading, postMemberUpgrade());
    if (this.isInView && asksForLogin(code)) return logInAndGoOn(this.user, () => this.move());
    if (code !== 0 && code !== hasUpgraded) return tell(msg || memberTexts.upgradeFail);
    void this.user.refreshUser();
    tell(code === 0 ? memberTexts.upgradeSuccess : msg, 2000);
    this.after(1500, () => {
      if (this.isInView) leavePage();
    });
  };

  private renderBar() {
    if (!this.isPaid) {
      return (
        <Button text={memberTexts.upgradeJoin} onPress={() => Navigator.to(routes.openNebbix)} />
      );
    }
    if (this.user.userInfo.upgrade) {
      return <Button kind="second" disabled text={memberTexts.upgradeDoneAlready} />;
    }
    return (
      <>
        <Button text={memberTexts.upgradeNow} onPress={this.upgrade} />
        <NebbixAgreement
          text={memberTexts.upgradeAgree}
          hasAgreed={this.hasAgreed}
          onAgree={this.agree}
        />
      </>
    );
  }

  render() {
    const { path, sheets } = this.isPaid ? letters.paid : letters.others;
    return (
      <>
        <LoginWrapper>
          <ScrollView
            contentContainerStyle={styles.blocks}
            scrollEventThrottle={100}
            onTouchMove={this.showBar}
            onScroll={this.showBar}
          >
            <View>
              {Array.from({ length: sheets }, (_, index) => `${path}_${index + 1}.png`).map(
                (sheet) => (
                  <WideImage key={sheet} uri={getSrc(sheet, -1)} proportion={sheetProportion} />
                ),
              )}
            </View>
            <BenefitLists lists={listsOf(this.user.userInfo.star_level || 1, true)} />
          </ScrollView>
          {this.hasBar && <Foot style={styles.bar}>{this.renderBar()}</Foot>}
        </LoginWrapper>
        <CustomNavBar isPosition isHome={currentPages().length < 2} />
      </>
    );
  }
}

const styles = createStyles({
  blocks: { gap: 8 },
  bar: { gap: 10 },
});
