import { Text, View } from 'react-native';
import { sharedPicture } from '#/adapter/imageUtil';
import { withSign } from '#/adapter/money';
import { getMemberBuyRecordJava } from '#/api/member';
import type { MemberCardPurchaseRecord } from '#/api/records/membership';
import { MemberList } from '#/components/MemberList';
import { createStyles } from '#/framework/units';
import { EmptyList } from '#/kit/EmptyList';
import { PagedRecords } from '#/kit/PagedRecords';
import { type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { Page } from '#/pages/Page';

/** Labels of the date, by how the customer got the card. */
const dates = {
  1: 'buycard_record_ordertime',
  3: 'buycard_record_gifttitle',
  4: 'buycard_record_exchangetime',
} as const;

/** The customer's membership cards: bought, received and exchanged. */
export default class MemberCardPurchaseRecordPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: '#F5F6F7' };

  readonly list = new PagedRecords<MemberCardPurchaseRecord>(
    (current, size) => getMemberBuyRecordJava({ current, size }),
    ({ orderNo, createdAt, name }) => orderNo || `${createdAt} ${name}`,
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('member').buycard_record_title);
  }

  override componentDidShow() {
    void this.list.refresh();
  }

  private row = ({ name, orderNo, paidType, createdAt, price }: MemberCardPurchaseRecord) => {
    const texts = this.texts('member');
    const date = dates[paidType as keyof typeof dates];
    return (
      <View style={styles.row}>
        <View style={styles.about}>
          <Text style={styles.name}>{name}</Text>
          {!!orderNo && (
            <Text style={styles.detail}>{together(texts.buycard_record_order_no, orderNo)}</Text>
          )}
          <Text style={styles.detail}>{together(date && texts[date], createdAt)}</Text>
        </View>
        <Text style={styles.price}>{withSign(price, 'CNY')}</Text>
      </View>
    );
  };

  render() {
    return (
      <MemberList
        list={this.list}
        renderItem={this.row}
        empty={
          <EmptyList
            picture={sharedPicture('default_img_notpened')}
            text={this.texts('member').buycard_record_no}
          />
        }
      />
    );
  }
}

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginTop: 10,
    padding: 16,
    backgroundColor: '#fff',
  },
  about: { flex: 1, gap: 4 },
  name: type.item,
  detail: type.note,
  price: type.item,
});
