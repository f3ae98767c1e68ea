import { action, observable, observableRef, runInAction } from 'mobx';
import { getMallProductList } from '#/api/mall';
import type { MallGoodsEntry, MallListQuery } from '#/api/records/mall';
import { PagedRecords } from '#/kit/PagedRecords';
import { tabMemory } from '#/platform/tabMemory';
import { soon } from '#/utils/asyncUtil';
import { like } from '#/utils/shape';

export enum SearchType {
  integrated,
  salesVolume,
  priceUp,
  priceDown,
}

const orders: Record<SearchType, Pick<MallListQuery, 'sortField' | 'sortType'>> = {
  [SearchType.integrated]: {},
  [SearchType.salesVolume]: { sortField: 'salesVolume', sortType: 'desc' },
  [SearchType.priceUp]: { sortField: 'salePrice', sortType: 'asc' },
  [SearchType.priceDown]: { sortField: 'salePrice', sortType: 'desc' },
};

const pageSize = 10;

const goodsOf = (categoryId: string, order: SearchType) =>
  new PagedRecords<MallGoodsEntry>(
    (pageNo, pageSize) => getMallProductList({ categoryId, pageSize, pageNo, ...orders[order] }),
    ({ itemNo }) => itemNo,
    pageSize,
  );

/** The initial state, and the fields that survive a reload. */
const beginning = { categoryId: '', order: SearchType.integrated, isGrid: true, row: 0 };

/** Number of pages to load so that the screen is filled from this row on. A page has five rows. */
const pagesUpTo = (row: number) => Math.ceil((row + 5) / 5);

/** Rows to load ahead of the first visible one, about two screens. */
const ahead = 9;

/** With this many goods or fewer, the end of the list is visible at once. */
const few = 4;

/** Milliseconds until the old goods are removed although the new ones are still loading. */
const patience = 3000;

async function begin(list: PagedRecords<MallGoodsEntry>) {
  await list.restart();
  // A short list can't be scrolled to load more, so the next page is requested right away.
  if (!list.hasFailed && list.records.length <= few) await list.loadMore();
}

/**
 * The chosen category, order and layout. The old goods stay visible until the new ones have loaded.
 */
export class GoodsChoice {
  @observable accessor categoryId: string;
  @observable accessor order: SearchType;
  @observable accessor isGrid: boolean;
  @observableRef accessor list: PagedRecords<MallGoodsEntry>;
  @observableRef private accessor awaited: PagedRecords<MallGoodsEntry> | undefined;
  /** First visible row; two goods make a row. */
  row: number;

  /**
   * Starts with the first category, or restores the state from before a reload, saved under `key`.
   */
  constructor(
    categories: readonly string[],
    private readonly key: string,
  ) {
    const known = tabMemory.read(key, like(beginning));
    const place =
      known && categories.includes(known.categoryId)
        ? known
        : { ...beginning, categoryId: categories[0] ?? '' };
    this.categoryId = place.categoryId;
    this.order = place.order;
    this.isGrid = place.isGrid;
    this.row = place.row;
    this.list = goodsOf(place.categoryId, place.order);
  }

  get isWaiting() {
    return !!this.awaited && this.awaited !== this.list;
  }

  /** Loads the goods up to the row that was visible before a reload. */
  load = () => this.list.restart(pagesUpTo(this.row));

  /** Each choice has its own list, so that late responses to earlier choices are ignored. */
  @action async choose(wanted: { categoryId?: string; order?: SearchType }) {
    Object.assign(this, wanted);
    this.remember(0);
    const list = goodsOf(this.categoryId, this.order);
    this.awaited = list;
    // A list that is still empty doesn't need to stay visible.
    if (!this.list.records.length && !this.list.isComplete) this.list = list;
    await soon(begin(list), undefined, patience);
    if (this.awaited !== list) return;
    runInAction(() => {
      this.list = list;
      this.awaited = undefined;
    });
  }

  /**
   * Loads more goods before the customer reaches the end. The list's own event only fires while it
   * is moving.
   */
  goOn() {
    const { list, row, isWaiting } = this;
    const isNear = row > 0 && list.records.length / 2 < row + ahead;
    if (isNear && list.records.length && !list.hasFailed && !isWaiting) void list.loadMore();
  }

  @action show(isGrid: boolean) {
    this.isGrid = isGrid;
    this.remember();
  }

  remember(row = this.row) {
    this.row = row;
    const { categoryId, order, isGrid } = this;
    tabMemory.write(this.key, { categoryId, order, isGrid, row });
  }

  /** Clears the saved state when the page is closed. */
  forget = () => tabMemory.write(this.key, null);
}
