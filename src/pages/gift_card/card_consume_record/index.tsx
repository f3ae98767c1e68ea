import { action, observableRef } from 'mobx';
import { Text, View } from 'react-native';
import { readAs } from '#/api/client';
import { getGiftCardConsumeRecord } from '#/api/giftCard';
import type { GiftCardAccount, GiftCardBalanceRecord } from '#/api/records/giftCard';
import { MemberList } from '#/components/MemberList';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { EmptyList } from '#/kit/EmptyList';
import { PagedRecords } from '#/kit/PagedRecords';
import { textStyles, type } from '#/kit/type';
import { together } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';
import { Page } from '#/pages/Page';
import { GradientView } from '#/platform/GradientView';
import { giftCardTexts } from '#/texts/giftCard';
import { withKeys } from '#/utils/withKeys';
import { InfoLine } from '../_gift_card/records/InfoLine';

type Title = keyof Texts<'vopp'>;

/** Titles of balance changes by the server's transaction codes. */
const consumeRecordConfig: Partial<Record<string, { title: Title; isOfOrder?: boolean }>> = {
  T00001: { title: 'vopp_card_order_payment', isOfOrder: true },
  T00002: { title: 'vopp_card_account_active' },
  T00003: { title: 'vopp_card_order_refund', isOfOrder: true },
  T00004: { title: 'vopp_card_trade_fail' },
  T00005: { title: 'vopp_card_balance_frozen' },
  T00006: { title: 'vopp_card_balance_unFrozen' },
  T00007: { title: 'vopp_card_operate_fee_out' },
  T00010: { title: 'vopp_card_operate_fee_unFrozen' },
};

/** The balance of a card and its changes, newest first. */
export default class GiftCardConsumeRecordPage extends Page<
  RouteParams['/pages/gift_card/card_consume_record/index']
> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  @observableRef accessor account: Partial<GiftCardAccount> | undefined = this.params.cardNo
    ? undefined
    : {};

  readonly list = new PagedRecords<GiftCardBalanceRecord & { key: string }>(
    async (page, size) => {
      const { cardNo: accountNo } = this.params;
      if (!accountNo) return { code: 0, data: { records: [], pages: 0 } };
      return getGiftCardConsumeRecord({ accountNo, page, size }).then(
        readAs(({ data: account, pages }) => {
          this.setAccount(account);
          const known = account.records?.filter(
            ({ transCode }) => transCode in consumeRecordConfig,
          );
          return known && { records: withKeys(known), pages };
        }),
      );
    },
    ({ key }) => key,
  );

  @action private setAccount(account?: GiftCardAccount) {
    this.account = account;
  }

  override componentDidMount() {
    this.setTitle(() => this.texts('vopp').vopp_card_gift_consume);
    this.onCustomerChange(() => this.setAccount());
  }

  override componentDidShow() {
    void this.list.refresh();
  }

  private head({ cardNo, balance = '0.00', validDate }: Partial<GiftCardAccount>) {
    const texts = this.texts('vopp');
    return (
      <GradientView startColor="#F3DFC4" endColor="#FBF3EA" style={styles.head}>
        <Text style={textStyles.text}>
          {together(texts.vopp_card_current_balance, giftCardTexts.inYuan)}
        </Text>
        <Text style={textStyles.figure}>{balance}</Text>
        <InfoLine label={texts.vopp_card_valid_period} value={validDate} />
        <InfoLine label={texts.vopp_card_gift_card_no} value={cardNo} />
      </GradientView>
    );
  }

  private row = (record: GiftCardBalanceRecord) => {
    const texts = this.texts('vopp');
    const kind = consumeRecordConfig[record.transCode];
    return (
      <View style={styles.row}>
        <View style={styles.about}>
          <Text style={textStyles.label}>{kind && texts[kind.title]}</Text>
          {kind?.isOfOrder && (
            <>
              <InfoLine label={texts.vopp_card_order_no} value={record.bizRefNo} />
              <InfoLine label={texts.vopp_card_shop_name} value={record.shopName} />
            </>
          )}
          <InfoLine label={texts.vopp_card_tarde_time} value={record.tradeTime} />
        </View>
        <Text style={styles.amount}>{record.amount && `${record.amountSign}${record.amount}`}</Text>
      </View>
    );
  };

  render() {
    return (
      <MemberList
        list={this.list}
        ListHeaderComponent={this.account && this.head(this.account)}
        renderItem={this.row}
        empty={
          <EmptyList
            picture="/img/common/img_norecord.png"
            text={this.texts('vopp').vopp_card_no_consume_record}
          />
        }
      />
    );
  }
}

const styles = createStyles({
  head: { margin: 16, padding: 20, gap: 4, borderRadius: 16 },
  row: {
    paddingVertical: 14,
    paddingHorizontal: 16,
    flexDirection: 'row',
    gap: 12,
    borderBottomWidth: 0.5,
    borderBottomColor: colors.line,
    backgroundColor: '#fff',
  },
  about: { flex: 1, gap: 4 },
  amount: { ...type.item, fontVariant: ['tabular-nums'] },
});
