import type { ReactNode } from 'react';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { Answered } from '#/components/Answered';
import { PageScroll } from '#/framework/PageScroll';
import { Page } from './Page';

/** A page that shows a document of the CDN. */
export abstract class DocumentPage<Document, Params extends object = object> extends Page<Params> {
  static override settings = { disableScroll: true };

  /**
   * Whether the page closes with a message if the server refuses the document. Otherwise the
   * customer can retry.
   */
  protected closesWhenRefused = false;

  protected abstract ask(): Promise<ApiResponse<Document>>;
  protected abstract draw(document: Document): ReactNode;
  /** Title of the page; some documents contain their own. */
  protected title(_document?: Document): string | undefined {
    return '';
  }

  private readonly document = this.answerTo(() => this.ask());

  protected close(reason = '') {
    Navigator.back();
    void UiFeedback.showToast({ title: reason });
  }

  override componentDidMount() {
    this.setTitle(() => this.title(this.document.data));
    void this.load();
  }

  protected async load() {
    await this.document.load();
    const { code, msg } = this.document.obstacle ?? {};
    const isRefused = !!code && !asksForLogin(code);
    if (!isRefused || !this.closesWhenRefused || !this.isInView) return;
    this.document.forget();
    this.close(msg);
  }

  render() {
    return (
      <Answered answer={this.document}>
        {(document) => <PageScroll>{this.draw(document)}</PageScroll>}
      </Answered>
    );
  }
}
