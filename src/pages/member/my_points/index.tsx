import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { getAllPointJava, getPointListJava } from '#/api/member';
import type { PointsRecord } from '#/api/records/points';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { PagedList } from '#/kit/PagedList';
import { PagedRecords } from '#/kit/PagedRecords';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { labelOf, leadsOn, pagesOf, placeOf, pointsOf } from './movement';

/** The member's points, and every movement of them. */
export default class MyPointsPage extends Page {
  static override settings = { disableScroll: true };

  @observable accessor usableScore: number | undefined;

  readonly list = new PagedRecords<PointsRecord>(
    (current, size) => getPointListJava({ current, size }),
    ({ id }) => id,
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('mall').mall_point_detail);
    this.onCustomerChange(() => {
      this.setUsable(undefined);
      void this.list.restart();
      void this.count();
    });
  }

  override componentDidShow() {
    this.load();
  }

  private load = () => {
    void this.list.refresh();
    void this.count();
  };

  private async count() {
    const isAwaited = this.awaits('points');
    const { code, data } = await getAllPointJava();
    if (code === 0 && isAwaited()) this.setUsable(data?.usableScore);
  }

  @action private setUsable(usableScore: number | undefined) {
    this.usableScore = usableScore;
  }

  private row = (record: PointsRecord) => {
    const texts = this.texts('member');
    const points = pointsOf(record);
    const place = placeOf(record, texts);
    return (
      <Tappable
        style={styles.row}
        disabled={!leadsOn(record)}
        onPress={() => pagesOf(record).forEach((page) => void Navigator.to(page))}
      >
        <View style={styles.about}>
          <Text style={styles.label}>{labelOf(record, texts)}</Text>
          {!!place && <Text style={styles.detail}>{place}</Text>}
          <Text style={styles.detail}>{record.createAt}</Text>
        </View>
        <Text style={[styles.points, points < 0 && styles.spent]}>
          {points < 0 ? points : `+${points}`}
        </Text>
        <View style={styles.arrow}>
          {leadsOn(record) && <Icon src="/img/common/icon_jump_black3.png" style={styles.arrow} />}
        </View>
      </Tappable>
    );
  };

  private renderHeader() {
    const texts = this.texts('member');
    return (
      <View style={styles.header}>
        <View style={styles.about}>
          <Text style={styles.detail}>{texts.my_points_current}</Text>
          <Text style={styles.usable}>{this.usableScore ?? ' '}</Text>
        </View>
        <Tappable
          role="link"
          style={styles.rules}
          onPress={() => Navigator.to(routes.protocolPoint)}
        >
          <Icon src="/img/my/icon_rules.png" style={styles.icon} />
          <Text style={styles.detail}>{texts.my_points_rule}</Text>
        </Tappable>
      </View>
    );
  }

  render() {
    const texts = this.texts('member');
    return (
      <LoginWrapper resMainData={this.list.obstacle} onReLoad={this.load}>
        <View style={styles.page}>
          {this.renderHeader()}
          <Text role="heading" style={styles.heading}>
            {texts.my_points_title}
          </Text>
          <PagedList
            testID="points"
            list={this.list}
            style={styles.list}
            renderItem={this.row}
            end={<NoMoreLine />}
            empty={<Text style={styles.nothing}>{texts.my_points_no}</Text>}
          />
        </View>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#F5F6F7' },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  about: { flex: 1, gap: 3 },
  usable: {
    fontSize: 32,
    lineHeight: 40,
    fontWeight: '600',
    fontVariant: ['tabular-nums'],
    color: colors.gold,
  },
  rules: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 40 },
  icon: { width: 14, height: 14 },
  heading: {
    paddingTop: 16,
    paddingBottom: 8,
    paddingHorizontal: 16,
    fontSize: 16,
    fontWeight: '500',
    color: colors.ink,
    backgroundColor: '#fff',
  },
  list: { flex: 1, backgroundColor: '#fff' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 16,
    paddingVertical: 14,
    borderBottomWidth: 0.5,
    borderBottomColor: colors.line,
  },
  label: { fontSize: 15, lineHeight: 21, color: colors.ink },
  detail: { fontSize: 12, lineHeight: 17, color: colors.quiet },
  points: { fontSize: 17, fontWeight: '600', fontVariant: ['tabular-nums'], color: colors.gold },
  spent: { color: colors.ink },
  arrow: { width: 14, height: 14 },
  nothing: { paddingTop: 120, fontSize: 15, textAlign: 'center', color: colors.quiet },
});
