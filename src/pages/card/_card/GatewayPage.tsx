import { action, observable } from 'mobx';
import { View } from 'react-native';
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

/** The address itself, or one below it: not one that only begins alike. */
export const isAt = (address: string, place: string) =>
  address.startsWith(place) && /^([/?#]|$)/.test(address.slice(place.length));

/**
 * The customer pays on a card gateway's own page, which leads back to the chain's site when it is through. It opens
 * only for what this app has begun for them: any link can have its address.
 */
export abstract class GatewayPage extends Page<{ ticket?: string }> {
  static override settings = { disableScroll: true };

  @observable private accessor isLoading = true;
  private isOver = false;

  protected abstract readonly result: keyof Pick<PageResults, 'ALL_PAY' | 'FIRST_DATA'>;
  /** What the gateway is opened with; undefined: it isn't one. */
  protected abstract read(
    gateway: Gateway,
  ): Pick<WebViewProps, 'uri' | 'html' | 'script'> | undefined;
  /** Reads the gateway's word. */
  protected abstract isPaid(answer: Query): boolean;

  override componentDidMount() {
    this.setTitle(() => this.texts('settlement').sett_pay_btn_pay ?? '');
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

  render() {
    const gateway = gatewayOf(this.params.ticket);
    const shown = gateway && this.read(gateway);
    if (!shown) return <FailedPage reason={paymentTexts.notBegun} />;
    return (
      <View style={styles.page}>
        <WebView {...shown} onNavigate={this.watch} />
        {this.isLoading && <Spinner style={styles.waiting} />}
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  waiting: { position: 'absolute', inset: 0, pointerEvents: 'none' },
});
