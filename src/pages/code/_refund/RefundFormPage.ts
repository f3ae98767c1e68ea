import { observable, observableRef } from 'mobx';
import { ErrorMonitor } from '../../../adapter/errorMonitor';
import { tell, waiting } from '../../../adapter/feedback';
import { type ApiResponse, asksForLogin } from '../../../api/client';
import type { UploadedPicture } from '../../../api/imageUpload';
import { askLogin } from '../../../components/askLogin';
import { Page } from '../../Page';

/** An application for money back: what the customer writes and shows, sent once however often they tap. */
export abstract class RefundFormPage<Params extends object> extends Page<Params> {
  static override settings = { disableScroll: true };

  /** In the customer's own words. */
  @observable accessor textAreaValue = '';
  @observableRef accessor imageList: UploadedPicture[] = [];

  /** Where the log places what goes wrong. */
  protected abstract readonly place: string;
  private isSending = false;
  /** The application has arrived. */
  private leave?: () => void;

  override componentDidMount() {
    this.setTitle(() => this.texts('refund').refund_page_title);
    this.onCustomerChange(this.goBack);
  }

  /** Whoever was led to another page meanwhile goes on from here when they return. */
  override componentDidShow() {
    if (this.isInView) this.leave?.();
  }

  /** `next` leads on from this page. */
  protected async send<T>(ask: () => Promise<ApiResponse<T>>, next: (data?: T) => void) {
    if (this.isSending || this.leave) return;
    this.isSending = true;
    const isAwaited = this.awaits('sent');
    const texts = this.texts('refund');
    try {
      const { code, data, msg } = await waiting(texts.refund_toast_ing, ask());
      if (!isAwaited()) return;
      if (asksForLogin(code)) return void askLogin(this.user, code);
      if (code !== 0) return tell(msg || texts.common_request_error);
      this.leave = () => next(data);
      this.componentDidShow();
    } catch (error) {
      this.report(error);
      tell(texts.common_error);
    } finally {
      this.isSending = false;
    }
  }

  protected report(error: unknown) {
    void ErrorMonitor.pointScriptError({ error, page: this.place });
  }
}
