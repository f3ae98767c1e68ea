import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { getAllPointJava } from '#/api/member';
import { getMallProduct } from '#/api/pointsMall';
import type { PointsMallGiftEntry } from '#/api/records/pointsMall';
import { getMemeberClubInfo } from '#/api/user';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { type RouteParams, routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { CustomNavBar } from '#/kit/CustomNavBar';
import { EmptyList } from '#/kit/EmptyList';
import { Icon } from '#/kit/Icon';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { PagedList } from '#/kit/PagedList';
import { PagedRecords } from '#/kit/PagedRecords';
import { TabHeader } from '#/kit/TabHeader';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { mallTexts } from '#/texts/mall';
import { askTens } from './_mall/askTens';
import { forgetLeftGift } from './_mall/chosenGift';
import { GiftCard } from './_mall/GiftCard';
import { keepPoints } from './_mall/usablePoints';
import { type AreaType, AreaTypes, typeReqKey } from './constants';

/** Each area has its own list, so that a late response can't end up in the other one. */
const listOf = (area: AreaType) =>
  new PagedRecords<PointsMallGiftEntry>(
    (first, size) =>
      askTens(first, size, (page) => getMallProduct({ member_type: typeReqKey[area], page })),
    ({ id }) => id,
  );

const areas = [AreaTypes.VY, AreaTypes.STAR];

/** The shop where members exchange points for gifts. */
export default class PointsMallHomePage extends Page<RouteParams['/pages/mall/index']> {
  static override settings = {
    navigationStyle: 'custom' as const,
    disableScroll: true,
    backgroundColor: colors.ground,
  };

  @observable accessor area: AreaType =
    this.params.isStar === 'true' ? AreaTypes.STAR : AreaTypes.VY;
  readonly lists = { vy: listOf(AreaTypes.VY), star: listOf(AreaTypes.STAR) };
  private readonly points = this.answerTo(getAllPointJava);
  private readonly club = this.answerTo(getMemeberClubInfo);

  override componentDidMount() {
    this.setTitle(() => this.texts('mall').mall_page_title);
    void forgetLeftGift();
    // The response may arrive after the customer has left the gift page.
    const refresh = () => this.isInView && this.load();
    this.listen(AppEvents.getInstance().events.on('giftExchanged', refresh));
    this.onCustomerChange(() => {
      for (const area of areas) this.lists[area].forget();
      void this.lists[this.area].refresh();
    });
  }

  /** The points may have changed on other pages. */
  override componentDidShow() {
    void this.load();
  }

  private load = () => {
    void this.loadPoints();
    void this.club.load();
    return this.lists[this.area].refresh();
  };

  private async loadPoints() {
    const points = await this.points.load();
    if (points?.usableScore) await keepPoints(points.usableScore);
  }

  @action private choose(area: AreaType) {
    if (area === this.area) return;
    this.area = area;
    void this.lists[area].refresh();
  }

  private renderCard() {
    const texts = this.texts('mall');
    const link = (text: string | undefined, route: string) => (
      <Tappable role="link" style={styles.link} onPress={() => Navigator.to(route)}>
        <Text style={styles.linkText}>{text}</Text>
      </Tappable>
    );
    return (
      <View style={styles.card}>
        <View style={styles.balance}>
          <Text style={styles.caption}>{texts.mall_canuse_point}</Text>
          <Text style={styles.points}>
            {this.points.data?.usableScore ?? (this.points.isLoading ? ' ' : '–')}
          </Text>
        </View>
        <View style={styles.links}>
          {link(texts.mall_point_detail, routes.myPoints)}
          {link(texts.mall_exchange_log, routes.myExchange)}
        </View>
      </View>
    );
  }

  /** Advertises the paid membership to customers who need it for these gifts. */
  private renderHint() {
    const texts = this.texts('mall');
    if (this.area !== AreaTypes.STAR || this.club.data?.isStar !== false) return null;
    return (
      <Tappable role="link" style={styles.hint} onPress={() => Navigator.to(routes.openNebbix)}>
        <Icon src="/img/mall/img_pointmall_star.png" style={styles.crown} />
        <Text style={styles.hintText}>{texts.mall_no_star_tobe}</Text>
        <Text style={styles.more}>{texts.mall_go_to_see}</Text>
        <Icon src="/img/common/common_icon_jump_gold.png" style={styles.arrow} />
      </Tappable>
    );
  }

  render() {
    const texts = this.texts('mall');
    const { area } = this;
    const list = this.lists[area];
    const titles = { vy: mallTexts.vyArea, star: mallTexts.starArea };
    return (
      <View style={styles.page}>
        <View style={styles.head}>
          <Icon src="/img/mall/me_img_banner_mall.png" style={styles.banner} />
          <CustomNavBar isText titleTxt={texts.mall_page_title} fontColor="#fff" />
          {this.renderCard()}
        </View>
        <TabHeader
          tabList={areas.map((type) => ({ type, title: titles[type] }))}
          current={areas.indexOf(area)}
          onClick={({ type }) => this.choose(type)}
        />
        <LoginWrapper resMainData={list.obstacle} onReLoad={this.load}>
          {this.renderHint()}
          <PagedList
            key={area}
            testID={`gifts-${area}`}
            list={list}
            numColumns={2}
            contentContainerStyle={styles.gifts}
            renderItem={(gift) => (
              <GiftCard gift={gift} area={area} points={this.points.data?.usableScore} />
            )}
            empty={
              <EmptyList
                picture="/img/mall/me_pointmall_img_nogift.png"
                text={texts.mall_no_goods}
              />
            }
            end={<NoMoreLine text={texts.mall_no_more} />}
          />
        </LoginWrapper>
      </View>
    );
  }
}

const gold = '#F3D9B6';

const styles = createStyles({
  page: { flex: 1, backgroundColor: colors.ground },
  head: { backgroundColor: '#3A2F29', overflow: 'hidden' },
  banner: { position: 'absolute', top: 0, left: 0, width: 375, height: 200 },
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-end',
    gap: 12,
    paddingTop: 4,
    paddingBottom: 14,
    paddingHorizontal: 16,
  },
  balance: { flexGrow: 1 },
  caption: { ...type.note, color: gold },
  points: { ...type.figure, color: '#fff' },
  links: {
    flexGrow: 1,
    maxWidth: '100%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: 8,
  },
  link: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: 'rgba(243, 217, 182, 0.5)',
    borderRadius: 16,
  },
  linkText: { ...type.note, color: gold },
  hint: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: 16,
    backgroundColor: colors.hint,
  },
  crown: { width: 24, height: 24 },
  hintText: { ...type.text, flex: 1 },
  more: { ...type.label, color: colors.link },
  arrow: { width: 12, height: 12 },
  gifts: { paddingTop: 12, paddingLeft: 5, paddingBottom: 24 },
});
