import { action, observable } from 'mobx';
import { AccessibilityInfo, View } from 'react-native';
import { settings } from '#/config/settings';
import { parseQuery, type Query } from '#/framework/address';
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
  private isTouched = false;
  /** Screen readers press the buttons of a web page without touching it. */
  private hasScreenReader = false;
  /** Whether a card may have been charged although the page says nothing. */
  private isUnknown = false;
  private isOver = false;

  protected abstract readonly result: keyof Pick<PageResults, 'ALL_PAY' | 'FIRST_DATA'>;
  /** Content of the web view; undefined if the gateway's data isn't usable. */
  protected abstract read(gateway: Gateway): Pick<WebViewProps, 'uri' | 'html'> | undefined;
  /** Reads the result from the query of the return address. */
  protected abstract isPaid(answer: Query): boolean;

  override componentDidMount() {
    this.setTitle(() => this.texts('settlement').sett_pay_btn_pay ?? '');
    void AccessibilityInfo.isScreenReaderEnabled().then((isOn) => {
      this.hasScreenReader = isOn;
    });
  }

  override componentWillUnmount() {
    closeGateway(this.params.ticket);
    emit(this.result, 0);
  }

  @action private readonly watch = ({ url, loading }: { url: string; loading: boolean }) => {
    this.isLoading = loading;
    if (this.isOver || !isAt(url, settings.cardReturnUrl)) return;
    this.isOver = true;
    const [, query = ''] = url.replace(/#.*/, '').split('?');
    emit(this.result, this.isPaid(parseQuery(query)) ? 1 : 2);
    this.goBack();
  };

  /** If the customer may have entered a card, the page isn't loaded again, and the server is asked. */
  @action private readonly fail = (_url: string, isFirst: boolean) => {
    if (this.isOver) return;
    this.hasFailed = true;
    this.isUnknown = !isFirst && (this.isTouched || this.hasScreenReader);
    if (this.isUnknown) emit(this.result, 3);
  };

  @action private readonly retry = () => {
    if (this.isUnknown) return this.goBack();
    this.hasFailed = false;
    this.isLoading = true;
    this.isTouched = false;
  };

  render() {
    const gateway = gatewayOf(this.params.ticket);
    const shown = gateway && this.read(gateway);
    if (!shown) return <FailedPage reason={paymentTexts.notBegun} />;
    if (this.hasFailed) {
      const reason = this.isUnknown ? paymentTexts.pageLost : undefined;
      return <FailedPage reason={reason} retry={this.retry} />;
    }
    return (
      <View
        style={styles.page}
        onTouchStart={() => {
          this.isTouched = true;
        }}
      >
        <WebView
          {...shown}
          onNavigate={this.watch}
          onError={this.fail}
          onGone={() => this.fail('', false)}
        />
        {this.isLoading && <Spinner style={styles.waiting} />}
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  waiting: { position: 'absolute', inset: 0, pointerEvents: 'none' },
});
