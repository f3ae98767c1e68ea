interface FoundProduct {
  productId: number;
  productName: string;
  /** 1, also when absent: a product of the menu, which knows its price. */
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
