import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { AppEvents } from '#/adapter/appEvents';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { ProductSku } from '#/api/records/product';
import { getOptionalProducts, getProductDetail } from '#/api/shop';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { type IShoppingBagItem, isProduct } from '#/rules/bag/records';
import type { MenuProductRow } from '#/rules/menu/menuData';
import {
  type AccessoryGroup,
  type AccessoryValue,
  accessoryItemActionReGenerateProductDetailData,
  generateIds,
  generateProductDetailData,
  type ProductDetailData,
  type SheetProduct,
  skuOf,
} from '#/rules/menu/productDetail';
import { useLang, useStores } from '#/store/context';
import type { RedemptionPayload } from '#/store/menu/menuProductCache';
import { round, times } from '#/utils/decimalMath';
import type { ShareData } from '../ShareModal';
import { ShareWrapper } from '../ShareWrapper';
import { withGallery } from './gallery';
import { SelectSpecificationView } from './SelectSpecificationView';
import { SheetLayer } from './SheetLayer';

/** The sheet while its product is on the way: what the menu knows of it is there at once. */
const firstLook = (row: MenuProductRow): ProductDetailData => ({
  ...generateProductDetailData({ ...row, skus: [], specifications: [], videos: [] }),
  hasStock: row.has_stock,
  price: { originPrice: 0, discountPrice: -1, materialPrice: 0, redemptionDiscountPrice: -1 },
});

const redeemedPrice = (price: unknown, factor: string) =>
  factor ? String(round(times(price ?? 1, factor), 2)) : String(price ?? 1);

const atRedemptionPrice = (sku: ProductSku, factor: string): ProductSku => ({
  ...sku,
  redemption_discount_price: redeemedPrice(sku.price, factor),
  un_include_tax_redemption_discount_price: redeemedPrice(sku.un_include_tax_price, factor),
});

/** Drinks in the bag that an add-on could go into. */
const drinksOf = (bag: { list: readonly { type: string }[] }) =>
  bag.list.filter(
    (item): item is IShoppingBagItem => isProduct(item) && !item.supportReverseElection,
  );

interface Sheet {
  /** Another one for each opening. */
  opening: number;
  /** Another shop has other prices. */
  shopId?: number;
  detail: ProductDetailData;
  isLoaded: boolean;
  hasFailed: boolean;
  /** Asks for the product's details. */
  ask: () => void;
  /** Keys of the drinks that this add-on goes into. */
  fitting: ReadonlySet<string>;
  imgIndex: number | null;
}

interface Props {
  isParty?: boolean;
}

