import { reaction } from 'mobx';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin, isOurs } from '#/api/client';
import type { PageFrame } from '#/framework/frame';
import { Page as FrameworkPage } from '#/framework/page';
import { Answer } from '#/kit/Answer';
import { LangStore } from '#/lang/langStore';
import type { Section } from '#/lang/texts';
import { stores as appStores, type Stores } from '#/store/registry';

/** Base of the app's pages: a page of the stack that knows the stores by name. */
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

  /** What the page holds of a customer goes when they leave, or when another one takes their place. */
  protected onCustomerChange(forget: () => void) {
    this.listen({ remove: this.user.onCustomerChange(forget) });
  }

  /**
   * A record that the page shows, drawn by `Answered`. The page says when it is asked for; after a login it is asked
   * for again.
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
        if (token && asksForLogin(answer.obstacle?.code)) void answer.reload();
      },
    );
    this.listen({ remove: onLogin });
    return answer;
  }

  /** Closes this page and no other: a late answer, or a question that ends with its page, may come after that. */
  protected readonly goBack = () => {
    if (this.isInView) Navigator.back();
  };

  /** Whether a document or picture that a parameter names is shown. A link from outside names the chain's own only. */
  protected mayShow(address = '') {
    return !!address && (!this.frame.isForeign || isOurs(address));
  }

  /** Texts of a section; the page redraws when the language changes. */
  protected texts<S extends Section>(section: S) {
    return LangStore.getLang(this.user.lang, section);
  }
}
