import { observableRef, runInAction } from 'mobx';
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { FailedPage } from '#/kit/FailedPage';
import { Page } from './Page';

/** Shows one document of the CDN. It is drawn as it arrives, so that one with a fault in it is reported. */
export abstract class DocumentPage<Document, Params extends object = object> extends Page<Params> {
  static override settings = { disableScroll: true };

  @observableRef protected accessor content: ReactNode = null;
  /** The answer that brought no document. */
  @observableRef private accessor obstacle: ApiResponse | undefined;
  /** Where the log places a document that can't be drawn. */
  protected abstract readonly place: string;
  protected waiting?: 'loading_text' | 'common_loading' = 'loading_text';
  /** Where the server has no document, the page closes and says why. Any other offers to ask again. */
  protected closesWhenRefused = false;
  private loading = false;

  protected abstract ask(): Promise<ApiResponse<Document>>;
  protected abstract draw(document: Document): ReactNode;
  protected title(): string | undefined {
    return '';
  }

  protected close(reason = '') {
    Navigator.back();
    void UiFeedback.showToast({ title: reason });
  }

  protected report(error: unknown) {
    void ErrorMonitor.pointScriptError({ error, page: this.place });
  }

  override componentDidMount() {
    this.setTitle(() => this.title());
    void this.load();
  }

  /** The customer may come back from the login that the document takes. */
  override componentDidShow() {
    if (this.obstacle) void this.load();
  }

  override componentWillUnmount() {
    this.stopWaiting();
  }

  protected async load() {
    this.loading = true;
    const title = this.waiting && this.texts('common')[this.waiting];
    void UiFeedback.showLoading({ title });
    const answer = await this.ask();
    // The customer has left: going back would close another page.
    if (!this.loading) return;
    this.stopWaiting();
    runInAction(() => this.show(answer));
  }

  private show(answer: ApiResponse<Document>) {
    const { code, msg, data } = answer;
    const isRefused = code !== 0 && !asksForLogin(code);
    if (isRefused && this.closesWhenRefused && this.isInView) return this.close(msg);
    this.obstacle = answer;
    if (code !== 0 || !data) return;
    try {
      this.content = this.draw(data);
      this.obstacle = undefined;
    } catch (error) {
      this.report(error);
    }
  }

  private stopWaiting() {
    if (this.loading && this.waiting) UiFeedback.hideLoading();
    this.loading = false;
  }

  protected body(): ReactNode {
    return this.content;
  }

  render() {
    const again = () => void this.load();
    return (
      <LoginWrapper resMainData={this.obstacle} onReLoad={again}>
        {this.obstacle ? <FailedPage retry={again} /> : <ScrollView>{this.body()}</ScrollView>}
      </LoginWrapper>
    );
  }
}
