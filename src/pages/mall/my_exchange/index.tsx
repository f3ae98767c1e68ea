import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { getMallOrder } from '#/api/pointsMall';
import type { PointsMallExchangeRecord } from '#/api/records/pointsMall';
import { MemberList } from '#/components/MemberList';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { EmptyList } from '#/kit/EmptyList';
import { MarkedText } from '#/kit/MarkedText';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { PagedRecords } from '#/kit/PagedRecords';
import { textStyles, type } from '#/kit/type';
import { labelText, marked, together } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { askTens } from '../_mall/askTens';
import { GiftLine } from '../_mall/GiftLine';
import { giftStatus } from '../_mall/giftStatus';
import { openExchanges } from '../_mall/openExchanges';
import { periodText } from '../_mall/periodText';
import { mallTypes } from '../constants';

export default class PointsMallExchangesPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  readonly list = new PagedRecords<PointsMallExchangeRecord>(
    async (first, size) => {
      const answer = await askTens(first, size, (page) => getMallOrder({ page }));
      if (first === 1) await openExchanges.hearAll(answer.data?.records ?? []);
      return answer;
    },
    ({ id }) => id,
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('mall').mall_exchange_record);
  }

  override componentDidShow() {
    void this.list.refresh();
  }

  private row = (record: PointsMallExchangeRecord) => {
    const texts = this.texts('mall');
    const { score, mall_type, period_start, period_end, specifications, exchange_time } = record;
    const isSent = mall_type === mallTypes.Entity;
    return (
      <View style={styles.row}>
        <GiftLine gift={record} choices={isSent ? specifications : undefined}>
          {!isSent && !!period_start && !!period_end && (
            <Text style={textStyles.note}>{periodText(period_start, period_end)}</Text>
          )}
          {score !== undefined && (
            <Text style={styles.score}>{together(score, texts.common_points)}</Text>
          )}
          <Text style={textStyles.note}>{labelText(texts.mall_exchange_time, exchange_time)}</Text>
        </GiftLine>
        {isSent && this.parcel(record)}
        {mall_type === mallTypes.Fictitious && (
          <Text style={styles.coupons}>
            <MarkedText
              text={together(texts.mall_alreay_post_to, marked('coupons', texts.mall_my_coupon))}
              marks={{
                coupons: { style: styles.link, onPress: () => Navigator.to(routes.coupon) },
              }}
            />
          </Text>
        )}
      </View>
    );
  };

  private parcel(record: PointsMallExchangeRecord) {
    const texts = this.texts('mall');
    const status = giftStatus[Number(record.status)];
    return (
      <View style={styles.parcel}>
        <Button
          kind="second"
          size="small"
          text={texts.mall_see_logistic}
          onPress={() => Navigator.to(url(routes.mallLogistics, { id: record.id }))}
        />
        {status && (
          <Text style={[textStyles.label, { color: status.color }]}>{texts[status.record]}</Text>
        )}
      </View>
    );
  }

  render() {
    const texts = this.texts('mall');
    return (
      <MemberList
        list={this.list}
        renderItem={this.row}
        empty={
          <EmptyList picture="/img/my/coupons-empty.png" text={texts.mall_no_exchange_record} />
        }
        end={<NoMoreLine text={texts.mall_no_exchange_record_more} />}
      />
    );
  }
}

const styles = createStyles({
  row: { marginTop: 8, paddingTop: 16, paddingHorizontal: 16, backgroundColor: '#fff' },
  score: type.label,
  parcel: {
    minHeight: 48,
    marginTop: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
  },
  coupons: { ...type.note, paddingVertical: 14 },
  link: { color: colors.link },
});
