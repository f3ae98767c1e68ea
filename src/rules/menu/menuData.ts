import type { Currency } from '#/adapter/money';
import type { MemberActivityRecord, OrderActivityRecord } from '#/api/records/activity';
import type { MenuCategory, MenuProduct, MenuReply } from '#/api/records/menu';
import type { Picture, ProductSku } from '#/api/records/product';
import { memberPriced } from '../bag/offers';
import { placeholderPicture } from './gallery';
import { type ComboCategory, type ComboProduct, regenerateComboData } from './productDetail';

/** A row of the menu: a product or a combo meal. */
export interface MenuProductRow
  extends Pick<
      MenuProduct,
      | 'id'
      | 'name'
      | 'images'
      | 'is_premade'
      | 'support_takeaway'
      | 'has_box_fee'
      | 'price'
      | 'discount_price'
      | 'un_include_tax_price'
      | 'tax_rate'
      | 'take_self_rate'
    >,
    Partial<
      Pick<
        ComboProduct,
        | 'activity_no'
        | 'combo_meal_no'
        | 'start_time'
        | 'end_time'
        | 'limit_days'
        | 'user_left_count'
        | 'highest_save'
        | 'limit_by_day'
        | 'limit_by_order'
        | 'show_discount'
        | 'show_reduce'
        | 'show_price'
        | 'appointment_type'
        | 'current_time'
      >
    > {
  category_id: number;
  category_name: string;
  description: string;
  labels: NonNullable<MenuProduct['labels']>;
  activity_ids: number[];
  skus: NonNullable<MenuProduct['skus']>;
  img_url: string;
  name_image: string;
  show_trademark: boolean;
  is_sold_out_forever: 0 | 1;
  is_single_specification: boolean;
  has_stock: boolean;
  /** Only combo meals can be ordered for later from the menu. */
  is_appointment: boolean;
  appointable: boolean;
  is_combo_product: boolean;
  on_sale_time: boolean;
  combo_meal_labels: string[];
  /** Name of the member discount; empty if there is none. */
  product_activity_info: string;
  /** -1 if there is no discount. */
  un_include_discount_price: number;
  include_take_self_tax_price: number;
}

/** A category with all its rows, including those that are sold out. */
export interface MenuSection {
  id: number;
  name: string;
  data: MenuProductRow[];
  categoryAds: Picture[];
  type: 'CommonCategory' | 'ComboCategory';
}

export interface MenuCategoryEntry {
  id: number;
  name: string;
  label: MenuCategory['label'];
  bgColor: string;
  categoryImageUrl: string;
  /** Whether there is a member discount; `activityName` is the best one. */
  isShowMemberActivity: boolean;
  activityName: string;
  hasStock: boolean;
}

type Category = MenuCategory | ComboCategory;
type Product = MenuProduct | ComboProduct;

const isComboProduct = (product: Product): product is ComboProduct =>
  'is_combo_product' in product && product.is_combo_product === true;

const firstOfEachType = (activities: MemberActivityRecord[]) =>
  activities.filter(
    ({ type }, index) => activities.findIndex((other) => other.type === type) === index,
  );

/** Puts combo meals first if they are available, otherwise last. */
function withCombos(categories: Category[], combos: ComboCategory | null) {
  if (!combos) return categories;
  const { products } = combos;
  const isOnSale =
    products.some(({ combo_meal_has_stock }) => combo_meal_has_stock) &&
    products.some(({ on_sale_time }) => on_sale_time);
  return isOnSale ? [combos, ...categories] : [...categories, combos];
}

/** A response without products must not be used as a menu, because it would empty the bag. */
export const hasProducts = (sections: readonly MenuSection[]) =>
  sections.some(({ data }) => data.length > 0);

/** Everything that the menu page displays, read from one response of the server. */
export class MenuData {
  readonly menu: MenuCategoryEntry[] = [];
  readonly productsArr: MenuSection[] = [];
  /** Sold-out rows by category. */
  readonly soldOutList: Record<number, MenuProductRow[]> = {};
  readonly combData: ComboCategory | null;
  readonly memberActivities: MemberActivityRecord[];
  readonly actived: OrderActivityRecord[];

  constructor(reply: MenuReply, currency?: Currency) {
    const { categories, activities, actived, combo_meal_category } = reply;
    this.memberActivities = firstOfEachType(activities);
    this.actived = actived;
    this.combData = regenerateComboData(combo_meal_category, currency);
    for (const category of withCombos(categories, this.combData)) this.add(category, activities);
  }

