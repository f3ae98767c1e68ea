import type { SearchProduct } from '#/api/records/search';
import { localStorageKeys } from '#/config/names';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { like, listOf, number, recordOf } from '#/utils/shape';

/** A product that the customer can choose in the search. */
export type SearchPick = Omit<SearchProduct, 'images'>;

interface HistoryEntry {
  type: 1;
  name: string;
  id: string;
  data: {
    /** Misspelt in stored histories, so it must stay. Holds the product's `dataType`. */
    dateType?: number;
    productPrice: string;
    categoryId: number;
    productId: number;
    nameImage: string;
    showTrademark: boolean;
  };
}

const key = localStorageKeys.searchRecord;
const longest = 20;
const storedEntry = recordOf<HistoryEntry>(
  {
    type: () => 1,
    name: '',
    id: '',
    data: recordOf<HistoryEntry['data']>(
      {
        dateType: number,
        productPrice: '0',
        categoryId: 0,
        productId: 0,
        nameImage: '',
        showTrademark: false,
      },
      'productId',
    ),
  },
  'name',
  'data',
);

async function readRecord() {
  const record = await getStorage(key, like<{ history?: unknown }>({}));
  return { ...record, history: listOf(storedEntry)(record?.history) ?? [] };
}

/** Products chosen in the search on this phone, the latest first. */
export const readSearchHistory = async () => (await readRecord()).history;

export async function addToSearchHistory(item: SearchPick) {
  const { productId, productName } = item;
  const record = await readRecord();
  const others = record.history.filter(
    ({ name, data }) => String(data.productId) !== String(productId) && name !== productName,
  );
  const entry: HistoryEntry = {
    type: 1,
    name: productName,
    id: `${productId}${productName}`,
    data: {
      dateType: item.dataType ?? 1,
      productPrice: item.productPrice ?? '0',
      categoryId: item.categoryId ?? 0,
      productId,
      nameImage: item.nameImage ?? '',
      showTrademark: item.showTrademark ?? false,
    },
  };
  const history = [entry, ...others.slice(0, longest - 1)];
  await setStorage(key, { ...record, history });
  return history;
}

export async function clearSearchHistory() {
  await setStorage(key, { ...(await readRecord()), history: [] });
}

export const pickOfHistory = ({ name, data: { dateType, ...data } }: HistoryEntry): SearchPick => ({
  ...data,
  productName: name,
  dataType: dateType ?? 1,
});
