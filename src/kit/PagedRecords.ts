import { action, compareStructural, computed, observable, observableRef, runInAction } from 'mobx';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { listIn } from '#/utils/shape';
import { reasonOf, refusalIn } from './reason';

type Key = string | number;

/** Without `pages`, the first page that brings no new records is the last. */
export type RecordsPage<T> = T[] | { records: T[]; pages?: number; total?: number };

/**
 * The records of a response, or undefined if it is an error or invalid. Drops records without a
 * key.
 */
function contentOf<T>({ code, data }: ApiResponse<RecordsPage<T>>, keyOf: (record: T) => Key) {
  if (code !== 0 || typeof data !== 'object') return undefined;
  const page = Array.isArray(data) ? { records: data } : data;
  const hasKey = (record: T) => ['string', 'number'].includes(typeof keyOf(record));
  const records = listIn(page?.records, (sent) => (hasKey(sent as T) ? (sent as T) : undefined));
  return records && { ...page, records };
}

/** A list that loads page by page as the customer scrolls. `PagedList` draws it. */
export class PagedRecords<T> {
  @observableRef accessor records: readonly T[] = [];
  @observable accessor isLoading = false;
  /** The next page failed to load. It is requested again only when the customer retries. */
  @observable accessor hasFailed = false;
  /** The last refresh failed, so the records may be outdated. */
  @observable accessor isOutOfDate = false;
  @observable accessor isComplete = false;
  @observableRef private accessor answer: ApiResponse | undefined;
  private page = 0;
  /**
   * Records deleted since the last page was loaded. As many others have moved up into the loaded
   * pages.
   */
  private removed = 0;
  /** Responses requested before a deletion may still contain these records. */
  private deleted = new Set<Key>();
  /** Number of records on the server, if it sends one. */
  private total?: number;
  /** Only the response to the latest request counts. */
  private question = 0;
  private refreshing?: Promise<boolean>;
  private isMoreWanted = false;

  /**
   * `ask` gets the number of a page, from 1. Convert responses with other field names there: `async
   * (page) => { const answer = await …; return { ...answer, data: answer.data?.dataList }; }`.
   */
  constructor(
    private readonly ask: (page: number, size: number) => Promise<ApiResponse<RecordsPage<T>>>,
    readonly keyOf: (record: T) => Key,
    private readonly size = 10,
    /** Sorts all loaded records. Default: the server's order. */
    private readonly inOrder = (records: readonly T[]) => records,
  ) {}

  /**
   * The response that `LoginWrapper` has to handle: one that asks for a login, or explains an empty
   * list.
   */
  @computed get obstacle() {
    const { answer, records } = this;
    return records.length && !asksForLogin(answer?.code) ? undefined : answer;
  }

  /** The server's message for the latest error. */
  get reason() {
    return reasonOf(this.answer);
  }

  /** The server's error message, or undefined if the server was busy or out of reach. */
  get refusal() {
    return refusalIn(this.answer);
  }

  get needsLogin() {
    return asksForLogin(this.answer?.code);
  }

  /** Loads the next page, or retries the one that failed. */
  async loadMore(): Promise<void> {
    if (this.isComplete) return;
    if (this.isLoading) this.isMoreWanted = !!this.refreshing;
    else await this.load(false);
  }

  /**
   * Reloads all loaded records in one request. They stay visible meanwhile, and unchanged records
   * keep their identity. Concurrent calls share the request. Returns whether it succeeded.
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

  /** Refreshes after a change by the customer, which a running refresh may not include yet. */
  async refreshChanged(): Promise<boolean> {
    await this.refreshing;
    return this.refresh();
  }

  /** Loads the list from the start, for example with another filter. */
  restart(): Promise<boolean> {
    this.forget();
    return this.load(true);
  }

  /** Clears the records without loading new ones, for example when the customer changes. */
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

  /** Makes the first page the next to load. */
  private beginAgain() {
    this.isComplete = false;
    this.page = 0;
    this.removed = 0;
  }

  /** Removes a record that was deleted on the server. */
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
    // Records were deleted elsewhere, so others have moved up past this page.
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
    // A list that was empty grows now, and then asks for more by itself if needed.
    const goesOn = isAnew && this.isMoreWanted && earlier.size > 0;
    this.isMoreWanted = false;
    // A list that hasn't grown would never reach its end again.
    if (content && (goesOn || !added.length)) await this.loadMore();
    return !!content;
  }
}
