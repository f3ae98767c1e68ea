import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { ApiResponse } from '#/api/client';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import type { MenuProductRow } from '#/rules/menu/menuData';
import {
  type AccessoryGroup,
  type AccessoryValue,
  accessoryItemActionReGenerateProductDetailData,
  generateProductDetailData,
  type ProductDetailData,
} from '#/rules/menu/productDetail';
import type { OpenedProduct } from '#/store/bag/bag';
import { useLang, useStores } from '#/store/context';
import type { ShareData } from '../ShareModal';
import { ShareWrapper } from '../ShareWrapper';
import { drinksOf, loadProduct } from './loadProduct';
import { SelectSpecificationView } from './SelectSpecificationView';
import { SheetLayer } from './SheetLayer';

/** What the menu already knows of a product, shown while its details load. */
const firstLook = (row: MenuProductRow): ProductDetailData => ({
  ...generateProductDetailData({ ...row, skus: [], specifications: [], videos: [] }),
  hasStock: row.has_stock,
});

interface Props {
  isParty?: boolean;
}

/** The sheet of the product that the customer has opened on the menu. */
export const ProductDetailPanel = observer(({ isParty = false }: Props) => {
  const { shoppingBagStore: bags } = useStores();
  const bag = bags.bagOf(isParty);
  const { id } = bags.shop;
  const close = () => bag.openProduct(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another shop has other prices.
  useEffect(() => close, [bag, id]);

  const { opened } = bag;
  if (!opened) return null;
  return (
    <SheetLayer name={opened.row.name} onClose={close}>
      <ProductSheet key={opened.opening} opened={opened} isParty={isParty} onClose={close} />
    </SheetLayer>
  );
});

interface SheetProps extends Required<Props> {
  opened: OpenedProduct;
  onClose: () => void;
}

const ProductSheet = observer(({ opened, isParty, onClose }: SheetProps) => {
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const bag = bags.bagOf(isParty);
  const [shared, setShared] = useState<ShareData | null>(null);
  const [sheet, setSheet] = useState({
    detail: firstLook(opened.row),
    isLoaded: false,
    failure: undefined as ApiResponse | undefined,
    /** Keys of the drinks that take this add-on. */
    fitting: new Set<string>(),
    imgIndex: null as number | null,
  });
  const change = (to: Partial<typeof sheet>) => setSheet((now) => ({ ...now, ...to }));

  /** The product has loaded, or the sheet is closed. */
  const isDone = useRef(false);
  const ask = async () => {
    change({ failure: undefined });
    const loaded = await loadProduct(opened, bags, bag);
    // After a retry, the first response counts.
    if (isDone.current) return;
    isDone.current = !loaded.failure;
    change({ isLoaded: !loaded.failure, ...loaded });
    if (loaded.failure) void UiFeedback.showToast({ title: texts.common_request_error ?? '' });
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each opening.
  useEffect(() => {
    void ask();
    return () => {
      isDone.current = true;
    };
  }, []);

  const { detail, isLoaded, failure, fitting, imgIndex } = sheet;
  const tapValue = (group: AccessoryGroup, value: AccessoryValue) => {
    const next = accessoryItemActionReGenerateProductDetailData(
      group,
      value,
      detail,
      !!bags.takeoutAddress,
    );
    if (next && typeof next === 'object') change({ detail: next, imgIndex: next.imgIndex });
    else change({ imgIndex: next });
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
    <>
      <SelectSpecificationView
        productDetail={detail}
        dataLoaded={isLoaded}
        failure={failure}
        retry={ask}
        isParty={isParty}
        imgIndex={imgIndex}
        onAccessoryItemAction={tapValue}
        onCloseSelectSpecAction={onClose}
        onChangeSwiperCurrent={() => change({ imgIndex: null })}
        onShareAction={share}
        drinks={detail.supportReverseElection ? drinksOf(bag) : undefined}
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
    </>
  );
});
