import { action, observable } from 'mobx';
import { AccessibilityInfo, View } from 'react-native';
import { settings } from '#/config/settings';
import { isWebAddress, parseQuery, type Query } from '#/framework/address';
import { emit, type PageResults } from '#/framework/pageResults';
import { createStyles } from '#/framework/units';
import { FailedPage } from '#/kit/FailedPage';
import { Spinner } from '#/kit/Spinner';
import { Page } from '#/pages/Page';
import { WebView, type WebViewProps } from '#/platform/WebView';
import { closeGateway, type Gateway, gatewayOf } from '#/store/payment/gateway';
import { paymentTexts } from '#/texts/payment';

/** Whether an address is the given place or below it, and doesn't just start with the same text. */
export const isAt = (address: string, place: string) =>
  address.startsWith(place) && /^([/?#]|$)/.test(address.slice(place.length));

/**
 * Shows the payment page of a card gateway, which returns to the chain's web site at the end. It
 * only opens payments that the app has started, because any link can lead to this page.
 */
export abstract class GatewayPage extends Page<{ ticket?: string }> {
  static override settings = { disableScroll: true };

  @observable private accessor isLoading = true;
  @observable private accessor hasFailed = false;
  /** Whether there is a page yet. */
  private hasBegun = false;
  /** Whether the customer may have entered a card. */
  private isTouched = false;
  private isOver = false;

  protected abstract readonly result: keyof Pick<PageResults, 'ALL_PAY' | 'FIRST_DATA'>;
  /** Content of the web view; undefined if the gateway's data isn't usable. */
  protected abstract read(
    gateway: Gateway,
  ): Pick<WebViewProps, 'uri' | 'html' | 'script'> | undefined;
  /** Reads the result from the query of the return address. */
  protected abstract isPaid(answer: Query): boolean;

  override componentDidMount() {
    this.setTitle(() => this.texts('settlement').sett_pay_btn_pay ?? '');
    // Screen readers press the buttons of a web page without touching it.
    void AccessibilityInfo.isScreenReaderEnabled().then((isOn) => {
      this.isTouched ||= isOn;
    });
  }

  override componentWillUnmount() {
    closeGateway(this.params.ticket);
    emit(this.result, 0);
  }

  @action private readonly watch = ({ url, loading }: { url: string; loading: boolean }) => {
    this.isLoading = loading;
    this.hasBegun ||= isWebAddress(url);
    if (this.isOver || !isAt(url, settings.cardReturnUrl)) return;
    this.isOver = true;
    const [, query = ''] = url.replace(/#.*/, '').split('?');
    emit(this.result, this.isPaid(parseQuery(query)) ? 1 : 2);
    this.goBack();
  };

  /** Once a card was entered, it may have been charged. The server then says so, and nothing is sent again. */
  @action private readonly fail = () => {
    if (this.isOver) return;
    this.hasFailed = true;
    if (this.isTouched) emit(this.result, 3);
  };

  @action private readonly retry = () => {
    if (this.isTouched) return this.goBack();
    this.hasFailed = false;
    this.isLoading = true;
    this.hasBegun = false;
  };

  render() {
    const gateway = gatewayOf(this.params.ticket);
    const shown = gateway && this.read(gateway);
    if (!shown) return <FailedPage reason={paymentTexts.notBegun} />;
    if (this.hasFailed) {
      const reason = this.isTouched ? paymentTexts.pageLost : undefined;
      return <FailedPage reason={reason} retry={this.retry} />;
    }
    return (
      <View
        style={styles.page}
        onTouchStart={() => {
          this.isTouched ||= this.hasBegun;
        }}
      >
        <WebView {...shown} onNavigate={this.watch} onError={this.fail} />
        {this.isLoading && <Spinner style={styles.waiting} />}
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  waiting: { position: 'absolute', inset: 0, pointerEvents: 'none' },
});
