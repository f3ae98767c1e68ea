import { action, observable } from 'mobx';
import { Platform, View } from 'react-native';
import { UiFeedback } from '#/adapter/uiFeedback';
import { AppConfig } from '#/config/appConfig';
import type { RouteParams } from '#/config/routes';
import { isWebAddress } from '#/framework/address';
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

function addressOf({ url = AppConfig.webSite, base64, url_param }: Params) {
  const address = base64 === 'true' ? fromBase64(url) : url;
  return url_param ? `${address}?page=${url_param}` : address;
}

const isOnOurSite = (address: string) =>
  `${address.split(/[?#]/, 1)[0]}/`.startsWith(`${AppConfig.webSite}/`);

/** So many letters have room in a header. The end of a host says whose it is. */
const longest = 24;

/** Without what an address can put before the host to look like another one. */
function hostOf(address: string) {
  try {
    const { host } = new URL(address);
    // A phone leaves foreign letters as they are, and some look like others. The web view knows the host's plain name.
    if (/[^!-~]/.test(host)) return '';
    return host.length > longest ? `…${host.slice(1 - longest)}` : host;
  } catch {
    return '';
  }
}

/** A web address inside the app. A link from outside names the chain's own pages only; others are called by their host. */
export default class WebViewPage extends Page<Params> {
  static override settings = { disableScroll: true };

  @observable accessor loaded = false;
  readonly address: string;
  /** Where the customer has got to; empty on the way to another host. */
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

  render() {
    // A link may bring any scheme, a script's or a file's among them.
    if (!isWebAddress(this.address)) return <FailedPage />;
    return (
      <View style={styles.page}>
        <WebView
          uri={this.address}
          onLoadEnd={() => this.finish()}
          // In a browser the page itself would say where it is.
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
