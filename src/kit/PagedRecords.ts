import { action, compareStructural, computed, observable, observableRef, runInAction } from 'mobx';
import { type ApiResponse, asksForLogin } from '#/api/client';
import { slowAfter } from '#/api/turns';
import { soon } from '#/utils/asyncUtil';
import { reasonOf, refusalIn } from './reason';

type Key = string | number;

/** Without `pages`, the first page that brings no new records is the last. */
export type RecordsPage<T> = T[] | Content<T>;

interface Content<T> {
  records: T[];
  pages?: number;
  total?: number;
}

function contentOf<T>({ code, data }: ApiResponse<RecordsPage<T>>): Content<T> | undefined {
  if (code !== 0) return undefined;
  return Array.isArray(data) ? { records: data } : data;
}

/** A list that loads page by page as the customer scrolls. `PagedList` draws it. */
export class PagedRecords<T> {
  @observableRef accessor records: readonly T[] = [];
  /** The next page failed to load. It is requested again only when the customer retries. */
  @observable accessor hasFailed = false;
  /** The last refresh failed, so the records may be outdated. */
  @observable accessor isOutOfDate = false;
  /** When the server sent the whole list. */
  @observable accessor loadedAt: number | undefined;
  @observable accessor isComplete = false;
  @observableRef private accessor answer: ApiResponse | undefined;
  /** Number of loaded pages. `ask` may leave out or add records, so their number doesn't tell. */
  private pages = 0;
  /** Number of records on the server, if it sends one. */
  private total?: number;
  /** After a deletion, others have moved up into the loaded pages, which then have to load again. */
  private hasMoved = false;
  private isRefreshWanted = false;
  private isMoreWanted = false;
  /** Ends with the last request, or when its response is late. The next one waits for it. */
  private turn = Promise.resolve();
  private removals = 0;
  private requests = 0;
  /** Number of the request with which the whole list has come last. */
  private latest = 0;
  /** Increases when the list is cleared. Responses to earlier requests are ignored. */
  private round = 0;

  /**
   * `ask` gets the number of a page, from 1. It converts responses with other field names:
   * `getRewards(page).then(readAs(({ dataList }) => dataList))`.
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

  /** Why the records couldn't be updated, or undefined if the server was out of reach. */
  get refusal() {
    return refusalIn(this.answer);
  }

  get needsLogin() {
    return asksForLogin(this.answer?.code);
  }

  /** Loads the next page, or retries the one that failed. */
  @action loadMore(): Promise<void> {
    this.hasFailed = false;
    this.isMoreWanted = true;
    return this.loadWanted();
  }

  /**
   * Reloads all loaded pages in one request. Their records stay visible meanwhile, and unchanged
   * ones keep their identity. Returns whether it succeeded.
   */
  @action async refresh(): Promise<boolean> {
    // After a login, nothing has failed yet.
    if (this.needsLogin) {
      this.hasFailed = false;
      this.isOutOfDate = false;
    }
    this.isRefreshWanted = true;
    await this.loadWanted();
    return !this.isOutOfDate;
  }

  /** Loads the list from the start, for example with another filter. */
  restart(pages = 1): Promise<boolean> {
    this.forget();
    this.pages = pages;
    return this.refresh();
  }

  /** Clears the records without loading new ones, for example when the customer changes. */
  @action forget() {
    this.round += 1;
    this.turn = Promise.resolve();
    this.isRefreshWanted = false;
    this.isMoreWanted = false;
    this.answer = undefined;
    this.records = [];
    this.hasFailed = false;
    this.isOutOfDate = false;
    this.isComplete = false;
    this.pages = 0;
    this.hasMoved = false;
  }

  /** Removes a record that was deleted on the server. */
  @action remove(record: T) {
    const key = this.keyOf(record);
    this.records = this.records.filter((other) => this.keyOf(other) !== key);
    this.removals += 1;
    this.hasMoved = true;
  }

  /** Each call waits for the request under way and then loads what is still wanted. */
  private loadWanted(): Promise<void> {
    const { round } = this;
    const load = async () => {
      while (round === this.round) {
        const isRefresh = this.isRefreshWanted;
        if (!isRefresh && (!this.isMoreWanted || this.isComplete || this.hasFailed)) return;
        this.isRefreshWanted = false;
        const last = isRefresh ? Math.max(1, this.pages) : this.pages + 1;
        const loading = this.loadUpTo(last).then(() => true);
        if (await soon(loading, false, slowAfter)) continue;
        if (round === this.round) this.doubt(isRefresh);
        void loading.then(() => this.loadWanted());
        return;
      }
    };
    this.turn = this.turn.then(load, load);
    return this.turn;
  }

  /** A late response may be lost, so that it keeps nobody waiting. If it does arrive, it counts. */
  @action private doubt(isRefresh: boolean) {
    if (isRefresh) this.isOutOfDate = true;
    else if (this.records.length) this.hasFailed = true;
    else this.isMoreWanted = false;
  }

  /** Requests a page, together with all before it if those have to load again. */
  private async loadUpTo(last: number): Promise<void> {
    const { round, records, removals } = this;
    this.requests += 1;
    const request = this.requests;
    const first = this.hasMoved || last <= this.pages ? 1 : last;
    const answer = await this.ask(first, (last - first + 1) * this.size);
    if (round !== this.round || request < this.latest) return;
    const page = contentOf(answer);
    // The whole list replaces the records, unless it may hold deleted ones or lack the last pages.
    const isOlderThanList =
      first > 1 ? records !== this.records : removals !== this.removals || last < this.pages;
    const hasGap = first > 1 && Number(page?.total) < Number(this.total);
    if (page && (isOlderThanList || hasGap)) {
      this.hasMoved = true;
      return this.loadUpTo(Math.max(last, this.pages));
    }
    if (page && first === 1) this.latest = request;
    runInAction(() => {
      this.answer = answer;
      if (page) this.take(page, first, last);
      else this.fail(first, last);
    });
  }

  private fail(first: number, last: number) {
    // An empty list begins again with its first page.
    if (!this.records.length) {
      this.pages = 0;
      this.isComplete = false;
    }
    if (last > this.pages) this.hasFailed = true;
    if (first === 1) this.isOutOfDate = true;
  }

  private take({ records, pages, total }: Content<T>, first: number, last: number) {
    const shown = this.records;
    const known = new Map(shown.map((record) => [this.keyOf(record), record]));
    const isNew = (record: T) => !known.has(this.keyOf(record));
    const unlessSame = (record: T) => {
      const earlier = known.get(this.keyOf(record));
      return earlier && compareStructural(earlier, record) ? earlier : record;
    };
    const added = first === 1 ? records.map(unlessSame) : records.filter(isNew);
    this.records = this.inOrder(first === 1 ? added : [...shown, ...added]);
    // Once the list has grown, its end has to be reached again.
    if (this.records.length > shown.length) this.isMoreWanted = false;

    const isBeyondEnd = pages === undefined && !added.length;
    // Some responses contain the number of records, but not of pages.
    const isLast = pages === undefined ? last * this.size >= Number(total) : first >= pages;
    this.isComplete = isBeyondEnd || isLast;
    if (!isBeyondEnd) this.pages = last;
    this.total = total;
    this.hasMoved = false;
    this.hasFailed = false;
    if (first > 1) return;
    this.isOutOfDate = false;
    this.loadedAt = Date.now();
  }
}
