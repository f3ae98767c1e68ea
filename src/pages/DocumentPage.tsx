import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { Answered } from '#/components/Answered';
import { Page } from './Page';

/** Shows one document of the CDN. It is drawn once as it arrives, so that one with a fault in it is reported. */
export abstract class DocumentPage<Document, Params extends object = object> extends Page<Params> {
  static override settings = { disableScroll: true };

  /** Where the log places a document that can't be drawn. */
  protected abstract readonly place: string;
  /** Where the server has no document, the page closes and says why. Any other offers to ask again. */
  protected closesWhenRefused = false;

  protected abstract ask(): Promise<ApiResponse<Document>>;
  protected abstract draw(document: Document): ReactNode;
  /** Some documents bring their own. */
  protected title(_document?: Document): string | undefined {
    return '';
  }

  private readonly document = this.answerTo(
    () => this.ask(),
    (sent) => this.read(sent as Document | null),
  );

  private read(document: Document | null) {
    try {
      if (document) this.draw(document);
      return document ?? undefined;
    } catch (error) {
      this.report(error);
      return undefined;
    }
  }

  protected report(error: unknown) {
    void ErrorMonitor.pointScriptError({ error, page: this.place });
  }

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
        {(document) => <ScrollView>{this.draw(document)}</ScrollView>}
      </Answered>
    );
  }
}
