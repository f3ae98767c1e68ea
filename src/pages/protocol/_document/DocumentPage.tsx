import { observableRef, runInAction } from 'mobx';
import type { ReactNode } from 'react';
import { ErrorMonitor } from '../../../adapter/errorMonitor';
import { UiFeedback } from '../../../adapter/uiFeedback';
import type { ApiResponse } from '../../../api/client';
import { Page } from '../../Page';

/**
 * Shows one document of the CDN. It is drawn as it arrives, so that one with a fault in it is reported
 * and leaves the page empty.
 */
export abstract class DocumentPage<Document, Params extends object = object> extends Page<Params> {
  @observableRef protected accessor content: ReactNode = null;
  /** Where the log places a document that can't be drawn. */
  protected abstract readonly place: string;
  protected waiting?: 'loading_text' | 'common_loading' = 'loading_text';
  private loading = false;

  protected abstract ask(): Promise<ApiResponse<Document>>;
  protected abstract draw(document: Document): ReactNode;
  protected title(): string | undefined {
    return '';
  }
  /** The server gives no document: the page stays empty. */
  protected refuse(_message = '') {}

  protected report(error: unknown) {
    void ErrorMonitor.pointScriptError({ error, page: this.place });
  }

  override componentDidMount() {
    this.setTitle(() => this.title());
    void this.load();
  }

  override componentWillUnmount() {
    this.stopWaiting();
  }

  protected async load() {
    this.loading = true;
    const title = this.waiting && this.texts('common')[this.waiting];
    void UiFeedback.showLoading({ title });
    const { code, msg, data } = await this.ask();
    // The customer has left: going back would close another page.
    if (!this.loading) return;
    this.stopWaiting();
    if (code !== 0) return this.refuse(msg);
    if (!data) return;
    try {
      const content = this.draw(data);
      runInAction(() => {
        this.content = content;
      });
    } catch (error) {
      this.report(error);
    }
  }

  private stopWaiting() {
    if (this.loading && this.waiting) UiFeedback.hideLoading();
    this.loading = false;
  }

  render(): ReactNode {
    return this.content;
  }
}
