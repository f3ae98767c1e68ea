import { action, compareStructural, observable, observableRef, runInAction } from 'mobx';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { reasonOf, refusalIn } from './reason';

/**
 * One record that a server answers, as `PagedRecords` is for lists: what is known of it, why there is nothing, and
 * whether it may be out of date. `Answered` draws it; a page makes one by `this.answerTo`.
 */
export class Answer<T, Question extends unknown[] = []> {
  /** What was known of the same question stays until something newer is. */
  @observableRef accessor data: T | undefined;
  @observable accessor isLoading = false;
  /** The latest answer, if it brought nothing. */
  @observableRef private accessor failure: ApiResponse | undefined;
  private question?: Question;
  /** An answer counts as long as it is that to the latest call. */
  private calls = 0;

  constructor(
    private readonly ask: (...question: Question) => Promise<ApiResponse<unknown>>,
    /** Makes of what was sent what is needed here; undefined: it was something else. */
    private readonly read: (sent: unknown) => T | undefined,
    /** What the page before knows of it. It is asked for anew all the same. */
    known?: T,
  ) {
    this.data = known;
  }

  /** Why there is nothing to see, or that it takes a login. */
  get obstacle(): ApiResponse | undefined {
    const { data, failure } = this;
    return data === undefined || asksForLogin(failure?.code) ? failure : undefined;
  }

  /** The server's own words, where it has said any. */
  get reason() {
    return reasonOf(this.failure);
  }

  /** Why it isn't told anew: it may be gone. */
  get refusal() {
    return refusalIn(this.failure);
  }

  /** It was asked for anew, and nothing came. */
  get isOutOfDate() {
    return !!this.failure && !this.obstacle;
  }

  /** Answers what came; nothing where none did, or where it isn't waited for any more. */
  @action async load(...question: Question): Promise<T | undefined> {
    if (this.question && !compareStructural(question, this.question)) this.forget();
    this.question = question;
    this.calls += 1;
    this.isLoading = true;
    const { calls } = this;
    const answer = await this.ask(...question);
    if (calls !== this.calls) return undefined;
    const data = answer.code === 0 ? this.read(answer.data) : undefined;
    runInAction(() => {
      this.isLoading = false;
      this.failure = data === undefined ? answer : undefined;
      if (data !== undefined) this.data = data;
    });
    return data;
  }

  /** The same question again. */
  reload = async () => (this.question ? this.load(...this.question) : undefined);

  /** The same question, of somebody else: what is here isn't theirs. */
  restart = () => {
    const { question } = this;
    this.forget();
    if (question) void this.load(...question);
  };

  /** Nothing is known, and nothing is waited for. */
  forget = action(() => {
    this.calls += 1;
    this.question = undefined;
    this.data = undefined;
    this.failure = undefined;
    this.isLoading = false;
  });
}
