import { action, observable, observableRef, runInAction } from 'mobx';
import { getMallProductList } from '#/api/mall';
import type { MallGoodsEntry, MallListQuery } from '#/api/records/mall';
import { PagedRecords } from '#/kit/PagedRecords';
import { tabMemory } from '#/platform/tabMemory';
import { soon } from '#/utils/asyncUtil';
import { like, listIn } from '#/utils/shape';
import { goodsEntry } from '../_goods/goodsEntry';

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

/** `first`: how many come with the first answer, if not a page. */
function goodsOf(categoryId: string, order: SearchType, first = 0) {
  let least = first;
  return new PagedRecords<MallGoodsEntry>(
    async (pageNo, size) => {
      const query = { categoryId, pageSize: Math.max(size, least), pageNo, ...orders[order] };
      least = 0;
      const answer = await getMallProductList(query);
      return { ...answer, data: listIn(answer.data, goodsEntry) };
    },
    ({ itemNo }) => itemNo,
    pageSize,
  );
}

/** What a reload brings back. */
const beginning = { categoryId: '', order: SearchType.integrated, isGrid: true, row: 0 };

/** Enough for a window that begins with this row. */
const goodsUpTo = (row: number) => (row ? Math.ceil((row + 5) / 5) * pageSize : 0);

/** So many rows are there below the first one in view: about two windows. */
const ahead = 9;

/** Two rows: a window shows them to their end. */
const few = 4;

/** Milliseconds: whoever waits longer sees that they do, in place of goods that they left. */
const patience = 3000;

async function begin(list: PagedRecords<MallGoodsEntry>) {
  await list.restart();
  // Whoever sees the end of so few hears at once whether there are more.
  if (!list.hasFailed && list.records.length <= few) await list.loadMore();
}

/** Which goods the customer wants to see, and how. Those in view stay there until the others have come. */
export class GoodsChoice {
  @observable accessor categoryId: string;
  @observable accessor order: SearchType;
  @observable accessor isGrid: boolean;
  @observableRef accessor list: PagedRecords<MallGoodsEntry>;
  @observableRef private accessor awaited: PagedRecords<MallGoodsEntry> | undefined;
  /** The first one in view, of two goods each. */
  row: number;

  /** Of the categories the first is chosen, unless the page, known by its `key`, was here before a reload. */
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
    this.list = goodsOf(place.categoryId, place.order, goodsUpTo(place.row));
  }

  /** Others are to take the place of the goods in view. */
  get isWaiting() {
    return !!this.awaited && this.awaited !== this.list;
  }

  /** Each choice has a list of its own: a late answer belongs to one that nobody looks at any more. */
  @action async choose(wanted: { categoryId?: string; order?: SearchType }) {
    Object.assign(this, wanted);
    this.remember(0);
    const list = goodsOf(this.categoryId, this.order);
    this.awaited = list;
    // What is still awaited, or has failed, is nothing to keep.
    if (!this.list.records.length && !this.list.isComplete) this.list = list;
    await soon(begin(list), undefined, patience);
    if (this.awaited !== list) return;
    runInAction(() => {
      this.list = list;
      this.awaited = undefined;
    });
  }

  /** Who scrolls finds more before they get to the end. A list of known heights would say so only while it moves. */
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

  /** The page is closed: whoever opens it again begins anew. */
  forget = () => tabMemory.write(this.key, null);
}
