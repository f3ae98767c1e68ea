import { action, observable, observableRef } from 'mobx';
import type { ReactNode } from 'react';
import { ErrorMonitor } from '#/adapter/errorMonitor';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { type ApiResponse, asksForLogin } from '#/api/client';
import type { UploadedPicture } from '#/api/imageUpload';
import type { MallRefundRequest, MallRefundType } from '#/api/records/refund';
import { postMallChangeRefund, postMallOrderRefund } from '#/api/refund';
import { askWithoutPhoto } from '#/components/askWithoutPhoto';
import { ImageChooseView } from '#/components/ImageChooseView';
import { askLogin } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { isTabPage } from '#/framework/setup';
import { currentPages } from '#/framework/stack';
import { AdapterButton } from '#/kit/AdapterButton';
import type { Answer } from '#/kit/Answer';
import { Block } from '#/kit/Block';
import { Blocks } from '#/kit/Blocks';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { like, parse } from '#/utils/shape';
import { Explanation } from './Explanation';
import { type EarlierRefund, earlierRefund, picturesOf } from './earlierRefund';
import type { RefundGoods } from './refundGoods';

interface FormParams {
  refundType?: string;
  /** Given when the customer edits an earlier request. */
  isChange?: string;
  changeStatus?: string;
  /** "true" for a new request after one that has ended. */
  isAgain?: string;
}

interface Choices {
  refundReason: string;
  goodsStatus?: MallRefundRequest['goodsStatus'];
}

const keptForm = like<Choices & { refundGist: string; pictures: UploadedPicture[] }>({
  refundGist: '',
  refundReason: '',
  pictures: [{ id: 0, url: '' }],
});

interface Form {
  children: ReactNode;
  /** A record for members that the form shows. */
  answer?: Answer<unknown>;
  hint?: string;
  mostPictures: number;
  isIncomplete: boolean;
  submit: () => void;
}

/** Milliseconds until the keyboard has closed. */
const keyboardDelay = 300;

/** Form to request a refund, with explanation and pictures. Several taps send it once. */
export abstract class RefundFormPage<Params extends FormParams> extends Page<Params> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  protected readonly kept = this.keeps(keptForm, () => ({
    refundGist: this.textAreaValue,
    pictures: this.imageList,
    ...this.choices,
  }));
  /** The request that is being edited, or what the form held before the phone closed the app. */
  protected readonly earlier: EarlierRefund | undefined =
    this.kept ?? parse(this.params.changeStatus ?? '', earlierRefund);
  private readonly earlierPictures = this.kept?.pictures ?? picturesOf(this.earlier);
  @observable accessor textAreaValue = String(this.earlier?.refundGist ?? '');
  @observableRef accessor imageList: UploadedPicture[] = this.earlierPictures;

  /** What the customer has chosen so far. */
  protected abstract readonly choices: Choices;
  /** Name of the page in error reports. */
  protected abstract readonly place: string;
  private lacksPicture = false;
  private isSending = false;
  /** Set once the server has accepted the request; leads to the next page. */
  private leave?: () => void;

  override componentDidMount() {
    this.setTitle(() => this.texts('refund').refund_page_title);
    this.closeForNextCustomer();
  }

  /** The request may have been accepted while another page was in view. */
  override componentDidShow() {
    if (this.isInView) this.leave?.();
  }

  @action private write = (text: string) => {
    this.textAreaValue = text;
  };

  private trim = () => void this.after(keyboardDelay, () => this.write(this.textAreaValue.trim()));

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
        if (isAgain === 'true') {
          // The page of the ended refund closes, too. Below it is the order, unless a link opened it.
          const below = currentPages().at(-3);
          if (!below || !isTabPage(below.path)) return Navigator.back(2);
          Navigator.back();
        }
        const made = refund?.refundOrderNo;
        // The order leads to its refund, even if the response lacks the number.
        if (made) Navigator.redirect(url(routes.refundDetails, { refundOrderNo: made }));
        else Navigator.back();
      },
    );
  }

  /** Sends the request, then calls `next`. Failures are shown even if the page has been closed. */
  protected async send<T>(ask: () => Promise<ApiResponse<T>>, next: (data?: T) => void) {
    if (this.isSending || this.leave) return;
    this.isSending = true;
    const texts = this.texts('refund');
    try {
      if (this.lacksPicture && !(await askWithoutPhoto())) return;
      this.lacksPicture = false;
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

  protected form({ children, answer, hint, mostPictures, isIncomplete, submit }: Form) {
    const texts = this.texts('refund');
    const obstacle = asksForLogin(answer?.obstacle?.code) ? answer?.obstacle : undefined;
    return (
      <LoginWrapper resMainData={obstacle} onReLoad={() => void answer?.reload()}>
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
              onMissing={(isMissing) => {
                this.lacksPicture = isMissing;
              }}
            />
          </Block>
        </Blocks>
        <AdapterButton disable={isIncomplete} title={texts.common_submit} onClick={submit} />
      </LoginWrapper>
    );
  }
}
