/*
 * Shows the menu from which a customer starts an invoice, looks at past requests or opens the
 * help, all behind LoginWrapper. Most rows are plain links; those for orders share one list page
 * and differ only in the type in its address. The wallet has no such list: its row sets
 * showWallet, and the page then draws a box with an explanation and a way to customer service.
 */
import { action, observable } from 'mobx';
import { View } from 'react-native';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Page } from '#/pages/Page';
import { InvoiceMenuRow } from '../_invoice/InvoiceMenuRow';
import { PictureBox } from '../_invoice/PictureBox';

export default class InvoiceAssistantPage extends Page {
  static override settings = { backgroundColor: colors.ground, disableScroll: true };

  /**
   * Observable, so that a change draws the page again. It starts as false, so the box is closed
   * whenever the page is newly opened.
   */
  @observable accessor showWallet = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('invoice').invoice_assistant);
  }

  /**
   * Opens the box for true and closes it for false. It is an arrow function, so it keeps its this
   * when called from the handlers below.
   */
  @action private show = (isShown: boolean) => {
    this.showWallet = isShown;
  };

  render() {
    const texts = this.texts('invoice');
    // Builds the address of the shared list, so orders('mart') is routes.orderInvoiceList with
    // mart as its type.
    const orders = (type: string) => url(routes.orderInvoiceList, { type });
    return (
      <LoginWrapper>
        <PageScroll>
          <View style={styles.page}>
            <View>
              <InvoiceMenuRow
                name={texts.invoice_shop_order_open}
                note={texts.invoice_order_pos_met}
                href={orders('order')}
              />
              <InvoiceMenuRow name={texts.invoice_mart_order_open_invoice} href={orders('mart')} />
              <InvoiceMenuRow name={texts.invoice_li_order_open} href={orders('giftCard')} />
              <InvoiceMenuRow name={texts.invoice_member_open} href={orders('memberCard')} />
              <InvoiceMenuRow
                noBorder
                name={texts.invoice_wallet_open}
                onClickMenu={() => this.show(true)}
              />
            </View>
            <View>
              <InvoiceMenuRow name={texts.invoice_open_log} href={routes.invoiceOpenLog} />
              <InvoiceMenuRow noBorder name={texts.invoice_open_help} href={routes.invoiceHelp} />
            </View>
            {this.showWallet && (
              <PictureBox
                picture="/img/invoice/invoice_wallet.png"
                title={texts.invoice_wallet_open_invoice_title}
                text={texts.invoice_wallet_modal_content1}
                note={texts.invoice_wallet_modal_explain}
                onClose={() => this.show(false)}
              >
                <CustomerServiceButton>
                  <Button text={texts.invoice_wallet_servier_content1} />
                </CustomerServiceButton>
              </PictureBox>
            )}
          </View>
        </PageScroll>
      </LoginWrapper>
    );
  }
}

const styles = createStyles({ page: { gap: 8, paddingTop: 8, paddingBottom: 34 } });
