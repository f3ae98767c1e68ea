import { action, observable, observableRef } from 'mobx';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { type ApiResponse, asksForLogin } from '#/api/client';
import type { UploadedPicture } from '#/api/imageUpload';
import { postMallChangeRefund, postMallOrderRefund } from '#/api/order';
import type { MallRefundRequest, MallRefundType } from '#/api/records/refund';
import { askLogin } from '#/components/login/askLogin';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { Page } from '#/pages/Page';
import type { RefundGoods } from './refundGoods';

interface FormParams {
  refundType?: string;
  /** An application that was sent before is put in other words. */
  isChange?: string;
  /** "true": the refund before ended in vain. */
  isAgain?: string;
}

/** An application for money back: what the customer writes and shows, sent once however often they tap. */
export abstract class RefundFormPage<Params extends FormParams> extends Page<Params> {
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

  @action protected write = (text: string) => {
    this.textAreaValue = text;
  };

  @action protected choosePictures = (pictures: UploadedPicture[]) => {
    this.imageList = pictures;
  };

  protected sendMall(
    { refundOrderNo, goods }: RefundGoods,
    choices: Pick<MallRefundRequest, 'refundReason' | 'goodsStatus'>,
  ) {
    const { refundType, isChange, isAgain } = this.params;
    const request: MallRefundRequest = {
      ...choices,
      orderNo: refundOrderNo,
      refundOrderNo,
      refundType: refundType ? (Number(refundType) as MallRefundType) : null,
      refundGist: this.textAreaValue,
      imgRefundReason: this.imageList.map((picture) => picture.url),
      requestItemDTOS: goods.map(({ id, itemCount, itemNo }) => ({
        itemCount,
        itemNo,
        orderItemId: id,
      })),
    };
    void this.send(
      () => (isChange ? postMallChangeRefund(request) : postMallOrderRefund(request)),
      (refund) => {
        if (isChange) return Navigator.back();
        // The page of the refund that ended closes, too.
        if (isAgain === 'true') return Navigator.back(2);
        const { refundOrderNo: made = '' } = refund ?? {};
        Navigator.redirect(url(routes.refundDetails, { refundOrderNo: made }));
      },
    );
  }

  /** `next` leads on from this page. Whoever has closed it meanwhile still hears that nothing was sent. */
  protected async send<T>(ask: () => Promise<ApiResponse<T>>, next: (data?: T) => void) {
    if (this.isSending || this.leave) return;
    this.isSending = true;
    const texts = this.texts('refund');
    try {
      const { code, data, msg } = await waiting(texts.refund_toast_ing, ask());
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
