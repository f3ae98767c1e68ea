import { action, observable, observableRef } from 'mobx';
import { ActivityIndicator, ScrollView, Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { ApiResponse } from '#/api/client';
import { DefaultClubInfo } from '#/api/defaults';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { FailedPage } from '#/kit/FailedPage';
import { Icon } from '#/kit/Icon';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { BenefitDetailPop } from '../_benefits/BenefitDetailPop';
import { BenefitItemGrid } from '../_benefits/BenefitItemGrid';
import { BenefitLevelCard, type Tier } from '../_benefits/BenefitLevelCard';
import {
  groupsFor,
  type MemberBenefitItem,
  ordinaryLevelOf,
  starNameOf,
} from '../_benefits/benefits';

const links = [
  ['member_go_to_star_benefits', routes.introductionBenefits],
  ['member_go_bug_star_record', routes.purchaseCardRecord],
  ['member_level_intro', routes.protocolMemberRank],
] as const;

const day = 86_400_000;
/** Days before its end in which the membership can be renewed. */
const renewal = 15;
const highest = 30;

const isDue = (expireTime: string) =>
  Math.ceil((new Date(expireTime).getTime() - Date.now()) / day) <= renewal;

/** What the membership gives this member. */
export default class MemberBenefitsPage extends Page {
  static override settings = { disableScroll: true };

  @observableRef accessor answer: ApiResponse | undefined;
  @observable accessor tier: Tier = 'vy';
  /** The benefit that is being explained. */
  @observableRef accessor item: MemberBenefitItem | undefined;

  override componentDidMount() {
    this.setTitle(() => this.texts('member').member_benefits);
    this.onCustomerChange(() => {
      this.explain(undefined);
      void this.load();
    });
  }

  override componentDidShow() {
    void this.load();
  }

  private load = async () => {
    const isAwaited = this.awaits('club');
    this.setAnswer(undefined);
    const answer = await this.user.refreshMemberClub();
    if (!isAwaited()) return;
    this.setAnswer(answer);
    this.choose(this.user.memberClub.isStar ? 'star' : 'vy');
  };

  @action private setAnswer(answer: typeof this.answer) {
    this.answer = answer;
  }

  @action private choose = (tier: Tier) => {
    this.tier = tier;
  };

  @action private explain(item: MemberBenefitItem | undefined) {
    this.item = item;
  }

  /** What comes with buying the membership is explained there. */
  private open = (item: MemberBenefitItem) => {
    if (item.startLevel) this.explain(item);
    else Navigator.to(routes.openNebbix);
  };

  /** How the level came about, and what follows. */
  private ask = () => {
    const texts = this.texts('member');
    const { memberClub: club } = this.user;
    const isHighest = ordinaryLevelOf(club) === highest;
    const ordinary = isHighest
      ? texts.member_benefits_tip_text_1
      : texts.member_benefits_tip_text_2;
    const hasLapsed = !club.isStar && !!club.starLevelName;
    const content =
      club.isStar && this.tier === 'star'
        ? LangStore.template(texts.member_benefits_tip_text_3, { level: starNameOf(club, texts) })
        : LangStore.template(hasLapsed ? texts.member_benefits_tip_text_5 : ordinary, {
            level: club.levenName,
          });
    void UiFeedback.showModal({
      content,
      showCancel: false,
      confirmText: texts.common_i_know,
    });
  };

  private buttonText() {
    const texts = this.texts('member');
    const { memberClub: club } = this.user;
    if (club.isStar) return isDue(club.expireTime) ? texts.member_benefits_renew_nebbix : '';
    return club.starLevelName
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
          <Tappable style={styles.button} onPress={() => Navigator.to(routes.openNebbix)}>
            <Text style={styles.buttonText}>{text}</Text>
          </Tappable>
        )}
      </View>
    );
  }

  private renderLinks() {
    const texts = this.texts('member');
    return (
      <View style={styles.links}>
        {links.map(([title, route]) => (
          <Tappable key={title} role="link" style={styles.link} onPress={() => Navigator.to(route)}>
            <Text style={styles.linkText}>{texts[title]}</Text>
            <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
          </Tappable>
        ))}
      </View>
    );
  }

  private renderClub() {
    const { memberClub: club } = this.user;
    const { isStar: isPaid, starLevel, upgrade } = club;
    return (
      <ScrollView style={styles.page} contentContainerStyle={styles.content}>
        {this.renderHead()}
        <BenefitLevelCard
          isPaid={isPaid}
          club={club}
          tier={this.tier}
          onChoose={this.choose}
          onAsk={this.ask}
        />
        {isPaid && !upgrade && (
          <Tappable
            role="link"
            style={styles.news}
            onPress={() => Navigator.to(routes.upGradeBenefitDetail)}
          >
            <Text style={styles.newsText}>{this.texts('member').member_upgrade_entry}</Text>
            <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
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
        {this.renderLinks()}
      </ScrollView>
    );
  }

  render() {
    const { answer, item } = this;
    const { memberClub: club } = this.user;
    const isKnown = club !== DefaultClubInfo;
    return (
      <LoginWrapper resMainData={answer} onReLoad={this.load}>
        {isKnown && this.renderClub()}
        {!isKnown && !answer && <ActivityIndicator style={styles.waiting} color={colors.gold} />}
        {!isKnown && answer && <FailedPage retry={this.load} />}
        <BenefitDetailPop
          item={item}
          levels={{ starLevel: club.starLevel, ordinaryLevel: ordinaryLevelOf(club) }}
          onClose={() => this.explain(undefined)}
        />
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  waiting: { padding: 24 },
  page: { flex: 1, backgroundColor: '#F5F6F7' },
  content: { paddingBottom: 32 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, minHeight: 64 },
  name: { flex: 1, fontSize: 18, fontWeight: '600', color: colors.ink },
  button: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 16,
    backgroundColor: colors.gold,
  },
  buttonText: { fontSize: 13, fontWeight: '500', color: '#fff' },
  news: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginTop: 10,
    marginHorizontal: 16,
    padding: 12,
    borderRadius: 8,
    backgroundColor: '#FDF4EA',
  },
  newsText: { flex: 1, fontSize: 13, lineHeight: 18, color: '#9A6B35' },
  links: { marginTop: 10, backgroundColor: '#fff' },
  link: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: 16,
    borderBottomWidth: 0.5,
    borderBottomColor: colors.line,
  },
  linkText: { flex: 1, fontSize: 15, color: colors.ink },
  arrow: { width: 14, height: 14 },
});
