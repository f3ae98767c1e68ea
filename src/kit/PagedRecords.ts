import { action, compareStructural, computed, observable, observableRef, runInAction } from 'mobx';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { listIn } from '#/utils/shape';
import { reasonOf, refusalIn } from './reason';

type Key = string | number;

/** Without a number of `pages`, the first one that brings nothing new is the last. */
export type RecordsPage<T> = T[] | { records: T[]; pages?: number; total?: number };

/** Undefined when the server said no, or answered something else. What nobody can tell from others is no record. */
function contentOf<T>({ code, data }: ApiResponse<RecordsPage<T>>, keyOf: (record: T) => Key) {
  if (code !== 0 || typeof data !== 'object') return undefined;
  const page = Array.isArray(data) ? { records: data } : data;
  const hasKey = (record: T) => ['string', 'number'].includes(typeof keyOf(record));
  const records = listIn(page?.records, (sent) => (hasKey(sent as T) ? (sent as T) : undefined));
  return records && { ...page, records };
}

/** A list that the server gives out page by page, as far as the customer has come. `PagedList` draws it. */
export class PagedRecords<T> {
  @observableRef accessor records: readonly T[] = [];
  @observable accessor isLoading = false;
  /** The next page didn't come; it is asked for again when the customer says so. */
  @observable accessor hasFailed = false;
  /** It was asked for anew, and no answer came: what is here may no longer hold. */
  @observable accessor isOutOfDate = false;
  @observable accessor isComplete = false;
  @observableRef private accessor answer: ApiResponse | undefined;
  private page = 0;
  /** Since the last page was asked for: so many records have moved up into the pages that are here. */
  private removed = 0;
  /** An answer that was under way when they were deleted still has them. */
  private deleted = new Set<Key>();
  /** How many the server has, if it says so. */
  private total?: number;
  /** An answer counts as long as it is that to the latest question. */
  private question = 0;
  private refreshing?: Promise<boolean>;
  private isMoreWanted = false;

  /**
   * `ask` gets the number of a page, from 1. A call that names its parts otherwise is brought into this shape
   * there: `async (page) => { const answer = await …; return { ...answer, data: answer.data?.dataList }; }`.
   */
  constructor(
    private readonly ask: (page: number, size: number) => Promise<ApiResponse<RecordsPage<T>>>,
    readonly keyOf: (record: T) => Key,
    private readonly size = 10,
    /** Of everything that is here; the server's own, unless it is given. */
    private readonly inOrder = (records: readonly T[]) => records,
  ) {}

  /** What the `LoginWrapper` of the page has to know: that it takes a login, or why there is nothing to see. */
  @computed get obstacle() {
    const { answer, records } = this;
    return records.length && !asksForLogin(answer?.code) ? undefined : answer;
  }

  /** Why the latest page didn't come, in the server's words. */
  get reason() {
    return reasonOf(this.answer);
  }

  /** The same, where the server was heard. */
  get refusal() {
    return refusalIn(this.answer);
  }

  get needsLogin() {
    return asksForLogin(this.answer?.code);
  }

  /** The next page, or again the one that failed. */
  async loadMore(): Promise<void> {
    if (this.isComplete) return;
    if (this.isLoading) this.isMoreWanted = !!this.refreshing;
    else await this.load(false);
  }

  /**
   * As much as is here, anew and in one question; it stays in view until the answer comes, and whatever hasn't
   * changed stays the very record. Who asks meanwhile gets the same answer. False: it didn't come.
   */
  refresh(): Promise<boolean> {
    if (!this.refreshing) {
      this.isMoreWanted = this.isLoading || this.hasFailed;
      const refreshing = this.load(true).finally(() => {
        if (this.refreshing === refreshing) this.refreshing = undefined;
      });
      this.refreshing = refreshing;
    }
    return this.refreshing;
  }

  /** The customer has changed something, of which an answer that is under way may not know. */
  async refreshChanged(): Promise<boolean> {
    await this.refreshing;
    return this.refresh();
  }

  /** Another list from here on: another filter. */
  restart(): Promise<boolean> {
    this.forget();
    return this.load(true);
  }

  /** It was somebody else's; nothing is asked for yet. */
  @action forget() {
    this.question += 1;
    this.answer = undefined;
    this.records = [];
    this.isLoading = false;
    this.hasFailed = false;
    this.isOutOfDate = false;
    this.beginAgain();
    this.total = undefined;
    this.refreshing = undefined;
    this.isMoreWanted = false;
  }

  /** The next page is the first one. */
  private beginAgain() {
    this.isComplete = false;
    this.page = 0;
    this.removed = 0;
  }

  /** The server has deleted it. */
  @action remove(record: T) {
    const key = this.keyOf(record);
    this.deleted.add(key);
    this.records = this.records.filter((other) => this.keyOf(other) !== key);
    this.removed += 1;
    if (this.total !== undefined) this.total -= 1;
  }

  @action private async load(isAnew: boolean): Promise<boolean> {
    this.question += 1;
    this.isLoading = true;
    if (!isAnew) this.hasFailed = false;
    const { question, removed } = this;
    const page = isAnew ? 1 : this.page + 1 - Math.ceil(removed / this.size);
    const answer = await this.ask(page, isAnew ? this.size * Math.max(1, this.page) : this.size);
    if (question !== this.question) return true;
    const content = contentOf(answer, this.keyOf);
    const earlier = new Map(this.records.map((record) => [this.keyOf(record), record]));
    const shown = isAnew ? [] : this.records;
    const added = (content?.records ?? [])
      .filter((record) => !this.deleted.has(this.keyOf(record)))
      .filter((record) => isAnew || !earlier.has(this.keyOf(record)))
      .map((record) => {
        const known = earlier.get(this.keyOf(record));
        return known && compareStructural(known, record) ? known : record;
      });
    // Fewer than there were: somebody else has deleted some, and others have moved up past this page.
    const hasGap = !isAnew && Number(content?.total) < Number(this.total);
    runInAction(() => {
      this.answer = answer;
      this.isLoading = false;
      if (isAnew) this.isOutOfDate = !content && this.records.length > 0;
      if (!content) {
        this.hasFailed ||= !isAnew || !this.records.length;
        if (!this.records.length) this.beginAgain();
        return;
      }
      this.hasFailed = false;
      this.records = this.inOrder([...shown, ...added]);
      this.page = isAnew ? Math.max(1, Math.floor(content.records.length / this.size)) : page;
      this.removed -= removed;
      this.total = content.total;
      const pages = Number(content.pages);
      this.isComplete = Number.isNaN(pages) ? !added.length : page >= pages;
    });
    if (hasGap) return this.refresh();
    // A list that was empty grows, and is then scrolled to its end, or not.
    const goesOn = isAnew && this.isMoreWanted && earlier.size > 0;
    this.isMoreWanted = false;
    // A list that hasn't grown would never be scrolled to its end again.
    if (content && (goesOn || !added.length)) await this.loadMore();
    return !!content;
  }
}
