import { action, observable, observableRef, runInAction } from 'mobx';
import { getMallProductList } from '#/api/mall';
import type { MallGoodsEntry, MallListQuery } from '#/api/records/mall';
import { PagedRecords } from '#/kit/PagedRecords';
import { tabMemory } from '#/platform/tabMemory';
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

/** `first`: how many come with the first answer, if not a page. */
function goodsOf(categoryId: string, order: SearchType, first = 0) {
  let least = first;
  return new PagedRecords<MallGoodsEntry>(
    (pageNo, size) => {
      const pageSize = Math.max(size, least);
      least = 0;
      return getMallProductList({ categoryId, pageSize, pageNo, ...orders[order] });
    },
    ({ itemNo }) => itemNo,
  );
}

/** What a reload brings back. */
const beginning = { categoryId: '', order: SearchType.integrated, isGrid: true, row: 0 };

/** Enough for a window that begins with this row. */
const goodsUpTo = (row: number) => (row ? Math.ceil((row + 5) / 5) * 10 : 0);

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
    if (!this.list.records.length) this.list = list;
    await list.restart();
    if (this.awaited !== list) return;
    runInAction(() => {
      this.list = list;
      this.awaited = undefined;
    });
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
