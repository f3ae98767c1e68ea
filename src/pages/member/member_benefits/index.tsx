import { action, observable, observableRef } from 'mobx';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { DefaultClubInfo } from '#/api/records/member';
import { serverTime } from '#/api/serverTime';
import { Answered } from '#/components/Answered';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { MenuRow } from '#/components/MenuRow';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Blocks } from '#/kit/Blocks';
import { Button } from '#/kit/Button';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { clausesText } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { memberTexts } from '#/texts/member';
import { getDateObject } from '#/utils/timeUtils';
import { BenefitDetailPop } from '../_benefits/BenefitDetailPop';
import { BenefitItemGrid } from '../_benefits/BenefitItemGrid';
import { BenefitLevelCard, type Tier } from '../_benefits/BenefitLevelCard';
import {
  groupsFor,
  type MemberBenefitItem,
  ordinaryLevelOf,
  starNameOf,
} from '../_benefits/benefits';
import { LevelTip } from '../_benefits/LevelTip';

const links = [
  ['member_go_to_star_benefits', routes.introductionBenefits],
  ['member_go_bug_star_record', routes.purchaseCardRecord],
  ['member_level_intro', routes.protocolMemberRank],
] as const;

const day = 86_400_000;
/** Days before the end of the membership from which it can be renewed. */
const renewal = 15;
const highest = 30;

const isDue = (expireTime: string) =>
  Math.ceil((getDateObject(expireTime).getTime() - serverTime()) / day) <= renewal;

export default class MemberBenefitsPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  /** Tracks the request only; the page reads the membership from the customer store. */
  private readonly club = this.answerTo(() => this.user.refreshMemberClub());
  /** Undefined until the customer chooses; paid members then see their paid tier. */
  @observableRef accessor chosenTier: Tier | undefined;
  @observableRef accessor item: MemberBenefitItem | undefined;
  @observable accessor hasTip = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('member').member_benefits);
    this.onCustomerChange(() => {
      this.explain(undefined);
      this.choose(undefined);
      this.showTip(false);
    });
  }

  override componentDidShow() {
    void this.club.load();
  }

  private get tier(): Tier {
    return this.chosenTier ?? (this.user.memberClub.isStar ? 'star' : 'vy');
  }

  private choose = action((tier: Tier | undefined) => {
    this.chosenTier = tier;
  });

  @action private explain(item: MemberBenefitItem | undefined) {
    this.item = item;
  }

  /** Gifts that come with the purchase are explained on the purchase page. */
  private open = (item: MemberBenefitItem) => {
    if (item.startLevel) this.explain(item);
    else Navigator.to(routes.openNebbix);
  };

  @action private showTip(hasTip: boolean) {
    this.hasTip = hasTip;
  }

  private tip() {
    const texts = this.texts('member');
    const { memberClub: club } = this.user;
    if (club.isStar && this.tier === 'star') {
      const level = starNameOf(club.starLevel);
      return LangStore.template(texts.member_benefits_tip_text_3, { level });
    }
    const level = club.levenName;
    if (!club.isStar && club.starLevelName) {
      return LangStore.template(texts.member_benefits_tip_text_5, { level });
    }
    return clausesText(
      LangStore.template(texts.member_benefits_tip_text_1, { level }),
      ordinaryLevelOf(club) !== highest && texts.member_benefits_tip_text_2,
    );
  }

  private buttonText() {
    const texts = this.texts('member');
    const { memberClub: club, userInfo } = this.user;
    if (club.isStar) return isDue(userInfo.expire_time) ? texts.member_benefits_renew_nebbix : '';
    return userInfo.is_renew && club.starLevelName
      ? texts.member_benefits_renew_regression
      : texts.member_benefits_login;
  }

  private renderHead() {
    const text = this.buttonText();
    return (
      <View style={styles.head}>
        <Text numberOfLines={1} style={styles.name}>
          {this.user.userInfo.name}
        </Text>
        {!!text && (
          <Button size="small" text={text} onPress={() => Navigator.to(routes.openNebbix)} />
        )}
      </View>
    );
  }

  private renderClub() {
    const texts = this.texts('member');
    const { memberClub: club } = this.user;
    const { isStar: isPaid, starLevel, upgrade } = club;
    return (
      <Blocks>
        <View>
          {this.renderHead()}
          <BenefitLevelCard
            isPaid={isPaid}
            club={club}
            tier={this.tier}
            onChoose={this.choose}
            onAsk={() => this.showTip(true)}
          />
        </View>
        {isPaid && !upgrade && (
          <Tappable
            role="link"
            style={styles.news}
            onPress={() => Navigator.to(routes.upGradeBenefitDetail)}
          >
            <Text style={styles.newsText}>{memberTexts.upgradeEntry}</Text>
          </Tappable>
        )}
        {groupsFor(isPaid, upgrade).map((group) => (
          <BenefitItemGrid
            key={group.title}
            group={group}
            starLevel={starLevel}
            onClickItem={this.open}
          />
        ))}
        <View>
          {links.map(([title, route]) => (
            <MenuRow key={title} content={texts[title]} href={route} hasBottom={false} />
          ))}
        </View>
      </Blocks>
    );
  }

  render() {
    const { memberClub: club } = this.user;
    if (club === DefaultClubInfo) return <Answered answer={this.club}>{() => null}</Answered>;
    return (
      <LoginWrapper resMainData={this.club.obstacle} onReLoad={() => this.club.reload()}>
        {this.renderClub()}
        <BenefitDetailPop
          item={this.item}
          levels={{ starLevel: club.starLevel, ordinaryLevel: ordinaryLevelOf(club) }}
          onClose={() => this.explain(undefined)}
        />
        {this.hasTip && (
          <LevelTip text={this.tip()} tier={this.tier} onClose={() => this.showTip(false)} />
        )}
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, paddingTop: 8 },
  name: { ...type.heading, flex: 1 },
  news: {
    marginHorizontal: 16,
    padding: 12,
    borderRadius: 8,
    backgroundColor: '#FDF4EA',
  },
  newsText: { ...type.text, color: colors.link },
});