  private add(category: Category, activities: MemberActivityRecord[]) {
    const { id, name, products } = category;
    const granted = this.memberActivities.map((activity) => activity.id);
    const data = products.map((product) => rowOf(product, category, activities, granted));
    const soldOut = data.filter(({ has_stock }) => !has_stock);
    this.soldOutList[id] = soldOut;
    this.productsArr.push({
      id,
      name,
      data,
      categoryAds: (category.categoryAds ?? []).filter(({ url }) => url.startsWith('http')),
      type: category.type ? 'ComboCategory' : 'CommonCategory',
    });
    this.menu.push({
      id,
      name,
      label: ('label' in category && category.label) || null,
      bgColor: category.bg_color ?? '',
      categoryImageUrl: category.category_image_url ?? '',
      hasStock: soldOut.length < data.length,
      ...this.activityOf(data),
    });
  }

  /** Member discount of a category, with the name of the one that has the lowest factor. */
  private activityOf(data: MenuProductRow[]) {
    let isShowMemberActivity = false;
    let activityName = '';
    let lowest = 1;
    for (const { activity_ids } of data) {
      const activity = this.memberActivities.find(({ id }) => id === activity_ids[0]);
      if (!activity) continue;
      isShowMemberActivity = true;
      const fee = Number(activity.discount_fee);
      if (fee > lowest || Number.isNaN(fee)) continue;
      lowest = fee;
      activityName = activity.activity_name;
    }
    return { isShowMemberActivity, activityName };
  }
}

/**
 * The SKUs at the prices that the row shows. Those of products with options have their own. Without one,
 * they are dropped: the product's details know their price.
 */
function skusOf(product: MenuProduct): ProductSku[] {
  const { skus = [], is_single, price } = product;
  if (!is_single || !price) return skus.filter((sku) => sku.price !== '');
  const { discount_price, un_include_tax_price, un_include_discount_price } = product;
  const { include_take_self_tax_price, tax_rate, take_self_rate } = product;
  return skus.map((sku) => ({
    ...sku,
    price,
    discount_price,
    un_include_tax_price,
    un_include_discount_price,
    include_take_self_tax_price,
    tax_rate,
    take_self_rate,
  }));
}

function rowOf(
  product: Product,
  { id, name }: Category,
  activities: MemberActivityRecord[],
  /** Ids of the activities that count. */
  granted: readonly number[],
): MenuProductRow {
  const { images, price } = product;
  const common = {
    category_id: id,
    category_name: name,
    images,
    img_url: images[0]?.url || placeholderPicture,
    // Products without a price can't be added directly, but their sheet may have one.
    is_single_specification: product.is_single && !!price,
    description: product.description ?? '',
    price,
    show_trademark: product.show_trademark ?? false,
  };
  if (isComboProduct(product)) {
    return {
      ...noCombo,
      ...product,
      ...common,
      ...noProduct,
      has_stock: product.combo_meal_has_stock ?? true,
      is_appointment: product.appointable,
    };
  }
  const info = activities.findLast(({ product_ids }) => product_ids?.includes(product.id));
  const { activity_ids: ids = [] } = product;
  const skus = skusOf(product);
  const activity_ids = granted.includes(Number(ids[0])) ? ids : [];
  const sold = memberPriced(product, activity_ids);
  return {
    ...sold,
    ...common,
    ...noCombo,
    activity_ids,
    labels: product.labels ?? [],
    skus: skus.map((sku) => memberPriced(sku, activity_ids)),
    is_single_specification: common.is_single_specification && skus.length > 0,
    name_image: product.name_image ?? '',
    is_sold_out_forever: product.is_sold_out_forever ?? 0,
    has_stock: !!product.is_enable,
    product_activity_info: info?.activity_name ?? '',
    un_include_discount_price: Number(sold.un_include_discount_price ?? -1),
    include_take_self_tax_price: Number(product.include_take_self_tax_price ?? 0),
  };
}

const noProduct = {
  activity_ids: [],
  labels: [],
  skus: [],
  name_image: '',
  is_sold_out_forever: 0 as const,
  product_activity_info: '',
  un_include_discount_price: -1,
  include_take_self_tax_price: 0,
};

const noCombo = {
  is_appointment: false,
  is_combo_product: false,
  appointable: false,
  on_sale_time: false,
  combo_meal_labels: [],
};
