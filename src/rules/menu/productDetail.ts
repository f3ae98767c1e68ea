import type { Currency } from '#/adapter/money';
import type { ComboMealCategory, ComboMealEntry } from '#/api/records/menu';
import type {
  MaterialGroup,
  MaterialValue,
  Picture,
  ProductDetailRecord,
  ProductLabel,
  ProductSku,
  SpecificationGroup,
} from '#/api/records/product';
import { LangStore } from '#/lang/langStore';
import { amountSentence, discountSentence } from '#/lang/phrases';
import { bagTexts } from '#/texts/bag';
import type { BagItemPrice } from '../bag/records';
import { listedPrices, pricesOf } from '../bag/unitPrice';

/** An option of a group, as the product sheet shows it. */
export interface AccessoryValue extends Partial<MaterialValue> {
  id: number;
  name: string;
  selected: boolean;
  /** Can't be chosen now. */
  invalid: boolean;
  /** Can't be chosen because of another choice. */
  incompatible: boolean;
  isRecommend: boolean;
}

/**
 * A group of options: either the specification, which selects the SKU, or a material of that SKU.
 */
export interface AccessoryGroup {
  title: string;
  id: number;
  type: 'specifications' | 'materials';
  /** The SKU that the group belongs to, or 0. */
  skuID: number;
  isMandatory: boolean;
  isMultiSelect: boolean;
  /** How many values can be chosen together. */
  multiNumber: number;
  is_environment: boolean;
  value: AccessoryValue[];
}

/** Two incompatible materials, each as "groupId:valueId". */
export interface ExclusiveRule {
  id: string;
  exclusiveID: string;
  exclusiveType: 'attributes' | 'materials';
}

/** The content of a product's sheet, with the customer's choices. */
export interface ProductDetailData {
  /** The product as the server sends it, at this customer's prices. */
  product: SheetProduct;
  productId: number;
  categoryId: number;
  categoryName: string;
  name: string;
  nameImage?: string;
  showTrademark?: boolean;
  description: string;
  labels: ProductLabel[];
  images: Picture[];
  imagesList: Picture[];
  imageURL: string;
  videos: { url: string }[];
  /** Index of the chosen SKU's first picture among those of the product. */
  imgIndex: number | null;
  activity_ids: number[];
  skusData: ProductSku[];
  accessoryList: AccessoryGroup[];
  exclusiveList: ExclusiveRule[];
  price: BagItemPrice;
  /** The chosen options, separated by commas. */
  attributeStr: string;
  quantity: number;
  hasStock: boolean;
  supportTakeaway: boolean;
  isPreMade: number;
  isSoldOutForever: number;
  hasBoxFee: number;
  redemption_no?: string;
  appointable: boolean;
  supportReverseElection: boolean;
}

/** Values of `meta_type`: an add-on goes into the bag by itself, or into a drink. */
export const addOnTarget = { bag: 1, drink: 2 } as const;

const keyOf = (groupId: number, valueId: number) => `${groupId}:${valueId}`;

const isChosen = ({ selected, invalid }: AccessoryValue) => selected && !invalid;
const chosenOf = (groups: readonly AccessoryGroup[]) =>
  groups.flatMap((group) => group.value.filter(isChosen).map((value) => ({ group, value })));

const isSpecification = ({ type }: AccessoryGroup) => type === 'specifications';

interface AddOnDefaults {
  /** The bag has drinks that could take the add-on. */
  hasAttachTargets: boolean;
}

