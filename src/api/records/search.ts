import { listFrom, number, recordOf } from '#/utils/shape';

interface FoundProduct {
  productId: number;
  productName: string;
  /** 1 or missing: a product of the menu, which also contains its price. */
  dataType?: number;
  productPrice?: string;
  /** Small picture after the name. */
  nameImage?: string;
  showTrademark?: boolean;
}

export interface SearchProduct extends FoundProduct {
  images?: { url: string }[];
  categoryId?: number;
}

export interface HotSearch extends FoundProduct {
  type?: number;
}

const found = {
  productId: 0,
  productName: '',
  dataType: 1,
  productPrice: '',
  nameImage: '',
  showTrademark: false,
};
export const searchProductsIn = listFrom(
  recordOf<SearchProduct>(
    { ...found, images: [{ url: '' }], categoryId: number },
    'productId',
    'productName',
  ),
);
export const hotSearchesIn = listFrom(
  recordOf<HotSearch>({ ...found, type: 0 }, 'productId', 'productName'),
);
