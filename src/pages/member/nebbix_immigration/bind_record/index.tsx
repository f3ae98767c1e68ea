import { Text, View } from 'react-native';
import { readAs } from '#/api/client';
import { vkaBindRecord } from '#/api/member';
import type { CardBindRecord } from '#/api/records/membership';
import { MemberList } from '#/components/MemberList';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { EmptyList } from '#/kit/EmptyList';
import { Icon } from '#/kit/Icon';
import { PagedRecords } from '#/kit/PagedRecords';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';

/** The old membership cards that the member has transferred. */
export default class CardBindRecordPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: '#fff' };

  readonly list = new PagedRecords<CardBindRecord>(
    () => vkaBindRecord().then(readAs((records) => ({ records, pages: 1 }))),
    ({ card_no }) => card_no,
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('member').bind_record_title);
  }

  override componentDidShow() {
    void this.list.refresh();
  }

  private row = ({ card_no, created_at }: CardBindRecord) => {
    const texts = this.texts('member');
    return (
      <View style={styles.row}>
        <Icon src="/img/my/nebix_migration/vka-success-bg.png" style={styles.card} />
        <View style={styles.about}>
          <Text style={styles.number}>
            {texts.vka_cardnumber} {card_no}
          </Text>
          <Text style={styles.detail}>{created_at}</Text>
        </View>
        <Text style={styles.detail}>{texts.bind_record_success}</Text>
      </View>
    );
  };

  render() {
    return (
      <MemberList
        list={this.list}
        renderItem={this.row}
        end={null}
        empty={
          <EmptyList
            picture="/img/my/nebix_migration/noRecord.png"
            text={this.texts('member').bind_record_no}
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
    marginHorizontal: 20,
    paddingVertical: 14,
    borderBottomWidth: 0.5,
    borderBottomColor: colors.line,
  },
  card: { width: 79.5, height: 50 },
  about: { flex: 1, gap: 4 },
  number: type.label,
  detail: type.note,
});
