import { action, observable, observableRef } from 'mobx';
import type { ReactNode } from 'react';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { type ApiResponse, asksForLogin } from '#/api/client';
import type { UploadedPicture } from '#/api/imageUpload';
import { postMallChangeRefund, postMallOrderRefund } from '#/api/order';
import type { MallRefundRequest, MallRefundType } from '#/api/records/refund';
import { ImageChooseView } from '#/components/ImageChooseView';
import { askLogin } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { AdapterButton } from '#/kit/AdapterButton';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { parse } from '#/utils/shape';
import { Explanation } from './Explanation';
import { earlierRefund, picturesOf } from './earlierRefund';
import type { RefundGoods } from './refundGoods';

interface FormParams {
  refundType?: string;
  /** An application that was sent before is put in other words. */
  isChange?: string;
  changeStatus?: string;
  /** "true": the refund before ended in vain. */
  isAgain?: string;
}

interface Form {
  /** What the application is about, and why. */
  children: ReactNode;
  hint?: string;
  mostPictures: number;
  /** Something is missing. */
  isWaiting: boolean;
  submit: () => void;
}

/** Time for the keyboard to go. */
const farewell = 300;

/** An application for money back: what the customer writes and shows, sent once however often they tap. */
export abstract class RefundFormPage<Params extends FormParams> extends Page<Params> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  /** What an application that is changed said before. */
  protected readonly earlier = parse(this.params.changeStatus ?? '', earlierRefund);
  private readonly earlierPictures = picturesOf(this.earlier);
  /** In the customer's own words. */
  @observable accessor textAreaValue = String(this.earlier?.refundGist ?? '');
  @observableRef accessor imageList: UploadedPicture[] = this.earlierPictures;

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

  @action private write = (text: string) => {
    this.textAreaValue = text;
  };

  /** Blanks explain nothing. */
  private trim = () => void this.after(farewell, () => this.write(this.textAreaValue.trim()));

  @action private choosePictures = (pictures: UploadedPicture[]) => {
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

  protected form({ children, hint, mostPictures, isWaiting, submit }: Form) {
    const texts = this.texts('refund');
    return (
      <LoginWrapper>
        <Blocks>
          {children}
          <Block title={texts.refund_explain}>
            <Explanation
              label={texts.refund_explain}
              hint={hint}
              value={this.textAreaValue}
              onChange={this.write}
              onSubmit={this.trim}
            />
          </Block>
          <Block title={LangStore.template(texts.refund_up_tips, { count: mostPictures })}>
            <ImageChooseView
              max={mostPictures}
              pictures={this.earlierPictures}
              onImgsChoose={this.choosePictures}
            />
          </Block>
        </Blocks>
        <AdapterButton disable={isWaiting} title={texts.common_submit} onClick={submit} />
      </LoginWrapper>
    );
  }
}