function materialGroups(
  sku: ProductSku,
  isTakeaway: boolean,
  addOn?: AddOnDefaults,
): AccessoryGroup[] {
  return (sku.materials ?? []).map((group) => {
    const values = isTakeaway
      ? [...group.values].sort((a, b) => (a.takeaway_sort ?? 0) - (b.takeaway_sort ?? 0))
      : group.values;
    const target = addOn?.hasAttachTargets ? addOnTarget.drink : addOnTarget.bag;
    const preset =
      (addOn && values.find((value) => value.meta_type === target)) ??
      (group.is_mandatory ? values.find((value) => value.is_enable) : undefined);
    return {
      title: group.group_name,
      id: group.id,
      type: 'materials',
      skuID: sku.id,
      isMandatory: group.is_mandatory,
      // If there is room for one value, another one takes the place of the preset.
      isMultiSelect: group.is_multi_select && !(preset && group.multi_number === 1),
      multiNumber: group.multi_number,
      is_environment: group.is_environment ?? false,
      value: values.map((value, index) => ({
        ...value,
        selected: value === preset,
        invalid: !value.is_enable,
        incompatible: false,
        isRecommend: group.is_mandatory && index === 0,
      })),
    };
  });
}

function specificationGroup(
  group: SpecificationGroup,
  skuID: number,
  selected: string | undefined,
  orderable: readonly ProductSku[],
): AccessoryGroup {
  return {
    title: group.name,
    id: group.id,
    type: 'specifications',
    skuID,
    isMandatory: true,
    isMultiSelect: false,
    multiNumber: 1,
    is_environment: false,
    value: group.values.map((value, index) => {
      const key = keyOf(group.id, value.id);
      return {
        ...value,
        selected: key === selected,
        invalid: !orderable.some(({ specifications }) => specifications === key),
        incompatible: false,
        isRecommend: index === 0,
      };
    }),
  };
}

const exclusionsOf = (groups: readonly MaterialGroup[] = []): ExclusiveRule[] =>
  groups.flatMap((group) =>
    group.values.flatMap((value) =>
      (value.exclusive ?? []).flatMap((exclusive) =>
        exclusive.data.map(
          ({ exclusive_id }): ExclusiveRule => ({
            id: keyOf(group.id, value.id),
            exclusiveID: keyOf(exclusive.group_id, exclusive_id),
            exclusiveType: Number(exclusive.exclusive_type) === 0 ? 'attributes' : 'materials',
          }),
        ),
      ),
    ),
  );

/** Deselects and disables options that are incompatible with chosen ones. */
const excluding = (groups: AccessoryGroup[], rules: readonly ExclusiveRule[]) =>
  rules.reduce((list, { id, exclusiveID, exclusiveType }) => {
    const isMade = list.some(
      (group) =>
        !isSpecification(group) &&
        group.value.some((value) => value.selected && keyOf(group.id, value.id) === id),
    );
    if (!isMade) return list;
    const exclude = { selected: false, invalid: true, incompatible: true };
    return list.map((group) =>
      group.type === exclusiveType && exclusiveID.startsWith(`${group.id}:`)
        ? {
            ...group,
            value: group.value.map((value) =>
              keyOf(group.id, value.id) === exclusiveID ? { ...value, ...exclude } : value,
            ),
          }
        : group,
    );
  }, groups);

/**
 * Whether the customer has to choose a value of the group first. If none can be chosen, the group stays
 * empty: a hot drink may rule out all the ice.
 */
export const isUnanswered = ({ isMandatory, value }: AccessoryGroup) =>
  isMandatory && !value.some(isChosen) && value.some(({ invalid }) => !invalid);

/**
 * Applies the rules. A mandatory group that loses its value gets another one that costs nothing and
 * fits all others.
 */
function withExclusions(groups: AccessoryGroup[], rules: readonly ExclusiveRule[]) {
  return groups.reduce(
    (list, { id, type }) => {
      const empty = list.find((group) => group.id === id && group.type === type);
      if (!empty || !isUnanswered(empty)) return list;
      const chosen = generateIds(list).materialIds;
      const fitting = empty.value.find(
        (value) =>
          !value.invalid &&
          !Number(value.price) &&
          !rules.some(
            (rule) => rule.id === keyOf(id, value.id) && chosen.includes(rule.exclusiveID),
          ),
      );
      if (!fitting) return list;
      const value = empty.value.map((other) => ({ ...other, selected: other === fitting }));
      return excluding(
        list.map((group) => (group === empty ? { ...group, value } : group)),
        rules,
      );
    },
    excluding(groups, rules),
  );
}

