import { action, observable } from 'mobx';
import { ActivityIndicator, View } from 'react-native';
import { colors } from '#/config/colors';
import { settings } from '#/config/settings';
import { parseQuery, type Query } from '#/framework/address';
import { emit, type PageResults } from '#/framework/pageResults';
import { createStyles } from '#/framework/units';
import { FailedPage } from '#/kit/FailedPage';
import { Page } from '#/pages/Page';
import { WebView, type WebViewProps } from '#/platform/WebView';

/** The address itself, or one below it: not one that only begins alike. */
export const isAt = (address: string, place: string) =>
  address.startsWith(place) && /^([/?#]|$)/.test(address.slice(place.length));

/** The customer pays on a card gateway's own page, which leads back to the chain's site when it is through. */
export abstract class GatewayPage<Params extends object> extends Page<Params> {
  static override settings = { disableScroll: true };

  @observable private accessor isLoading = true;
  private isOver = false;

  protected abstract readonly result: keyof Pick<PageResults, 'ALL_PAY' | 'FIRST_DATA'>;
  /** What the gateway shows; undefined: nobody sent the customer here to pay. */
  protected abstract readonly gateway?: Pick<WebViewProps, 'uri' | 'html' | 'script'>;
  /** Reads the gateway's word. */
  protected abstract isPaid(answer: Query): boolean;

  override componentDidMount() {
    this.setTitle(() => this.texts('settlement').sett_pay_btn_pay ?? '');
  }

  override componentWillUnmount() {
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
    if (!this.gateway) return <FailedPage />;
    return (
      <View style={styles.page}>
        <WebView {...this.gateway} onNavigate={this.watch} />
        {this.isLoading && <ActivityIndicator style={styles.waiting} color={colors.gold} />}
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  waiting: { position: 'absolute', inset: 0, pointerEvents: 'none' },
});
