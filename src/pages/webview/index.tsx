import { action, observable } from 'mobx';
import { Platform, View } from 'react-native';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { RouteParams } from '#/config/routes';
import { secure, settings } from '#/config/settings';
import { isWebAddress, unwrap } from '#/framework/address';
import type { PageFrame } from '#/framework/frame';
import { createStyles } from '#/framework/units';
import { FailedPage } from '#/kit/FailedPage';
import { Spinner } from '#/kit/Spinner';
import { WebView } from '#/platform/WebView';
import { Page } from '../Page';

type Params = RouteParams['/pages/webview/index'];

function fromBase64(text: string): string {
  try {
    const bytes = Array.from(atob(text), (byte) =>
      byte.charCodeAt(0).toString(16).padStart(2, '0'),
    );
    return decodeURIComponent(bytes.map((byte) => `%${byte}`).join(''));
  } catch {
    return '';
  }
}

function addressOf({ url = settings.webSite, base64, url_param }: Params) {
  const address = secure(base64 === 'true' ? fromBase64(url) : unwrap(url));
  return url_param ? `${address}?page=${url_param}` : address;
}

const isOnOurSite = (address: string) =>
  `${address.split(/[?#]/, 1)[0]}/`.startsWith(`${settings.webSite}/`);

/**
 * Maximum length of a host in the header. Longer ones keep their end, which shows who owns them.
 */
const longest = 24;

/** Host of an address, without user names that could imitate another host. */
function hostOf(address: string) {
  try {
    const { host } = new URL(address);
    // On phones, `URL` doesn't encode foreign letters, which can imitate others. The web view
    // reports the encoded host later.
    if (/[^!-~]/.test(host)) return '';
    return host.length > longest ? `…${host.slice(1 - longest)}` : host;
  } catch {
    return '';
  }
}

/**
 * Shows a web page. Pages that a link from outside opens only get their given title on the chain's
 * own sites, otherwise the name of their host.
 */
export default class WebViewPage extends Page<Params> {
  static override settings = { disableScroll: true };

  @observable accessor loaded = false;
  @observable accessor address: string;
  @observable private accessor hasFailed = false;
  /** Address of the current page; empty while another host is loading. */
  @observable private accessor place = '';

  constructor(params: Params, frame?: PageFrame) {
    super(params, frame);
    this.address = addressOf(params);
    this.place = this.address;
    this.setTitle(() => {
      const isNamed = this.mayShow(this.place) || isOnOurSite(this.place);
      return isNamed ? params.title : hostOf(this.place);
    });
    const title = this.texts('common').loading_text ?? '加载中';
    if (params.showLoading === '1') void UiFeedback.showLoading({ title });
  }

  override componentWillUnmount() {
    this.finish();
  }

  @action private finish() {
    if (!this.loaded && this.params.showLoading === '1') UiFeedback.hideLoading();
    this.loaded = true;
  }

  @action private readonly follow = ({ url, loading }: { url: string; loading: boolean }) => {
    this.place = loading && hostOf(url) !== hostOf(this.place) ? '' : url;
  };

  /** Begins again with the page that has failed, which may be another one than the first. */
  @action private readonly fail = (address: string) => {
    if (isWebAddress(address)) this.address = secure(address);
    this.hasFailed = true;
  };

  @action private readonly retry = () => {
    this.hasFailed = false;
    this.loaded = false;
  };

  render() {
    if (this.hasFailed) return <FailedPage retry={this.retry} />;
    // Links may contain other schemes, such as `javascript:` or `file:`.
    if (!isWebAddress(this.address)) return <FailedPage />;
    return (
      <View style={styles.page}>
        <WebView
          uri={this.address}
          onLoadEnd={() => this.finish()}
          onError={this.fail}
          // In a browser, the page itself would report its address, which can't be trusted.
          onNavigate={this.frame.isForeign && Platform.OS !== 'web' ? this.follow : undefined}
        />
        {!this.loaded && <Spinner style={styles.waiting} />}
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, minHeight: 200, backgroundColor: '#fff' },
  waiting: { position: 'absolute', inset: 0 },
});
