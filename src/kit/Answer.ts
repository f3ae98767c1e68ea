import { action, compareStructural, observable, observableRef, runInAction } from 'mobx';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { reasonOf, refusalIn } from './reason';

/** Milliseconds after which data is loaded again when the customer returns to it. */
const longAgo = 60 * 60_000;

/**
 * Loads a record or a short list, and keeps track of errors and outdated data. `PagedRecords` does
 * the same for lists that load page by page. `Answered` draws it; pages create one by
 * `this.answerTo`.
 */
export class Answer<T, Question extends unknown[] = []> {
  /** Stays until a newer response to the same question arrives. */
  @observableRef accessor data: T | undefined;
  /** When the server sent the data, if that is known. */
  @observable accessor loadedAt: number | undefined;
  @observable accessor isLoading = false;
  /** The latest response, if it had no usable data. */
  @observableRef protected accessor failure: ApiResponse | undefined;
  private question?: Question;
  /** Only the response to the latest call counts. */
  private calls = 0;
  private latest?: Promise<unknown>;

  constructor(
    private readonly ask: (...question: Question) => Promise<ApiResponse<T>>,
    /** Data already known from the previous page. It is loaded again anyway. */
    known?: T,
    knownSince?: number,
  ) {
    this.data = known;
    this.loadedAt = knownSince;
  }

  /** The failed response if there is no data, or if the server asks for a login. */
  get obstacle(): ApiResponse | undefined {
    const { data, failure } = this;
    return data === undefined || asksForLogin(failure?.code) ? failure : undefined;
  }

  /** The server's error message. */
  get reason() {
    return reasonOf(this.failure);
  }

  /** Why the data couldn't be updated, or undefined if the server was out of reach. */
  get refusal() {
    return refusalIn(this.failure);
  }

  get hasFailed() {
    return !!this.failure;
  }

  /** The last update failed, so the data may be outdated. */
  get isOutOfDate() {
    return this.hasFailed && !this.obstacle;
  }

  /** The data is from long ago, such as yesterday, and not being updated. */
  get isOld() {
    return !this.isLoading && Date.now() - (this.loadedAt ?? Number.NaN) >= longAgo;
  }

  /** Returns the data, or undefined if the request failed or a newer one has replaced it. */
  load(...question: Question): Promise<T | undefined> {
    const load = this.request(question);
    this.latest = load;
    return load;
  }

  @action private async request(question: Question): Promise<T | undefined> {
    if (this.question && !compareStructural(question, this.question)) this.forget();
    this.question = question;
    this.calls += 1;
    this.isLoading = true;
    const { calls } = this;
    const answer = await this.ask(...question);
    if (calls !== this.calls) return undefined;
    const data = answer.code === 0 ? answer.data : undefined;
    runInAction(() => {
      this.isLoading = false;
      this.failure = data === undefined ? answer : undefined;
      if (data === undefined) return;
      this.data = data;
      this.loadedAt = Date.now();
    });
    return data;
  }

  /** Repeats the last question. */
  reload = async () => (this.question ? this.load(...this.question) : undefined);

  /** Repeats the last question once its response is there. If only the first one succeeds, it counts. */
  renew = async () => {
    await this.latest;
    return this.reload();
  };

  /** Repeats the last question after a login, as if the server hadn't asked for one. */
  resume = action(() => {
    this.failure = undefined;
    void this.reload();
  });

  /** Repeats the last question for another customer, without showing the previous one's data. */
  restart = () => {
    const { question } = this;
    this.forget();
    if (question) void this.load(...question);
  };

  /** Clears the data and ignores pending responses. */
  forget = action(() => {
    this.calls += 1;
    this.question = undefined;
    this.data = undefined;
    this.loadedAt = undefined;
    this.failure = undefined;
    this.isLoading = false;
  });
}
