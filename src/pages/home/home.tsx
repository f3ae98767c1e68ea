import { action, observable, observableRef, reaction, runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { consent } from '#/adapter/consent';
import { parseZvQrUrl } from '#/adapter/deepLinkRouter';
import { getSrc } from '#/adapter/imageUtil';
import { LocationAdapter } from '#/adapter/location';
import { LogReporter } from '#/adapter/logReporter';
import { scanCode } from '#/adapter/qrcode';
import { Analytics } from '#/api/analytics';
import { asksForLogin, isLost } from '#/api/client';
import { getPointCouponNumJava } from '#/api/member';
import { type BannerVo, type HomeConfig, type HomeModule, homeIn } from '#/api/records/home';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { PullRefreshView } from '#/kit/PullRefreshView';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { Tappable } from '#/platform/Tappable';
import { askHomeConfig } from '#/store/homeConfig';
import { homeTexts } from '#/texts/home';
import { like } from '#/utils/shape';
import { Page } from '../Page';
import { BannerIndicator } from './_home/BannerIndicator';
import { HomeBannerSwiper } from './_home/HomeBannerSwiper';
import { closedTiles, homeTaps } from './_home/homeTaps';
import { MemberRow } from './_home/MemberRow';
import { openBanner } from './_home/openBanner';
import { Picture } from './_home/Picture';
import { BusinessTiles, EntryCard } from './_home/Tiles';

/** Storage keys of what the page showed last, for the next start. */
const kept = { config: 'home-homeData', score: 'home-memberScore', region: 'home-region' };

const moduleType = {
  pickup: 1,
  delivery: 2,
  enterprise: 3,
  mall: 4,
  groupOrder: 5,
  giftCard: 6,
  decoration: 7,
};

/** Shown if the server has no banners; it has no link. */
const placeholder: BannerVo = { id: -1, imageUrl: '/img/home/swiper1.png', linkType: -1 };

const unknownScore = '***';

/** Milliseconds that the tiles wait for the server before they show the app's own content. */
const patience = 2000;

/** Modules by type; the last one of each type counts. */
const byType = (modules: HomeModule[]): Record<number, HomeModule> =>
  Object.fromEntries(modules.map((record) => [record.moduleType, record]));

const read = ({ bannerVos = [], moduleVos = [] }: HomeConfig) => ({
  banners: bannerVos,
  modules: byType(moduleVos),
});

const report = (error: unknown, place: string, remark?: object) =>
  void LogReporter.script(error, `pages/home/home${place}`, remark);

export default class HomePage extends Page {
  static override settings = { navigationStyle: 'custom' as const, disableScroll: true };

  /** Banner at which the carousel has stopped. */
  @observable accessor bannerIndex = 0;
  @observableRef accessor bannerList = [placeholder];
  /** The server's pictures and texts for the tiles, by module type. */
  @observableRef accessor modules: Record<number, HomeModule> = {};
  @observable accessor memberScore: number | string = unknownScore;
  @observable accessor region = 'CN';
  /**
   * "unread" until the stored content was read, "awaited" while there is none and the server hasn't
   * answered yet.
   */
  @observable accessor content: 'unread' | 'awaited' | 'there' = 'unread';
  private enterTime = 0;
  private consentRead?: Promise<boolean>;
  private isRefreshed = false;
  private isScoreKnown = false;
  /** What the server hasn't answered. */
  private readonly isMissing = { config: false, score: false };

  override componentDidMount() {
    void this.restore();
    this.consentRead = consent.read();
    this.after(patience, () => this.endWaiting());
    this.onCustomerChange(() => {
      this.keepScore(unknownScore);
      void this.refreshScore();
    });
    const onNextLanguage = reaction(
      () => this.user.lang,
      (_, before) => before && this.forgetWords(),
    );
    this.listen({ remove: onNextLanguage });
    // The app may ask for the customer's position, and so their region, from now on.
    const onConsent = reaction(
      () => consent.isGiven,
      (_, before) => before === false && void this.refresh(),
    );
    this.listen({ remove: onConsent });
    this.onReconnect(() => {
      if (this.isMissing.config) void this.refreshConfig();
      if (this.isMissing.score) void this.refreshScore();
    });
  }

  override componentDidShow() {
    this.enterTime = Date.now();
    void this.refresh();
    for (const eventId of ['1.2.6.1', '1.2.5.1', '1.2.5.2']) {
      Analytics.postUserBase({ type: 'show', data: { eventId } });
    }
  }

  override componentDidHide() {
    const stay = { enterTime: this.enterTime, leaveTime: Date.now() };
    Analytics.postUserBase({ type: 'show', data: { eventId: '1.2.1.1', ...stay } });
  }

  private async restore() {
    try {
      const [config, score, region] = await Promise.all([
        getStorage(kept.config, homeIn),
        getStorage(kept.score, like<number>(0)),
        getStorage(kept.region, like<string>('')),
      ]);
      const shownRegion = region ?? (await LocationAdapter.getRegion());
      // The early request of the start may already have been answered. Older content isn't shown
      // then.
      await new Promise((resolve) => setTimeout(resolve));
      if (this.isRefreshed) return;
      const last = config && read(config);
      runInAction(() => {
        this.region = shownRegion;
        // The request may have failed before the storage was read.
        if (this.content === 'unread') this.content = 'awaited';
        if (!last) return;
        this.modules = last.modules;
        this.bannerList = last.banners;
        if (!this.isScoreKnown) this.memberScore = score ?? unknownScore;
        this.content = 'there';
      });
    } catch (error) {
      report(error, '#cacheDataSet');
    }
  }

  /** Removes the server's texts, which are in the previous language. */
  @action private forgetWords() {
    const modules = Object.values(this.modules);
    this.modules = byType(modules.map(({ title, copywriting, ...dress }) => dress));
    void this.refresh();
  }

  @action private endWaiting() {
    this.content = 'there';
    if (!this.bannerList.length) this.bannerList = [placeholder];
  }

  async refresh() {
    await Promise.all([this.refreshConfig(), this.refreshScore()]);
  }

  private async refreshConfig() {
    const isAwaited = this.awaits('config', `${this.user.lang} ${this.shoppingBagStore.shop.id}`);
    try {
      const [config, region] = await Promise.all([this.askConfig(), LocationAdapter.getRegion()]);
      this.isMissing.config = !config;
      if (!config || !isAwaited()) return;
      const { banners, modules } = read(config);
      runInAction(() => {
        this.isRefreshed = true;
        this.modules = modules;
        this.bannerList = banners.length ? banners : [placeholder];
        this.region = region;
      });
      void setStorage(kept.config, config);
      void setStorage(kept.region, region);
    } catch (error) {
      report(error, '', { method: 'init' });
    } finally {
      this.endWaiting();
    }
  }

  private async askConfig() {
    await this.consentRead;
    const { code, data } = await askHomeConfig(this.shoppingBagStore.shop, !!consent.isGiven);
    // A response without either list is ignored.
    return code === 0 && (data?.bannerVos || data?.moduleVos) ? data : undefined;
  }

  private async refreshScore() {
    const { code, data } = await getPointCouponNumJava();
    if (asksForLogin(code)) void this.user.updateGuest(true);
    this.keepScore(code === 0 && data ? data.usableScore : unknownScore);
    this.isMissing.score = isLost(code);
  }

  @action private keepScore(score: number | string) {
    this.isScoreKnown = true;
    this.memberScore = score;
    void setStorage(kept.score, score);
  }

  @action private settleBanner(index: number) {
    this.bannerIndex = index;
  }

  private async scan() {
    const text = await scanCode();
    // Waits until the scanner has closed.
    this.after(500, () => parseZvQrUrl(text ?? ''));
  }

  render() {
    if (this.content === 'unread') return null;
    const texts = this.texts('home');
    const { bannerList, bannerIndex, modules, region } = this;
    const waiting = this.content === 'awaited';
    const taps = homeTaps(this, region);
    const closed: Partial<Record<keyof typeof taps, boolean>> = closedTiles(region);
    const tile = (
      name: keyof typeof taps & keyof typeof moduleType,
      title?: string,
      image = '/img/common/home_b_place.png',
    ) => ({
      name,
      module: modules[moduleType[name]],
      title,
      image,
      waiting,
      obstacle: closed[name] ? homeTexts.notOffered : undefined,
      onPress: taps[name],
    });
    const decoration = modules[moduleType.decoration]?.imageUrl;
    const logo = getSrc('/img/home/logo2.png', -1);
    return (
      <View style={styles.page}>
        <LoginWrapper>
          <PullRefreshView
            pullImg={logo}
            readyImg={logo}
            refreshImg={logo}
            finishImg={logo}
            defaultRefreshingTime={0}
            onRefreshing={() => this.refresh()}
          >
            <View style={styles.banners}>
              <HomeBannerSwiper
                bannerVos={waiting ? [] : bannerList}
                onChange={(index) => this.settleBanner(index)}
                onItemClick={openBanner}
              />
              <View style={styles.dots}>
                <BannerIndicator
                  indicatorIndex={bannerIndex % bannerList.length}
                  indicatorTotal={bannerList.length}
                  visible={bannerList.length > 1}
                />
              </View>
            </View>
            <View style={styles.content}>
              <EntryCard
                pickup={tile('pickup', texts.home_store, '/img/home/home_icon_ziqu1.png')}
                delivery={tile('delivery', texts.home_delivery, '/img/home/home_icon_waimai1.png')}
                groupOrder={tile('groupOrder', texts.home_group, '/img/common/home_group.png')}
              />
              <BusinessTiles
                tiles={[
                  tile('mall', texts.home_mart),
                  tile('enterprise', texts.home_corporate),
                  tile('giftCard', texts.home_gift),
                ]}
              />
              {region === 'CN' && (
                <MemberRow
                  score={this.memberScore}
                  onPoints={taps.points}
                  onCode={taps.memberCode}
                />
              )}
              {decoration && <Picture uri={getSrc(decoration, -1)} style={styles.decoration} />}
            </View>
            <ScanButton onPress={() => void this.scan()} />
          </PullRefreshView>
        </LoginWrapper>
      </View>
    );
  }
}

/** The button lies below the phone's status bar, whose height differs. */
const ScanButton = observer(({ onPress }: { onPress: () => void }) => (
  <Tappable
    aria-label={homeTexts.scan}
    style={[styles.scan, { top: Math.max(40, useSafeAreaInsets().top + 4) }]}
    onPress={onPress}
  >
    <Icon src="/img/home/nav_icon_saosao.png" style={styles.scanIcon} />
  </Tappable>
));

const styles = createStyles({
  page: { flex: 1, overflow: 'hidden', backgroundColor: colors.ground },
  // Whatever the texts leave of the window is shared by the pictures.
  banners: { flexGrow: 7, height: 205 },
  dots: { position: 'absolute', left: 0, right: 0, bottom: 27 },
  content: { flexGrow: 3, gap: 12, marginTop: -18, paddingHorizontal: 15, paddingBottom: 12 },
  decoration: {
    position: 'absolute',
    top: 0,
    left: 8,
    right: 8,
    height: 64,
    pointerEvents: 'none',
  },
  scan: { position: 'absolute', right: 16 },
  scanIcon: { width: 36, height: 36 },
});
