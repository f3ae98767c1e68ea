import { Text, View } from 'react-native';
import { sharedPicture } from '#/adapter/imageUtil';
import { withSign } from '#/adapter/money';
import { readAs } from '#/api/client';
import type { WalletTradeRecord } from '#/api/records/walletService';
import { askWallet, WalletFuncode } from '#/api/wallet';
import { MemberList } from '#/components/MemberList';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { EmptyList } from '#/kit/EmptyList';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { PagedRecords } from '#/kit/PagedRecords';
import { textStyles, type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { walletTexts } from '#/texts/wallet';
import { withKeys } from '#/utils/withKeys';

const pageSize = 20;

/** Transactions of the wallet, newest first. */
export default class WalletRecordsPage extends Page {
  static override settings = { disableScroll: true };

  readonly list = new PagedRecords<WalletTradeRecord & { key: string }>(
    async (pageNum, size) => {
      const { id: userID } = await this.user.identify();
      return askWallet(WalletFuncode.tradeRecord, {
        userID,
        pageNum,
        pageSize: size,
        transType: '',
        timeOrder: 'DESC',
      }).then(readAs((page) => ({ ...page, records: withKeys(page.records) })));
    },
    ({ key }) => key,
    pageSize,
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('wallet').wallet_consume_record);
  }

  /** The customer may have logged in meanwhile. */
  override componentDidShow() {
    if (!this.list.records.length) void this.list.loadMore();
  }

  private row = ({ transTypeName, transTime, orderAmount }: WalletTradeRecord) => (
    <View style={styles.row}>
      <View style={styles.about}>
        <Text style={textStyles.label}>
          {together(this.texts('wallet').zolvea_wallet, transTypeName)}
        </Text>
        <Text style={textStyles.note}>{transTime}</Text>
      </View>
      <Text style={styles.amount}>{withSign(orderAmount, 'CNY')}</Text>
    </View>
  );

  render() {
    return (
      <MemberList
        testID="records"
        list={this.list}
        style={styles.list}
        renderItem={this.row}
        end={<NoMoreLine text={walletTexts.noMore} />}
        empty={
          <EmptyList
            picture={sharedPicture('default_img_order')}
            text={this.texts('wallet').wallet_no_record}
          />
        }
      />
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
  amount: { ...type.item, fontVariant: ['tabular-nums'], color: colors.link },
});