/** The price of the chosen SKU and its materials. Discounts don't apply to materials. */
function priceOf(product: SheetProduct, groups: readonly AccessoryGroup[]): BagItemPrice {
  const { skus = [] } = product;
  const sku = skuOf(skus, generateIds(groups).specificationIds) ?? skus[0];
  const materials = chosenOf(groups).filter(({ group }) => !isSpecification(group));
  return pricesOf(
    sku ?? listedPrices(product),
    materials.map(({ value }) => ({ price: 0, ...value })),
  );
}

/** The chosen options, such as "Large,Half sugar,Pearls". */
export const productDetailSelectedAttributes = (groups: readonly AccessoryGroup[]) =>
  chosenOf(groups)
    .map(({ value }) => value.name)
    .filter(Boolean)
    .join(',');

export function generateIds(groups: readonly AccessoryGroup[]) {
  const chosen = chosenOf(groups);
  const keys = (type: AccessoryGroup['type']) => chosen.filter(({ group }) => group.type === type);
  return {
    attributeIds: [] as string[],
    specificationIds: keys('specifications').map(({ group, value }) => keyOf(group.id, value.id)),
    materialIds: keys('materials').map(({ group, value }) => keyOf(group.id, value.id)),
    materialIdNames: keys('materials').map(({ group, value }) => `${group.id}:${value.name}`),
  };
}

/** The SKU of the chosen specification. Products without specifications have only one. */
export const skuOf = (skus: readonly ProductSku[], [specification]: readonly string[]) =>
  specification ? skus.find(({ specifications }) => specifications === specification) : skus[0];

export interface SheetProduct extends ProductDetailRecord {
  redemption_no?: string;
}

/**
 * The initial state of a product's sheet. `isAppointmentStatus` means that the shop only takes
 * orders for later, `hasAttachTargets` that the bag has drinks that could take an add-on.
 */
export function generateProductDetailData(
  product: SheetProduct,
  isAppointmentStatus = false,
  isTakeaway = false,
  hasAttachTargets = false,
): ProductDetailData {
  const skus = product.skus ?? [];
  const orderable = skus.filter(
    ({ is_enable, appointable }) => is_enable && (!isAppointmentStatus || appointable),
  );
  const selected = skus.find(({ is_enable }) => is_enable)?.specifications;
  const sku = skus.find(({ specifications }) => !specifications) ?? orderable[0] ?? skus[0];
  const specifications = (product.specifications ?? []).map((group) =>
    specificationGroup(group, sku?.id ?? 0, selected, orderable),
  );
  const addOn = sku?.support_reverse_election ? { hasAttachTargets } : undefined;
  const exclusiveList = exclusionsOf(sku?.materials);
  const accessoryList = sku
    ? withExclusions([...specifications, ...materialGroups(sku, isTakeaway, addOn)], exclusiveList)
    : [];

  const images = product.images ?? [];
  return {
    product,
    productId: product.id,
    categoryId: product.category_id,
    categoryName: product.category_name ?? '',
    name: product.name,
    nameImage: product.name_image,
    showTrademark: product.show_trademark,
    description: product.description ?? '',
    labels: product.labels ?? [],
    images,
    imagesList: product.imagesList ?? [],
    imageURL: images[0]?.url ?? '',
    videos: product.videos ?? [],
    imgIndex: null,
    activity_ids: product.activity_ids ?? [],
    skusData: skus,
    accessoryList,
    exclusiveList,
    price: priceOf(product, accessoryList),
    attributeStr: productDetailSelectedAttributes(accessoryList),
    quantity: 0,
    hasStock: orderable.length > 0,
    supportTakeaway: product.support_takeaway === 1,
    isPreMade: Number(product.is_premade) || 0,
    isSoldOutForever: Number(product.is_sold_out_forever) || 0,
    hasBoxFee: Number(product.has_box_fee) || 0,
    redemption_no: product.redemption_no,
    appointable: sku?.appointable ?? false,
    supportReverseElection: sku?.support_reverse_election ?? false,
  };
}

