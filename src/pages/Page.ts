import { reaction, when } from 'mobx';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { asksForLogin, isOurs } from '#/api/client';
import type { PageFrame } from '#/framework/frame';
import { Page as FrameworkPage } from '#/framework/page';
import { on, type PageResults, takePending } from '#/framework/pageResults';
import { Answer } from '#/kit/Answer';
import { LangStore } from '#/lang/langStore';
import type { Section } from '#/lang/texts';
import { stores as appStores, type Stores } from '#/store/registry';
import type { Shape } from '#/utils/shape';

/** Base of the app's pages, with access to the stores. */
export abstract class Page<Params extends object = object> extends FrameworkPage<Params> {
  readonly user: Stores['user'];
  readonly shoppingBagStore: Stores['shoppingBagStore'];
  readonly activityStore: Stores['activityStore'];

  constructor(params: Params, frame?: PageFrame, stores = appStores) {
    super(params, frame);
    this.user = stores.user;
    this.shoppingBagStore = stores.shoppingBagStore;
    this.activityStore = stores.activityStore;
  }

  /**
   * Calls `forget` when the customer logs out or another one logs in, to remove their data from the
   * page.
   */
  protected onCustomerChange(forget: () => void) {
    this.listen({ remove: this.user.onCustomerChange(forget) });
  }

  /**
   * Data that the page requests and shows with `Answered`. The page starts the request; after a
   * login it is repeated.
   */
  protected answerTo<T, Question extends unknown[]>(
    ...parts: ConstructorParameters<typeof Answer<T, Question>>
  ) {
    const answer = new Answer<T, Question>(...parts);
    this.listen({ remove: answer.forget });
    this.onCustomerChange(answer.restart);
    const onLogin = reaction(
      () => this.user.isMember && this.user.getToken().token,
      (token) => {
        if (token && asksForLogin(answer.obstacle?.code)) answer.resume();
      },
    );
    this.listen({ remove: onLogin });
    return answer;
  }

  /**
   * Keeps what `entered` returns over a reload, and while the phone has closed the app. Returns what
   * was kept, if this page has been opened again since.
   */
  protected keeps<T>(shape: Shape<T>, entered: () => T): T | undefined {
    const { key } = this.frame;
    const passed = GetRoutePassParamSingleton();
    this.listen(passed.addForm(key, entered));
    return shape(passed.entered?.[key]);
  }

  /** Calls `take` with the results that pages above this one hand back. */
  protected takes<Name extends keyof PageResults>(
    name: Name,
    take: (...values: PageResults[Name]) => void,
  ) {
    this.listen(on(name, take));
    const pending = takePending(name, this.frame.key);
    if (pending) take(...pending);
  }

  /**
   * Closes this page, unless another one is in view: late responses and cancelled dialogs also call
   * this.
   */
  protected readonly goBack = () => {
    if (this.isInView) Navigator.back();
  };

  /**
   * Whether to show a document or picture that a parameter names. Links from outside may only name
   * the chain's own.
   */
  protected mayShow(address = '') {
    return !!address && (!this.frame.isForeign || isOurs(address));
  }

  /** Closes this page for the next customer: at once, or when it comes into view again. */
  protected closeForNextCustomer() {
    const stop = this.user.onCustomerChange(() => {
      // Another change must not close the page below, too.
      stop();
      this.listen({ remove: when(() => this.isInView, this.goBack) });
    });
    this.listen({ remove: stop });
  }

  /** Texts of a section. The page renders again when the language changes. */
  protected texts<S extends Section>(section: S) {
    return LangStore.getLang(this.user.lang, section);
  }
}
