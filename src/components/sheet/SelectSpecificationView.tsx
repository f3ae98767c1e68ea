import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import type { ApiResponse } from '#/api/client';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { AdderSubtracter } from '#/kit/AdderSubtracter';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { entryOf } from '#/rules/bag/entry';
import { addOnsOf } from '#/rules/bag/keys';
import type { IShoppingBagItem } from '#/rules/bag/records';
import { placeholderPicture } from '#/rules/menu/gallery';
import {
  type AccessoryGroup,
  type AccessoryValue,
  addOnTarget,
  isUnanswered,
  type ProductDetailData,
} from '#/rules/menu/productDetail';
import { useLang, useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';
import { AddOnDrinks, materialMax } from './AddOnDrinks';
import { ChoiceGroup } from './ChoiceGroup';
import { ChoiceSummary } from './ChoiceSummary';
import { ProductComments } from './ProductComments';
import { galleryHeight, ProductGallery } from './ProductGallery';
import { ProductIntro } from './ProductIntro';
import { SheetCard } from './SheetCard';
import { reportAdded, reportSeen, reportStep } from './sheetReports';
import { useAddOn } from './useAddOn';

interface Props {
  productDetail: ProductDetailData;
  /** 1 adds a product of the menu to the bag, 2 chooses a part of a combo meal. */
  showType?: 1 | 2;
  dataLoaded?: boolean;
  /** The failed response, if the product couldn't be loaded. */
  failure?: ApiResponse;
  retry?: () => void;
  isParty?: boolean;
  /** Where the chosen SKU's pictures begin; null keeps the picture in view. */
  imgIndex?: number | null;
  onAccessoryItemAction: (group: AccessoryGroup, value: AccessoryValue) => void;
  onCloseSelectSpecAction: () => void;
  onChangeSwiperCurrent?: () => void;
  onShareAction?: () => void;
  onComboConfirmSelect?: () => void;
  /** Drinks of the bag that could take an add-on. */
  drinks?: IShoppingBagItem[];
  /** Keys of the drinks that take this add-on. */
  fittingDrinks?: ReadonlySet<string>;
}

const noDrinks: IShoppingBagItem[] = [];
const noKeys: ReadonlySet<string> = new Set();

/**
 * The sheet on which the customer chooses a product's options and quantity. Each opening needs a
 * new instance.
 */
export const SelectSpecificationView = observer((props: Props) => {
  const { productDetail: detail, showType = 1, dataLoaded = false, isParty = false } = props;
  const { drinks = noDrinks, fittingDrinks = noKeys } = props;
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const bag = bags.bagOf(isParty);
  const [quantity, setQuantity] = useState(1);
  const [openedAt] = useState(Date.now);
  const isDone = useRef(false);
  const isMenu = showType === 1;
  // A combo meal has a single price, which includes the tax.
  const isUntaxed = isMenu && bags.isShowUnIncludeTaxPrice;

  const addOn = useAddOn({ detail, quantity, drinks, fitting: fittingDrinks });
  const { drink } = addOn;
  const needsDrink = isMenu && addOn.target === addOnTarget.drink && !drink;
  const isRedemption = !!detail.redemption_no && detail.price.redemptionDiscountPrice >= 0;

  // While a shop is closed, combo meals can still be chosen, for later.
  const canBeMade =
    bags.shopIsInService ||
    (bags.shopIsBusyButForPreMade && detail.isPreMade === 1) ||
    (!isMenu && bags.shopClosedAndSupportAppoint);
  const canOrder =
    dataLoaded &&
    detail.productId !== 0 &&
    detail.hasStock &&
    canBeMade &&
    !bags.shopIsOnlyTakeaway;
  const isBlocked = !canOrder || needsDrink;

  const add = () => {
    if (isRedemption) return;
    if (drink && quantity + addOnsOf(drink.uniqueId).length >= materialMax) {
      return tell(texts.index_materials_tips_restrict);
    }
    setQuantity(quantity + 1);
    reportStep(1, entryOf(detail, { quantity }), bags.buyWay);
  };
  const remove = () => {
    setQuantity(Math.max(1, quantity - 1));
    reportStep(-1, entryOf(detail, { quantity }), bags.buyWay);
  };

  const tapValue = (group: AccessoryGroup, value: AccessoryValue) => {
    if (!addOn.allows(value)) return;
    if (!value.invalid) return props.onAccessoryItemAction(group, value);
    if (value.incompatible) tell(texts.index_conflicting_attributes);
  };

  const close = () => {
    props.onCloseSelectSpecAction();
    reportSeen(detail.productId, openedAt);
  };

  /** Options can rule each other out, so that a group is left without any. */
  const isComplete = () => {
    const missing = detail.accessoryList.find(isUnanswered);
    if (missing) tell(LangStore.template(menuTexts.chooseOption, { name: missing.title }));
    return !missing;
  };

  const addToBag = () => {
    // A second tap can come before the sheet is gone.
    if (!canOrder || isDone.current) return;
    if (needsDrink) return tell(texts.index_toast_tips_b);
    if (!isComplete()) return;
    if (drink && !fittingDrinks.has(drink.uniqueId)) return tell(texts.index_reverse_election_tip);
    isDone.current = true;
    const { memberActivities } = bag.activities;
    const entry = entryOf(detail, { quantity, shopId: bags.shop.id });
    props.onCloseSelectSpecAction();
    // Lets the sheet disappear before the bag is redrawn.
    setTimeout(() => {
      if (!drink) bag.select(entry.uniqueId);
      const way = drink ? { selectedType: 'RE' as const, pIds: [drink.uniqueId] } : {};
      bags.changeShoppingBagItem(memberActivities, entry.uniqueId, quantity, entry, {
        ...way,
        isParty,
      });
      if (isRedemption) {
        bag.offers.setIsOpen(false);
        bags.toggleDetail(isParty);
      }
      reportAdded(entry, quantity, bags.buyWay);
      reportSeen(detail.productId, openedAt);
    });
  };

  return (
    <SheetCard
      groups={detail.accessoryList.length}
      isSoldOutForever={detail.isSoldOutForever !== 0}
      hasDrinks={addOn.isAddOn && drinks.length > 0}
      isLoading={!dataLoaded}
      failure={props.failure}
      retry={props.retry}
      onClose={close}
    >
      <View style={styles.gallery}>
        {dataLoaded ? (
          <ProductGallery
            detail={detail}
            imgIndex={props.imgIndex ?? null}
            onTurn={props.onChangeSwiperCurrent}
          />
        ) : null}
        {isMenu && props.onShareAction ? (
          <Tappable
            aria-label={menuTexts.share}
            hitSlop={8}
            style={styles.share}
            onPress={props.onShareAction}
          >
            <Icon src="/img/index/menupopup_btn_share_normal.png" style={styles.shareIcon} />
          </Tappable>
        ) : null}
      </View>

      <ScrollView style={styles.body} contentContainerStyle={styles.content}>
        <ProductIntro detail={detail} />
        {detail.accessoryList.map((group) => (
          <ChoiceGroup
            key={`${group.type}${group.id}`}
            group={group}
            isUntaxed={isUntaxed}
            onPress={tapValue}
          />
        ))}
        {isMenu && addOn.isAddOn && drinks.length ? (
          <AddOnDrinks
            drinks={drinks}
            fitting={fittingDrinks}
            isAlone={addOn.target === addOnTarget.bag}
            chosen={drink}
            onPress={addOn.chooseDrink}
          />
        ) : null}
        <ProductComments productId={detail.productId} />
      </ScrollView>

      {isMenu && detail.isSoldOutForever !== 0 ? null : (
        <View style={styles.footer}>
          <ChoiceSummary
            detail={detail}
            isUntaxed={isUntaxed}
            discount={isMenu ? bag.activities.memberActivity : null}
            lines={isMenu ? 2 : undefined}
          >
            {isMenu ? (
              <View style={isBlocked && styles.blocked}>
                <AdderSubtracter
                  of={detail.name}
                  count={quantity}
                  invalid={isBlocked}
                  minusImg={picture('round_minus')}
                  addImg={picture(isRedemption ? 'round_add_disabled' : 'round_add_normal')}
                  onMinusAction={remove}
                  onAddAction={add}
                />
              </View>
            ) : null}
          </ChoiceSummary>
          <Button
            text={
              isMenu
                ? detail.hasStock
                  ? texts.index_add_to_cart
                  : texts.index_sold_out
                : texts.combo_meal_confirm_order
            }
            // Without a drink for the add-on, a tap tells what is missing.
            aria-disabled={!canOrder}
            style={isBlocked && styles.blocked}
            onPress={isMenu ? addToBag : () => isComplete() && props.onComboConfirmSelect?.()}
          />
        </View>
      )}
    </SheetCard>
  );
});

const picture = (name: string) => placeholderPicture.replace('icon_placeholder', name);

const styles = createStyles({
  // In a split screen, the options need the room.
  gallery: {
    height: galleryHeight,
    flexShrink: 1,
    overflow: 'hidden',
    backgroundColor: colors.ground,
  },
  share: { position: 'absolute', top: 12, left: 12 },
  shareIcon: { width: 28, height: 28 },
  body: { flex: 1, minHeight: 150 },
  content: { paddingHorizontal: 16, paddingTop: 14, paddingBottom: 20 },
  footer: {
    paddingHorizontal: 16,
    paddingTop: 10,
    paddingBottom: 14,
    gap: 10,
    borderTopWidth: 0.5,
    borderTopColor: colors.line,
  },
  blocked: { opacity: 0.5 },
});