const rechosen = (detail: ProductDetailData, accessoryList: AccessoryGroup[]) => ({
  ...detail,
  accessoryList,
  price: priceOf(detail.product, accessoryList),
  attributeStr: productDetailSelectedAttributes(accessoryList),
  quantity: 0,
});

/**
 * The product sheet after a tap on an option. If that specification is already selected, returns
 * the index of its first picture instead.
 */
export function accessoryItemActionReGenerateProductDetailData(
  group: AccessoryGroup,
  value: AccessoryValue,
  detail: ProductDetailData,
  isTakeaway: boolean,
): ProductDetailData | number | null {
  return isSpecification(group)
    ? afterSpecification(keyOf(group.id, value.id), detail, isTakeaway)
    : afterMaterial(group, value, detail);
}

/** Selects another SKU, which resets the materials to their defaults. */
function afterSpecification(tapped: string, detail: ProductDetailData, isTakeaway: boolean) {
  const specifications = detail.accessoryList.filter(isSpecification);
  const sku = detail.skusData.find((other) => other.specifications === tapped);
  const imgIndex = sku?.imgIndex ?? null;
  const isSelected = specifications.some(({ id, value }) =>
    value.some((other) => other.selected && keyOf(id, other.id) === tapped),
  );
  if (isSelected) return imgIndex;

  const exclusiveList = exclusionsOf(sku?.materials);
  const moved = specifications.map((group) => ({
    ...group,
    skuID: sku?.id ?? 0,
    value: group.value.map((value) => ({
      ...value,
      selected: keyOf(group.id, value.id) === tapped,
    })),
  }));
  const materials = sku ? materialGroups(sku, isTakeaway) : [];
  return {
    ...rechosen(detail, withExclusions([...moved, ...materials], exclusiveList)),
    exclusiveList,
    imgIndex,
    supportReverseElection: sku
      ? (sku.support_reverse_election ?? false)
      : detail.supportReverseElection,
  };
}

function afterMaterial(
  { id, type }: AccessoryGroup,
  tapped: AccessoryValue,
  detail: ProductDetailData,
) {
  const possible = (value: AccessoryValue, selected: boolean) => ({
    ...value,
    selected,
    invalid: !value.is_enable,
    incompatible: false,
  });
  const changed = detail.accessoryList.map((group) => {
    if (isSpecification(group)) return group;
    if (group.id !== id || group.type !== type) {
      return { ...group, value: group.value.map((value) => possible(value, value.selected)) };
    }
    const select = selectionAfter(group, tapped);
    return { ...group, value: group.value.map((value) => possible(value, select(value))) };
  });
  return rechosen(detail, withExclusions(changed, detail.exclusiveList).map(withLimit));
}

/** Returns a function that tells whether a value of the tapped group is selected after the tap. */
function selectionAfter(group: AccessoryGroup, tapped: AccessoryValue) {
  const isTapped = (value: AccessoryValue) => value.id === tapped.id;
  const wasSelected = group.value.some((value) => isTapped(value) && value.selected);
  if (!group.isMultiSelect) {
    const keeps = group.isMandatory || !wasSelected;
    return (value: AccessoryValue) => keeps && isTapped(value);
  }
  const isLast = wasSelected && group.value.filter(isChosen).length <= 1;
  if (group.isMandatory && isLast) return (value: AccessoryValue) => value.selected;
  return (value: AccessoryValue) => (isTapped(value) ? !value.selected : value.selected);
}

