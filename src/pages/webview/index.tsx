import { action, observable } from 'mobx';
import { View } from 'react-native';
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

/** A web address inside the app. */
export default class WebViewPage extends Page<Params> {
  static override settings = { disableScroll: true };

  @observable accessor loaded = false;
  readonly address: string;

  constructor(params: Params, frame?: PageFrame) {
    super(params, frame);
    this.address = addressOf(params);
    this.setTitle(params.title ?? '');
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

  render() {
    // A link may bring any scheme, a script's or a file's among them.
    if (!isWebAddress(this.address)) return <FailedPage />;
    return (
      <View style={styles.page}>
        <WebView uri={this.address} onLoadEnd={() => this.finish()} />
        {!this.loaded && <Spinner style={styles.waiting} />}
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, minHeight: 200, backgroundColor: '#fff' },
  waiting: { position: 'absolute', inset: 0 },
});
