import { when } from 'mobx';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { RouteParams } from '#/config/routes';
import { secure } from '#/config/settings';
import { PdfView } from '#/platform/PdfView';
import { protocolTexts } from '#/texts/protocol';
import { Page } from '../Page';

/** Shows a PDF, such as an agreement. */
export default class PdfAgreementPage extends Page<RouteParams['/pages/protocol/index']> {
  static override settings = { disableScroll: true };

  private closed = false;
  private readonly isKnown = this.mayShow(this.params.path);

  override componentDidMount() {
    this.setTitle(() => this.params.title || protocolTexts.title);
    if (!this.isKnown) this.close();
  }

  /**
   * `onError` may be called for several pages of one document, and after the customer has left or
   * opened another page.
   */
  private close = () => {
    if (this.closed) return;
    this.closed = true;
    const leave = () => {
      void UiFeedback.showToast({ title: protocolTexts.loadFailed });
      this.goBack();
    };
    this.listen({ remove: when(() => this.isInView, leave) });
  };

  render() {
    if (!this.isKnown) return null;
    return <PdfView uri={secure(this.params.path ?? '')} onError={this.close} />;
  }
}
