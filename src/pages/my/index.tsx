import { action, observable, observableRef, reaction, runInAction } from 'mobx';
import { Observer } from 'mobx-react-lite';
import { ScrollView, Text, View } from 'react-native';
import { askModal } from '#/adapter/feedback';
import { LocationAdapter } from '#/adapter/location';
import { LogReporter } from '#/adapter/logReporter';
import { Navigator } from '#/adapter/navigate';
import { Analytics } from '#/api/analytics';
import { asksForLogin } from '#/api/client';
import { fetchGiftCardCount, fetchPointCouponNum, postGreetingsV2 } from '#/api/member';
import { coverInUseIn, type DefaultThemeInfo } from '#/api/records/theme';
import { getDefaultThemeInfo, getThemePopup } from '#/api/theme';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { MenuRow } from '#/components/MenuRow';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { localStorageKeys as keys } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { barTitle, useBarPlace } from '#/framework/NavigationBar';
import { tabBarState } from '#/framework/tabBarState';
import { createStyles } from '#/framework/units';
import { ActionSheet } from '#/kit/ActionSheet';
import { Icon } from '#/kit/Icon';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import { Tappable } from '#/platform/Tappable';
import { Page } from '../Page';
import { ExchangeChooser } from './_index/ExchangeChooser';
import { HeaderInfo } from './_index/HeaderInfo';
import { MemberCardHeader } from './_index/MemberCardHeader';
import { MissionCenterCard } from './_index/MissionCenterCard';
import { MonthlyBenefits } from './_index/MonthlyBenefits';
import { MyInfoCounters } from './_index/MyInfoCounters';
import { MyMemberLevelCard } from './_index/MyMemberLevelCard';

/** Index of this page in the tab bar. */
const tab = 4;

/** Scroll position at which the floating header becomes opaque. */
const opaqueFrom = 125;

export default class MyPage extends Page {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  /** Nothing is rendered until the region is known, because the page differs by region. */
  @observable accessor region: string | undefined;
  private readonly greeting = this.answerTo(postGreetingsV2);
  readonly points = this.answerTo(fetchPointCouponNum);
  private readonly giftCards = this.answerTo(fetchGiftCardCount);
  /** The chosen cover of the member card. */
  @observableRef accessor cover: DefaultThemeInfo | undefined;
  @observable accessor sheet: 'covers' | 'exchange' | undefined;
  /** At 0 the floating header isn't rendered. */
  @observable accessor headerOpacity = 0;

  private enterTime = 0;

  override componentDidMount() {
    this.onCustomerChange(() => {
      this.setCover(undefined);
      if (this.isInView) this.load();
    });
    const follow = reaction(
      () => this.user.lang,
      (lang) => void this.greeting.load(lang),
    );
    this.listen({ remove: follow });
    this.onReconnect(() => {
      const shown = [this.greeting, this.points, this.giftCards];
      if (shown.some(({ hasFailed }) => hasFailed)) this.load();
    });
    void this.readCover();
  }

  override componentDidShow() {
    this.enterTime = Date.now();
    void this.findRegion();
    this.load();
    // The red dot has done its job once the page is open.
    tabBarState.setRedDot(tab, false);
  }

  override componentDidHide() {
    const stay = { enterTime: this.enterTime, leaveTime: Date.now() };
    Analytics.postUserBase({ type: 'show', data: { eventId: '1.6.1.1', ...stay } });
  }

  private load() {
    void this.refreshUser();
    void this.user.getGiftCardABTest();
    void this.greeting.load(this.user.lang);
    void this.points.load();
    void this.giftCards.load();
    void this.loadCover();
    void this.recommendCover();
  }

  private async refreshUser() {
    const { code } = await this.user.refreshUser();
    if (asksForLogin(code)) this.user.updateUser({ is_guest: true });
  }

  private async findRegion() {
    try {
      const region = await LocationAdapter.getRegion();
      runInAction(() => {
        this.region = region;
      });
    } catch (error) {
      void LogReporter.script(error, 'pages/my/index#componentDidShow#getRegion');
    }
  }

  /** Reads the last cover from storage, so that the card doesn't change visibly after loading. */
  private async readCover() {
    const isAwaited = this.awaits('cover');
    const cover = await getStorage(keys.themeConfig, coverInUseIn);
    if (isAwaited()) this.setCover(cover ?? undefined);
  }

  private async loadCover() {
    const isAwaited = this.awaits('cover');
    const { code, data } = await getDefaultThemeInfo();
    if (!isAwaited()) return;
    const cover = code === 0 && data?.hasDefaultSkin === 0 && data.areaOneUrl ? data : undefined;
    if (cover) void setStorage(keys.themeConfig, cover);
    else void removeStorage(keys.themeConfig);
    this.setCover(cover);
  }

  @action private setCover(cover: DefaultThemeInfo | undefined) {
    this.cover = cover;
  }

  private async recommendCover() {
    const { code, data } = await getThemePopup();
    if (code !== 0 || !data || !this.isInView) return;
    const texts = this.texts('theme');
    const isWanted = await askModal({
      title: texts.theme_recommend_cover,
      content: data.popupText,
      confirmText: texts.theme_go_pre_see,
      cancelText: texts.theme_no_interest,
    });
    const { themeName: name, themeNo } = data;
    if (isWanted) Navigator.to(url(routes.themePreview, { name, themeNo }));
  }

  @action private open(sheet: typeof this.sheet) {
    this.sheet = sheet;
  }

  private close = () => this.open(undefined);

  private chooseCover = () =>
    void this.user.checkLoginPipeline({
      isCheckApi: false,
      loginCallBack: () => {
        this.close();
        Navigator.to(routes.themeList);
      },
    });

