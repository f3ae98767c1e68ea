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
import { TextLink } from '#/kit/TextLink';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { labelOf, pagesOf, placeOf, pointsOf } from './movement';

export default class MyPointsPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: '#fff' };

  private readonly score = this.answerTo(getAllPointJava);
  readonly list = new PagedRecords<PointsRecord>(
    (current, size) => getPointListJava({ current, size }),
    ({ id }) => id,
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('mall').mall_point_detail);
    this.onCustomerChange(() => void this.list.restart());
  }

  override componentDidShow() {
    void this.load();
  }

  private load = () => {
    void this.score.load();
    return this.list.refresh();
  };

  private row = (record: PointsRecord) => {
    const texts = this.texts('member');
    const points = pointsOf(record);
    const isSpent = Number(points) < 0;
    const place = placeOf(record, texts);
    const pages = pagesOf(record);
    return (
      <Tappable
        style={styles.row}
        disabled={!pages.length}
        onPress={() => pages.forEach((page) => void Navigator.to(page))}
      >
        <View style={styles.about}>
          <Text style={styles.label}>{labelOf(record, texts)}</Text>
          {!!place && <Text style={styles.detail}>{place}</Text>}
          <Text style={styles.detail}>{record.createAt}</Text>
        </View>
        <Text style={[styles.points, isSpent && styles.spent]}>
          {points !== undefined && `${isSpent ? '' : '+'}${points}`}
        </Text>
        <View style={styles.arrow}>
          {pages.length > 0 && <Icon src="/img/common/icon_jump_black3.png" style={styles.arrow} />}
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
          <Text style={styles.usable}>{this.score.data?.usableScore ?? ' '}</Text>
        </View>
        <TextLink
          icon="/img/my/icon_rules.png"
          text={texts.my_points_rule}
          href={routes.protocolPoint}
        />
      </View>
    );
  }

  render() {
    const texts = this.texts('member');
    return (
      <LoginWrapper resMainData={this.list.obstacle} onReLoad={this.load}>
        {this.renderHeader()}
        <Text role="heading" style={styles.heading}>
          {texts.my_points_title}
        </Text>
        <PagedList
          list={this.list}
          renderItem={this.row}
          end={<NoMoreLine text={texts.my_points_no_more} />}
          empty={<Text style={styles.nothing}>{texts.my_points_no}</Text>}
        />
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    backgroundColor: '#F5F6F7',
  },
  about: { flex: 1, gap: 3 },
  usable: { ...type.figure, color: colors.link },
  heading: {
    ...type.heading,
    paddingTop: 16,
    paddingBottom: 8,
    paddingHorizontal: 16,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 16,
    paddingVertical: 14,
    borderBottomWidth: 0.5,
    borderBottomColor: colors.line,
  },
  label: type.label,
  detail: type.note,
  points: { ...type.item, fontVariant: ['tabular-nums'], color: colors.link },
  spent: { color: colors.ink },
  arrow: { width: 14, height: 14 },
  nothing: { ...type.text, paddingTop: 120, textAlign: 'center' },
});