/** Opens the sheet of the product that the menu announces, above everything else of the menu. */
export const ProductDetailPanel = observer(({ isParty = false }: Props) => {
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const [sheet, setSheet] = useState<Sheet | null>(null);
  const [shared, setShared] = useState<ShareData | null>(null);
  const openings = useRef(0);

  /** Changes the sheet that is open, unless the customer has left it. */
  const change = (opening: number, to: Partial<Sheet>) =>
    setSheet((now) => (now?.opening === opening ? { ...now, ...to } : now));

  /** Which drinks of the bag take this add-on; undefined: the server names none. */
  const fittingDrinks = async (detail: ProductDetailData, drinks: IShoppingBagItem[]) => {
    const { specificationIds } = generateIds(detail.accessoryList);
    const { code, data } = await getOptionalProducts({
      categoryId: detail.categoryId,
      productId: detail.productId,
      shopId: bags.shop.id ?? 0,
      skuId: skuOf(detail.skusData, specificationIds)?.id,
      optionalProducts: drinks.map((drink) => ({
        categoryId: drink.categoryId,
        materialIds: drink.materialIds.map((key) => Number(key.split(':')[1])),
        productId: drink.productId,
        skuId: drink.skuId,
        skuNo: drink.skuNo ?? '',
        uniqueNo: drink.uniqueId,
      })),
    });
    if (code !== 0 || !data?.length) return undefined;
    return new Set(data.filter(({ isOptional }) => isOptional).map(({ uniqueNo }) => uniqueNo));
  };

  /** Undefined: the server has no such product, or didn't say. */
  const load = async (row: MenuProductRow, payload?: RedemptionPayload) => {
    const { shop, isAppointmentStatus, takeoutAddress } = bags;
    const answer = await getProductDetail({ shopId: shop.id ?? 0, productIds: String(row.id) });
    const found = answer.code === 0 ? answer.data?.products?.[0] : undefined;
    if (!found) return undefined;
    const { skus = [], specifications = [], videos = [] } = found;
    const factor = payload?.redemption_discount_value ?? '';
    const product: SheetProduct = withGallery({
      ...row,
      specifications,
      videos,
      skus: payload ? skus.map((sku) => atRedemptionPrice(sku, factor)) : skus,
      ...payload,
    });
    const detailFor = (hasDrinks: boolean) =>
      generateProductDetailData(product, isAppointmentStatus, !!takeoutAddress, hasDrinks);

    const alone = detailFor(false);
    const drinks = alone.supportReverseElection ? drinksOf(bags.bagOf(isParty)) : [];
    const fitting = drinks.length ? await fittingDrinks(alone, drinks) : undefined;
    return { detail: fitting ? detailFor(true) : alone, fitting: fitting ?? new Set<string>() };
  };

  const open = (row: MenuProductRow, payload?: RedemptionPayload) => {
    openings.current += 1;
    const opening = openings.current;
    let isLoaded = false;
    const ask = async () => {
      change(opening, { hasFailed: false });
      const loaded = await load(row, payload);
      // Whoever has asked again takes the first answer that comes.
      if (openings.current !== opening || isLoaded) return;
      if (loaded) {
        isLoaded = true;
        change(opening, { isLoaded, ...loaded });
        return;
      }
      change(opening, { hasFailed: true });
      void UiFeedback.showToast({ title: texts.common_request_error ?? '' });
    };
    setSheet({
      opening,
      shopId: bags.shop.id,
      detail: firstLook(row),
      isLoaded,
      hasFailed: false,
      ask,
      fitting: new Set(),
      imgIndex: null,
    });
    void ask();
  };

  const latest = useRef(open);
  latest.current = open;
  useEffect(() => {
    const name = isParty ? eventNames.partyProductDetail : eventNames.productDetail;
    const { events } = AppEvents.getInstance();
    const subscription = events.on(name, (row, payload) => latest.current(row, payload));
    return () => subscription.remove();
  }, [isParty]);

  const close = () => {
    openings.current += 1;
    setSheet(null);
    setShared(null);
  };

  if (!sheet || sheet.shopId !== bags.shop.id) return null;
  const { detail, isLoaded, hasFailed, ask, fitting, imgIndex, opening } = sheet;
  const tapValue = (group: AccessoryGroup, value: AccessoryValue) => {
    const next = accessoryItemActionReGenerateProductDetailData(
      group,
      value,
      detail,
      !!bags.takeoutAddress,
    );
    if (next && typeof next === 'object')
      change(opening, { detail: next, imgIndex: next.imgIndex });
    else change(opening, { imgIndex: next });
  };
  const share = () => {
    const text = texts.index_share_content;
    setShared({
      title: text,
      content: text,
      path: url(routes.menu, { productId: detail.productId }),
      thumbImage: detail.imageURL,
      hdThumbImage: detail.imageURL,
    });
  };

  return (
    <SheetLayer name={detail.name} onClose={close}>
      <SelectSpecificationView
        key={opening}
        productDetail={detail}
        dataLoaded={isLoaded}
        hasFailed={hasFailed}
        retry={ask}
        isParty={isParty}
        imgIndex={imgIndex}
        onAccessoryItemAction={tapValue}
        onCloseSelectSpecAction={close}
        onChangeSwiperCurrent={() => change(opening, { imgIndex: null })}
        onShareAction={share}
        drinks={detail.supportReverseElection ? drinksOf(bags.bagOf(isParty)) : undefined}
        fittingDrinks={fitting}
      />
      {shared ? (
        <ShareWrapper
          show
          shareData={shared}
          channel={[1]}
          shareCancel={() => setShared(null)}
          shareResult={() => setShared(null)}
        />
      ) : null}
    </SheetLayer>
  );
});
