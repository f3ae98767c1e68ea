import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { fetchCompanyList } from '#/api/invoice';
import type { BatchInvoiceCompany } from '#/api/records/invoice';
import { Answered } from '#/components/Answered';
import { InvoiceExplainSheet } from '#/components/InvoiceExplainSheet';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Blocks } from '#/kit/Blocks';
import { EmptyList } from '#/kit/EmptyList';
import { FootRoom } from '#/kit/FootRoom';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { Tappable } from '#/platform/Tappable';
import { InvoiceMenuRow } from '../_invoice/InvoiceMenuRow';
import { orderCountText } from '../_invoice/orderCount';

/** Companies of the chain that can issue one invoice for several orders. */
export default class BatchInvoiceCompanyPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly companies = this.answerTo(fetchCompanyList);
  @observable accessor isExplained = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('invoice').invoice_batch_title);
  }

  override componentDidShow() {
    void this.companies.load();
  }

  @action private explain = (isExplained: boolean) => {
    this.isExplained = isExplained;
  };

  private renderCompanies(companies: BatchInvoiceCompany[]) {
    const texts = this.texts('invoice');
    if (!companies.length) {
      return (
        <EmptyList picture="/img/order/default_img_noorder.png" text={texts.invoice_no_order} />
      );
    }
    return (
      <Blocks>
        <View>
          {companies.map(({ id, companyAbbr, orderCount: count }) => (
            <InvoiceMenuRow
              key={id}
              name={companyAbbr}
              note={count ? orderCountText(texts, count) : undefined}
              href={url(routes.batchInvoiceOrder, { companyId: id })}
            />
          ))}
        </View>
      </Blocks>
    );
  }

  render() {
    const texts = this.texts('invoice');
    return (
      <>
        <View style={styles.head}>
          <Text role="heading" style={textStyles.label}>
            {texts.invoice_available_orders}
          </Text>
          <Tappable style={styles.history} onPress={() => Navigator.to(routes.invoiceHistory)}>
            <Icon src="/img/order/order_icon_fapiaolishi.png" style={styles.icon} />
            <Text style={styles.link}>{texts.invoice_look_history}</Text>
          </Tappable>
        </View>
        <Answered answer={this.companies}>
          {(companies) => this.renderCompanies(companies)}
        </Answered>
        <Tappable style={styles.foot} onPress={() => this.explain(true)}>
          <Text style={textStyles.note}>{texts.invoice_introduce}</Text>
        </Tappable>
        <FootRoom color={colors.ground} />
        {this.isExplained && <InvoiceExplainSheet onClose={() => this.explain(false)} />}
      </>
    );
  }
}

const styles = createStyles({
  head: {
    minHeight: 50,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: 0.5,
    borderBottomColor: colors.line,
    backgroundColor: '#fff',
  },
  history: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 18, height: 18 },
  link: { ...type.label, color: colors.link },
  foot: { minHeight: 48, alignItems: 'center', justifyContent: 'center' },
});
