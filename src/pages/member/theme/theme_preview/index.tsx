import { action, observable } from 'mobx';
import { ScrollView, Text, View } from 'react-native';
import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { track } from '#/api/analytics';
import { type ApiResponse, asksForLogin, isTurnedAway, readAs } from '#/api/client';
import type { ThemeSkin } from '#/api/records/theme';
import { getThemeDetail, postExchangeSkin, postUseSkinRequest } from '#/api/theme';
import { getMemeberClubInfo } from '#/api/user';
import { Answered } from '#/components/Answered';
import { logInAndGoOn } from '#/components/login/askLogin';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { localStorageKeys } from '#/config/names';
import { type RouteParams, routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { Icon } from '#/kit/Icon';
import { getRnShadowStyle } from '#/kit/ShadowStyle';
import { textStyles, type } from '#/kit/type';
import { labelText, together } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { PlainImage } from '#/platform/PlainImage';
import { setStorage } from '#/platform/storageUtil';
import { Tappable } from '#/platform/Tappable';
import { exchangeTexts } from '#/texts/exchange';
import {
  costsPoints,
  explanationOf,
  isLocked,
  isOwned,
  nameOf,
  needsMembership,
  needsUpgrade,
} from './_preview/coverState';

interface Theme {
  covers: ThemeSkin[];
  /** Level of the customer's paid membership. */
  userLevel: number;
}

/** Results of an exchange (`exchangeStatus`) and of using a cover (`useSkinStatus`). */
const exchanged = '0';
const refused = '1';
const tooFewPoints = '2';
const notAllowed = '3';
const inUse = '0';

type Params = RouteParams['/pages/member/theme/theme_preview/index'];

/** Previews the covers of a theme on the member card. */
export default class ThemePreviewPage extends Page<Params> {
  static override settings = { disableScroll: true, backgroundColor: '#fff' };

  private readonly theme = this.answerTo(() => this.find());
  /** `skinNo` of the selected cover. */
  @observable accessor chosen = '';
  private isBusy = false;

  override componentDidMount() {
    this.setTitle(this.params.name ?? '');
    this.onCustomerChange(() => this.choose(''));
    void this.theme.load();
  }

  private async find(): Promise<ApiResponse<Theme>> {
    const [club, theme] = await Promise.all([
      getMemeberClubInfo(),
      getThemeDetail(this.params.themeNo ?? ''),
    ]);
    // Without the level, members would be offered a membership that they already have.
    if (club.code !== 0) return { ...club, data: undefined };
    const userLevel = club.data?.isStar ? club.data.starLevel : 0;
    const withLevel = readAs((covers: ThemeSkin[]) =>
      covers.length ? { covers, userLevel } : undefined,
    );
    return withLevel(theme);
  }

  /** The cover in use is selected first. */
  private coverOf({ covers }: Theme) {
    return (
      covers.find(({ skinNo }) => skinNo === this.chosen) ??
      covers.find(({ active }) => active === 1) ??
      covers[0]
    );
  }

  @action private choose(skinNo: string) {
    this.chosen = skinNo;
  }

  private press = async (cover: ThemeSkin, userLevel: number) => {
    if (this.isBusy) return;
    this.isBusy = true;
    try {
      if (needsMembership(cover, userLevel)) await this.offerMembership(cover);
      else if (await this.confirm(cover)) await this.take(cover);
    } finally {
      this.isBusy = false;
    }
  };

  private async offerMembership({ themeType }: ThemeSkin) {
    const texts = this.texts('theme');
    track(IEventName.CLICK_SKIN_EXCHANGE, '点击兑换使用');
    const isWanted = await askModal({
      title: texts.common_tips,
      content:
        themeType === 1 ? texts.theme_forbidden_vy_exchange_1 : texts.theme_forbidden_vy_exchange,
      cancelText: texts.common_i_know,
      confirmText: texts.theme_kown_nebbix,
    });
    if (!isWanted) return;
    track(IEventName.CLICK_KONW_MEMBER, '主题点击兑换使用弹框的了解会员');
    Navigator.to(routes.openNebbix);
  }

  private async confirm(cover: ThemeSkin) {
    const texts = this.texts('theme');
    if (costsPoints(cover)) track(IEventName.CLICK_SKIN_EXCHANGE, '点击兑换使用');
    else track(IEventName.CLICK_SKIN_USE, '主题点击立即使用');
    const isWanted = await askModal({
      title: texts.theme_confirm_use,
      content: together(
        cover.themeDescribeType === 0 ? '' : nameOf(cover, texts, '_pop'),
        texts.theme_cover,
      ),
    });
    if (isWanted) track(IEventName.CLICK_SKIN_USE_NOW, '主题点击立即使用弹框的确定按钮');
    return isWanted;
  }

  private async take(cover: ThemeSkin) {
    if (!costsPoints(cover) || (await this.exchange(cover))) await this.use(cover);
  }

  /** Loads the current state of a cover; undefined if that fails. */
  private async reloadCover({ skinNo }: ThemeSkin) {
    const { common_loading } = this.texts('common');
    const theme = await waiting(common_loading, this.theme.reload());
    return theme?.covers.find((cover) => cover.skinNo === skinNo);
  }

  private async exchange(cover: ThemeSkin): Promise<boolean> {
    const texts = this.texts('theme');
    const question = postExchangeSkin({ skinNo: cover.skinNo });
    const { code, data } = await waiting(texts.common_loading, question);
    if (asksForLogin(code)) {
      logInAndGoOn(this.user, () => this.take(cover));
      return false;
    }
    const status = code === 0 ? data?.exchangeStatus : undefined;
    if (status === exchanged) return true;
    if (status === tooFewPoints) {
      void askModal({
        title: texts.common_tips,
        content: texts.theme_exchange_score_no_enough,
        showCancel: false,
        confirmText: texts.common_i_know,
      });
      return false;
    }
    if (status === notAllowed) {
      tell(texts.theme_conditions_not_met);
      return false;
    }
    if (isTurnedAway(code)) {
      tell(texts.theme_exchange_fail);
      return false;
    }
    // The exchange may have worked although its response was lost.
    const found = await this.reloadCover(cover);
    if (found && isOwned(found)) return true;
    const failure = status === refused ? texts.mall_detail_fail : texts.theme_exchange_fail;
    tell(found ? failure : exchangeTexts.unheard, 2500);
    return false;
  }

  private async use(cover: ThemeSkin): Promise<void> {
    const texts = this.texts('theme');
    const { skinNo } = cover;
    const { code, data } = await waiting(texts.common_loading, postUseSkinRequest({ skinNo }));
    if (asksForLogin(code)) return logInAndGoOn(this.user, () => this.use(cover));
    if (isTurnedAway(code)) return tell(texts.theme_replace_fail);
    if (code !== 0 || data?.useSkinStatus !== inUse) {
      // The exchange may have worked, and the cover may even be in use.
      this.choose(skinNo);
      if ((await this.reloadCover(cover))?.active !== 1) return tell(texts.theme_replace_fail);
    }
    void UiFeedback.showToast({ title: texts.theme_replace_success ?? '', mask: true });
    this.after(1500, this.showCard);
  }

  /** Returns to the page with the member card. */
  private showCard = () => {
    if (!this.isInView) return;
    Navigator.tab(routes.my);
    void setStorage(localStorageKeys.exchangeThemeSucc, true);
  };

  private renderCard({ areaOneUrl, areaTwoUrl }: ThemeSkin) {
    return (
      <View style={styles.card}>
        <PlainImage uri={areaOneUrl} style={styles.head} />
        <Icon src="/img/my/me_img_pifu.png" style={styles.member} />
        <View style={styles.missions}>
          <Text style={styles.missionsText}>{this.texts('mission_center').mission_center}</Text>
          <PlainImage uri={areaTwoUrl} style={styles.missionsPicture} />
        </View>
      </View>
    );
  }

  private renderChoice(cover: ThemeSkin, isSelected: boolean, userLevel: number) {
    const texts = this.texts('theme');
    const hasLock = isLocked(cover, userLevel);
    return (
      <Tappable
        key={cover.skinNo}
        role="radio"
        aria-checked={isSelected}
        style={styles.choice}
        onPress={() => this.choose(cover.skinNo)}
      >
        <View>
          <PlainImage uri={cover.areaOneUrl} style={[styles.thumbnail, hasLock && styles.locked]} />
          {hasLock && (
            <Icon src="/img/my/member_benefits/me_rights_icon_locked.png" style={styles.lock} />
          )}
          {isSelected && (
            <Icon src="/img/common/packing-select-right-icon.png" style={styles.tick} />
          )}
        </View>
        <Text numberOfLines={2} style={styles.name}>
          {nameOf(cover, texts)}
        </Text>
        {cover.skinType === 1 && (
          <Text style={styles.price}>{together(cover.exchangeScore, texts.common_points)}</Text>
        )}
      </Tappable>
    );
  }

  private status(cover: ThemeSkin, userLevel: number) {
    const texts = this.texts('theme');
    if (isOwned(cover)) return texts.theme_has_theme;
    const isFree = cover.skinType === 0 && !costsPoints(cover);
    const price = isFree ? texts.theme_is_free : together(cover.exchangeScore, texts.common_points);
    return needsUpgrade(cover, userLevel) ? `${price} ${texts.theme_upgrade_unlock}` : price;
  }

  private renderBar(cover: ThemeSkin, userLevel: number) {
    const texts = this.texts('theme');
    return (
      <Foot style={styles.bar}>
        <Text style={styles.status}>
          {labelText(texts.theme_current_cover, this.status(cover, userLevel))}
        </Text>
        <Button
          size="medium"
          text={costsPoints(cover) ? texts.theme_exchange_use : texts.theme_immediately_use}
          disabled={needsUpgrade(cover, userLevel)}
          onPress={() => void this.press(cover, userLevel)}
        />
      </Foot>
    );
  }

  private renderTheme = (theme: Theme) => {
    const { covers, userLevel } = theme;
    const current = this.coverOf(theme);
    if (!current) return null;
    return (
      <>
        <ScrollView contentContainerStyle={styles.content}>
          {this.renderCard(current)}
          <ScrollView horizontal role="radiogroup" contentContainerStyle={styles.choices}>
            {covers.map((cover) => this.renderChoice(cover, cover === current, userLevel))}
          </ScrollView>
          <Block title={this.texts('coupon').coupon_rule_33}>
            <Text style={textStyles.text}>{explanationOf(current, this.texts('theme'))}</Text>
          </Block>
        </ScrollView>
        {this.renderBar(current, userLevel)}
      </>
    );
  };

  render() {
    return <Answered answer={this.theme}>{this.renderTheme}</Answered>;
  }
}

const styles = createStyles({
  content: { paddingVertical: 20, gap: 24 },
  card: {
    alignSelf: 'center',
    width: 200,
    height: 350,
    borderRadius: 12,
    backgroundColor: '#fff',
    ...getRnShadowStyle(1),
  },
  head: { width: '100%', height: 192, borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  member: { width: 200, height: 107, marginTop: -30 },
  missions: {
    alignSelf: 'center',
    width: 180,
    height: 64,
    paddingLeft: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: '#fff',
    ...getRnShadowStyle(1),
  },
  missionsText: { ...type.note, flex: 1, color: colors.ink },
  missionsPicture: { width: 64, height: 64 },
  choices: { gap: 12, paddingHorizontal: 16 },
  choice: { width: 95, gap: 6 },
  thumbnail: { width: 95, height: 91, borderRadius: 8 },
  locked: { opacity: 0.6 },
  lock: { position: 'absolute', top: 25, left: 27, width: 40, height: 40 },
  tick: { position: 'absolute', right: 0, bottom: 0, width: 20, height: 20 },
  name: { ...type.note, textAlign: 'center', color: colors.ink },
  price: { ...type.note, textAlign: 'center', color: colors.link },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  status: { ...type.label, flex: 1 },
});
