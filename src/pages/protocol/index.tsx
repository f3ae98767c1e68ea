import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { isOurs } from '#/api/client';
import type { RouteParams } from '#/config/routes';
import { PdfView } from '#/platform/PdfView';
import { Page } from '../Page';

/** Any PDF of the chain's that a page wants to show, such as an agreement. */
export default class PdfAgreementPage extends Page<RouteParams['/pages/protocol/index']> {
  static override settings = { disableScroll: true };

  private closed = false;
  /** A link from outside names whatever document it likes. */
  private readonly isKnown = isOurs(this.params.path ?? '');

  override componentDidMount() {
    this.setTitle(() => this.params.title || this.texts('protocol').protocol_title);
    if (!this.isKnown) this.close();
  }

  /** Several pages of one document may fail. */
  private close = () => {
    if (this.closed) return;
    this.closed = true;
    void UiFeedback.showToast({ title: this.texts('protocol').protocol_load_failed ?? '' });
    Navigator.back();
  };

  render() {
    if (!this.isKnown) return null;
    return <PdfView uri={this.params.path ?? ''} onError={this.close} />;
  }
}