  @action private scroll(offset: number) {
    this.headerOpacity = offset > 1 ? Math.min(offset / opaqueFrom, 1) : 0;
  }

  private renderFloatingHeader() {
    if (!this.headerOpacity) return null;
    return <FloatingHeader title={this.texts('my').member_my} opacity={this.headerOpacity} />;
  }

  private renderCustomerService() {
    const row = <MenuRow content={this.texts('my').member_menu_contact} />;
    if (this.user.userInfo.is_guest) return row;
    return <CustomerServiceButton>{row}</CustomerServiceButton>;
  }

  private renderMainland() {
    const texts = this.texts('my');
    const { star_level, upgrade, memberCardActivityPop } = this.user.userInfo;
    const { cover } = this;
    const greeting = this.greeting.data;
    return (
      <>
        <MemberCardHeader cover={cover} greeting={greeting} onImage={() => this.open('covers')} />
        <View style={styles.assets}>
          <MyMemberLevelCard pendant={greeting?.pendant} />
          <MyInfoCounters points={this.points.data} giftCards={this.giftCards.data} />
          <View style={styles.code}>
            <MenuRow
              leftIcon={require('../../../assets/img/row/pay-code.png')}
              content={texts.member_menu_membercode}
              tipContent={texts.member_menu_alipay_membercode_tip}
              href={routes.memberQrCode}
              hasBottom={false}
            />
          </View>
        </View>
        {((star_level > 0 && !upgrade) || memberCardActivityPop) && (
          <Tappable
            aria-label={this.texts('member').member_upgrade_title}
            style={styles.news}
            onPress={() => Navigator.to(routes.upGradeBenefitDetail)}
          >
            <Icon src="/img/my/me_img_activity_star1.png" style={styles.newsPicture} />
          </Tappable>
        )}
        <MissionCenterCard cover={cover} />
        <MonthlyBenefits />
        <View style={styles.rows}>
          <MenuRow
            content={texts.member_menu_redemption_center}
            tipContent={texts.member_menu_redemption_center_tip}
            onClick={() => this.open('exchange')}
          />
          <MenuRow content={texts.member_menu_star_cover} href={routes.themeList} />
          <MenuRow content={texts.member_menu_invoice_assistant} href={routes.invoiceAssistant} />
          {this.renderCustomerService()}
          <MenuRow content={texts.member_menu_message_center} href={routes.messageCenter} />
          <MenuRow content={texts.setting} href={routes.setting} hasBottom={false} />
        </View>
      </>
    );
  }

  private renderElsewhere() {
    const texts = this.texts('my');
    const { city_code = '', country_code = '' } = this.shoppingBagStore.shop;
    const isInHongKong = AppConfig.isHKshop(city_code);
    return (
      <>
        <HeaderInfo />
        <View style={styles.belowHeader}>
          <MenuRow
            leftIcon={require('../../../assets/img/row/coupon.png')}
            content={texts.member_coupon}
            href={routes.coupon}
          />
          {(isInHongKong || AppConfig.isSingapore(country_code)) && (
            <MenuRow
              leftIcon={require('../../../assets/img/row/card.png')}
              content={texts.bankCard}
              href={isInHongKong ? routes.addBankCard : routes.firstData}
            />
          )}
          <MenuRow
            leftIcon={require('../../../assets/img/row/setting.png')}
            content={texts.setting}
            href={routes.setting}
            hasBottom={false}
          />
        </View>
      </>
    );
  }

  render() {
    const { region, sheet } = this;
    const isMainland = region === 'CN';
    return (
      <LoginWrapper>
        <ScrollView
          style={isMainland && styles.mainland}
          contentContainerStyle={!isMainland && styles.whole}
          bounces={false}
          scrollEventThrottle={16}
          onScroll={({ nativeEvent }) => this.scroll(nativeEvent.contentOffset.y)}
        >
          {region && (isMainland ? this.renderMainland() : this.renderElsewhere())}
        </ScrollView>
        {/* Only the floating header renders again while scrolling. */}
        <Observer>{() => this.renderFloatingHeader()}</Observer>
        <ExchangeChooser visible={sheet === 'exchange'} dismiss={this.close} />
        <ActionSheet
          visible={sheet === 'covers'}
          buttons={[this.texts('theme').theme_exchange_star_skin ?? '']}
          onItemClick={this.chooseCover}
          onSpaceClick={this.close}
          onCancelClick={this.close}
        />
      </LoginWrapper>
    );
  }
}

const FloatingHeader = ({ title, opacity }: { title?: string; opacity: number }) => (
  <View style={[styles.header, useBarPlace(), { opacity }]}>
    <Text role="heading" style={[barTitle, styles.title]}>
      {title}
    </Text>
  </View>
);

const styles = createStyles({
  mainland: { backgroundColor: '#f8f8f8' },
  /** Overlaps the bottom of the member card. */
  assets: { marginTop: -23, marginHorizontal: 16, borderRadius: 8, backgroundColor: '#fff' },
  code: {
    borderTopWidth: 0.5,
    borderTopColor: colors.line,
    borderBottomLeftRadius: 8,
    borderBottomRightRadius: 8,
    overflow: 'hidden',
  },
  news: { marginTop: 12, marginHorizontal: 16 },
  newsPicture: { width: '100%', height: 102, borderRadius: 8 },
  rows: {
    marginTop: 12,
    marginHorizontal: 16,
    marginBottom: 24,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  /** Lets the header's picture take the room that the few rows leave. */
  whole: { flexGrow: 1 },
  belowHeader: { paddingHorizontal: 8, paddingBottom: 8, backgroundColor: '#fff' },
  header: {
    position: 'absolute',
    top: 0,
    width: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  title: { color: colors.ink },
});