/** Disables the remaining options once the maximum is chosen. */
function withLimit(group: AccessoryGroup): AccessoryGroup {
  const { isMultiSelect, multiNumber, value } = group;
  if (isSpecification(group) || !isMultiSelect || multiNumber >= value.length) return group;
  if (value.filter(isChosen).length < multiNumber) return group;
  return { ...group, value: value.map((item) => ({ ...item, invalid: !item.selected })) };
}

/** The chosen materials by group, as reported to analytics. */
export function generateGIOMaterialsInfo(materialIdNames: readonly string[] = []) {
  const info: Record<string, string> = {};
  for (const idName of materialIdNames) {
    const [groupId = '', name = ''] = idName.split(':');
    const field = `attr_${groupId}_val`;
    info[field] = info[field] ? `${info[field]}|${name}` : name;
  }
  return info;
}

/** Ids of combo meals on the menu count up from here, so that no product has the same. */
const firstComboRow = 9999;
const comboCategoryBase = 8888;

function comboLabel(combo: ComboMealEntry, currency: Currency) {
  const { show_discount, show_reduce, show_price, highest_save } = combo;
  const texts = LangStore.getLang('', 'index');
  if (show_discount && show_discount < 10) {
    const discounts = { show_discount, discount: show_discount };
    return [discountSentence(bagTexts.setDiscount, texts.combo_meal_discount_label1, discounts)];
  }
  if (Number(show_reduce) > 0) {
    return [amountSentence(texts.combo_meal_discount_label2, { show_reduce }, currency)];
  }
  if (Number(show_price) && Number(highest_save) > 0) {
    return [amountSentence(texts.combo_meal_discount_label3, { highest_save }, currency)];
  }
  return [];
}

const comboProduct = (
  combo: ComboMealEntry,
  index: number,
  categoryId: number,
  currency: Currency,
) => ({
  id: firstComboRow + index,
  category_id: comboCategoryBase + categoryId,
  is_combo_product: true as const,
  is_single: true,
  is_enable: true,
  name: combo.name,
  description: combo.desc ?? '',
  images: [{ id: 0, url: combo.image }],
  price: Number(combo.show_low_price) ? `${combo.show_low_price}+` : String(combo.show_price ?? ''),
  support_takeaway: combo.is_support_takeaway === false ? (0 as const) : (1 as const),
  is_premade: 0 as const,
  has_box_fee: 0 as const,
  show_trademark: false,
  combo_meal_no: combo.combo_meal_no ?? '',
  activity_no: combo.activity_no,
  combo_meal_has_stock: !!combo.stock,
  combo_meal_labels: comboLabel(combo, currency),
  appointable: combo.appointable ?? false,
  appointment_type: combo.appointment_type,
  current_time: combo.current_time,
  on_sale_time: combo.on_sale_time,
  start_time: combo.start_time,
  end_time: combo.end_time,
  limit_days: combo.limit_days ?? [],
  limit_by_day: combo.limit_by_day,
  limit_by_order: combo.limit_by_order,
  user_left_count: combo.user_left_count,
  highest_save: combo.highest_save,
  show_discount: combo.show_discount,
  show_reduce: combo.show_reduce,
  show_price: combo.show_price,
});

export type ComboProduct = ReturnType<typeof comboProduct>;

/** The combo meals as a category of the menu. Null if there are none. */
export function regenerateComboData(
  category: ComboMealCategory | null | undefined,
  currency?: Currency,
) {
  if (!category) return null;
  const { id = 0, name = '', categoryAds = [], category_image_url = '', bg_color } = category;
  return {
    id,
    name,
    categoryAds,
    category_image_url,
    bg_color,
    type: 'ComboCategory',
    products: (category.combo_meals ?? []).map((combo, index) =>
      comboProduct(combo, index, id, currency),
    ),
  };
}

export type ComboCategory = NonNullable<ReturnType<typeof regenerateComboData>>;
