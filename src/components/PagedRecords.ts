import { action, computed, observable, observableRef, runInAction } from 'mobx';
import { type ApiResponse, asksForLogin } from '../api/client';

type Key = string | number;

/** Without a number of `pages`, the first one that brings nothing new is the last. */
export type RecordsPage<T> = T[] | { records: T[]; pages?: number };

/** Nothing when the server said no, or answered something else. */
function contentOf<T>({ code, data }: ApiResponse<RecordsPage<T>>) {
  if (code !== 0 || !data) return undefined;
  const page = Array.isArray(data) ? { records: data } : data;
  return Array.isArray(page.records) ? page : undefined;
}

/** A list that the server gives out page by page, as far as the customer has come. `PagedList` draws it. */
export class PagedRecords<T> {
  @observableRef accessor records: readonly T[] = [];
  @observable accessor isLoading = false;
  /** The next page didn't come; it is asked for again when the customer says so. */
  @observable accessor hasFailed = false;
  @observable accessor isComplete = false;
  @observableRef private accessor answer: ApiResponse | undefined;
  private page = 0;
  /** Since the last page was asked for: so many records have moved up into the pages that are here. */
  private removed = 0;
  /** An answer counts as long as it is that to the latest question. */
  private question = 0;

  /**
   * `ask` gets the number of a page, from 1. A call that names its parts otherwise is brought into this shape
   * there: `async (page) => { const answer = await …; return { ...answer, data: answer.data?.dataList }; }`.
   */
  constructor(
    private readonly ask: (page: number, size: number) => Promise<ApiResponse<RecordsPage<T>>>,
    readonly keyOf: (record: T) => Key,
    private readonly size = 10,
  ) {}

  /** What the `LoginWrapper` of the page has to know: that it takes a login, or why there is nothing to see. */
  @computed get obstacle() {
    const { answer, records } = this;
    return records.length && !asksForLogin(answer?.code) ? undefined : answer;
  }

  /** The next page, or again the one that failed. */
  async loadMore(): Promise<void> {
    if (!this.isLoading && !this.isComplete) await this.load(false);
  }

  /** The list anew, which stays as it is until it comes. False: it didn't. */
  async refresh(): Promise<boolean> {
    const wasShort = this.isLoading;
    const hasCome = await this.load(true);
    if (hasCome && wasShort) await this.loadMore();
    return hasCome;
  }

  /** Another list from here on: another filter, another customer. */
  @action restart(): Promise<boolean> {
    this.records = [];
    this.isComplete = false;
    return this.load(true);
  }

  /** The server has deleted it. */
  @action remove(record: T) {
    const key = this.keyOf(record);
    this.records = this.records.filter((other) => this.keyOf(other) !== key);
    this.removed += 1;
  }

  @action private async load(isAnew: boolean): Promise<boolean> {
    this.question += 1;
    this.isLoading = true;
    this.hasFailed = false;
    const { question, removed } = this;
    const page = isAnew ? 1 : this.page + 1 - Math.ceil(removed / this.size);
    const answer = await this.ask(page, this.size);
    if (question !== this.question) return true;
    const content = contentOf(answer);
    const shown = isAnew ? [] : this.records;
    const known = new Set(shown.map(this.keyOf));
    const added = content?.records.filter((record) => !known.has(this.keyOf(record))) ?? [];
    runInAction(() => {
      this.answer = answer;
      this.isLoading = false;
      if (!content) {
        this.hasFailed = !isAnew || !this.records.length;
        return;
      }
      this.records = [...shown, ...added];
      this.page = page;
      this.removed -= removed;
      this.isComplete = content.pages === undefined ? !added.length : page >= content.pages;
    });
    // A list that hasn't grown would never be scrolled to its end again.
    if (content && !added.length) await this.loadMore();
    return !!content;
  }
}
