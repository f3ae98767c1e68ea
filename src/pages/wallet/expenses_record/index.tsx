import { Text, View } from 'react-native';
import type { WalletTradeRecord } from '../../../api/records/wallet';
import { request, WalletFuncode } from '../../../api/wallet';
import { Icon } from '../../../components/Icon';
import { LoginWrapper } from '../../../components/LoginWrapper';
import { PagedList } from '../../../components/PagedList';
import { PagedRecords } from '../../../components/PagedRecords';
import { colors } from '../../../config/colors';
import { createStyles } from '../../../framework/units';
import { LangStore } from '../../../store/lang';
import { Page } from '../../Page';

const pageSize = 20;

/** What came into the wallet and what went, the newest first. */
export default class WalletRecordsPage extends Page {
  static override settings = { disableScroll: true };

  readonly list = new PagedRecords<WalletTradeRecord>(
    async (pageNum, size) => {
      const contentData = {
        userID: this.user.userInfo.id,
        pageNum,
        pageSize: size,
        transType: '',
        timeOrder: 'DESC' as const,
      };
      return (await request({ funcode: WalletFuncode.tradeRecord, contentData })).contentData;
    },
    ({ id }) => id,
    pageSize,
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('wallet').wallet_consume_record);
    this.onCustomerChange(() => void this.list.restart());
  }

  /** Whoever comes back may have logged in meanwhile. */
  override componentDidShow() {
    if (!this.list.records.length) void this.list.loadMore();
  }

  private row = ({ transTypeName, transTime, orderAmount }: WalletTradeRecord) => (
    <View style={styles.row}>
      <View style={styles.about}>
        <Text style={styles.type}>
          {LangStore.template(this.texts('wallet').zolvea_wallet, { type: transTypeName })}
        </Text>
        <Text style={styles.time}>{transTime}</Text>
      </View>
      <Text style={styles.amount}>{orderAmount}</Text>
    </View>
  );

  render() {
    return (
      <LoginWrapper resMainData={this.list.obstacle} onReLoad={() => void this.list.loadMore()}>
        <PagedList
          testID="records"
          list={this.list}
          style={styles.list}
          renderItem={this.row}
          empty={
            <View style={styles.empty}>
              <Icon
                src="/img/weapp/images/member/storage-value/default_img_order.png"
                style={styles.picture}
              />
              <Text style={styles.nothing}>{this.texts('wallet').wallet_no_record}</Text>
            </View>
          }
        />
      </LoginWrapper>
    );
  }
}

const styles = createStyles({
  list: { flex: 1, backgroundColor: '#fff' },
  row: {
    minHeight: 67.5,
    marginHorizontal: 16,
    paddingVertical: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderBottomWidth: 0.5,
    borderBottomColor: colors.line,
  },
  about: { flex: 1, gap: 3 },
  type: { fontSize: 15, lineHeight: 21, color: colors.ink },
  time: { fontSize: 12, lineHeight: 17, color: colors.quiet },
  amount: {
    fontSize: 16,
    fontWeight: '600',
    fontVariant: ['tabular-nums'],
    color: colors.link,
  },
  empty: { alignItems: 'center', paddingTop: 120, gap: 16 },
  picture: { width: 180, height: 150 },
  nothing: { fontSize: 15, color: colors.quiet },
});
