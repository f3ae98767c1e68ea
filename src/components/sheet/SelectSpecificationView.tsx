import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Easing, Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { previewImage } from '#/adapter/imageUtil';
import { scalePx2dp } from '#/adapter/systemUtil';
import { UiFeedback } from '#/adapter/uiFeedback';
import { Analytics, track } from '#/api/analytics';
import type { ApiResponse } from '#/api/client';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { createStyles, u } from '#/framework/units';
import { AdderSubtracter } from '#/kit/AdderSubtracter';
import { AskAgain } from '#/kit/AskAgain';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { reasonOf } from '#/kit/reason';
import { SwiperAdapter, type SwiperHandle } from '#/kit/SwiperAdapter';
import { type } from '#/kit/type';
import { optionsText, wholeWords } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { entryOf, redemptionOf } from '#/rules/bag/entry';
import { addOnsOf } from '#/rules/bag/keys';
import type { IShoppingBagItem } from '#/rules/bag/records';
import { goodsFields } from '#/rules/bag/reports';
import { unitPrice } from '#/rules/bag/unitPrice';
import { slideOf } from '#/rules/menu/gallery';
import { placeholderPicture } from '#/rules/menu/menuData';
import type { AccessoryGroup, AccessoryValue, ProductDetailData } from '#/rules/menu/productDetail';
import { useLang, useStores } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { menuTexts } from '#/texts/menu';
import { AddOnDrinks, type ChosenDrink, materialMax } from './AddOnDrinks';
import { ChoiceGroup } from './ChoiceGroup';
import { ProductComments } from './ProductComments';
import { placementOf, type SheetRoom } from './placement';

/** On the menu, or for a part of a combo meal. */
type SheetType = 1 | 2;

interface Props {
  productDetail: ProductDetailData;
  showType?: SheetType;
  /** The host has the product's details. */
  dataLoaded?: boolean;
  /** The answer that brought none. */
  failure?: ApiResponse;
  retry?: () => void;
  isParty?: boolean;
  /** Where the chosen SKU's pictures begin; null: stay. */
  imgIndex?: number | null;
  onAccessoryItemAction: (group: AccessoryGroup, value: AccessoryValue) => void;
  onCloseSelectSpecAction: () => void;
  onChangeSwiperCurrent?: () => void;
  onShareAction?: () => void;
  onComboConfirmSelect?: () => void;
  /** Drinks in the bag that an add-on could go into, and those that this one goes into. */
  drinks?: IShoppingBagItem[];
  fittingDrinks?: ReadonlySet<string>;
}

const galleryHeight = 190;
const cardWidth = 335;
const noDrinks: IShoppingBagItem[] = [];
const noKeys: ReadonlySet<string> = new Set();

const toast = (title?: string) => void UiFeedback.showToast({ title: title ?? '' });

/** The card on which a customer chooses how they like a product, and how many. A new one for each opening. */
export const SelectSpecificationView = observer((props: Props) => {
  const { productDetail: detail, showType = 1, dataLoaded = false, isParty = false } = props;
  const { drinks = noDrinks, fittingDrinks = noKeys } = props;
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const bag = bags.bagOf(isParty);
  const [quantity, setQuantity] = useState(1);
  const [drink, setDrink] = useState<ChosenDrink | null>(null);
  const [openedAt] = useState(Date.now);
  const isDone = useRef(false);
  const isMenu = showType === 1;
  // A set has one price only, and that holds the tax.
  const isUntaxed = isMenu && bags.isShowUnIncludeTaxPrice;

  const isAddOn = detail.supportReverseElection;
  /** 1: the add-on goes into the bag by itself, 2: into a drink. */
  const metaType = isAddOn
    ? (detail.accessoryList
        .flatMap(({ value }) => value)
        .find(({ selected, meta_type }) => selected && meta_type)?.meta_type ?? 0)
    : 0;
  const needsDrink = isMenu && metaType === 2 && !drink;
  const redemption = redemptionOf(detail);

  const canBeMade =
    bags.shopIsInService || (bags.shopIsBusyButForPreMade && detail.isPreMade === 1);
  const canOrder =
    dataLoaded &&
    detail.productId !== 0 &&
    detail.hasStock &&
    canBeMade &&
    !bags.shopIsOnlyTakeaway;

  const report = (name: typeof IEventName.GOODS_ADD | typeof IEventName.GOODS_REMOVE) => {
    const data = goodsFields(entryOf(detail, { quantity }), bags.buyWay);
    track(name, '规格弹窗加减', data);
  };
  const reportSeen = () =>
    Analytics.postUserBase({
      type: 'show',
      data: {
        eventId: '1.3.6.1',
        goodsid: detail.productId,
        enterTime: openedAt,
        leaveTime: Date.now(),
      },
    });

  const add = () => {
    if (redemption) return;
    if (drink && quantity + addOnsOf(drink.uniqueId).length >= materialMax) {
      return toast(texts.index_materials_tips_restrict);
    }
    setQuantity(quantity + 1);
    report(IEventName.GOODS_ADD);
  };
  const remove = () => {
    setQuantity(Math.max(1, quantity - 1));
    report(IEventName.GOODS_REMOVE);
  };

  const tapValue = (group: AccessoryGroup, value: AccessoryValue) => {
    if (isAddOn && value.meta_type === 1) setDrink(null);
    if (isAddOn && value.meta_type === 2 && !drinks.length) return toast(texts.index_toast_tips_a);
    if (!value.invalid) return props.onAccessoryItemAction(group, value);
    if (value.incompatible) toast(texts.index_conflicting_attributes);
  };

  const tapDrink = (tapped: ChosenDrink) => {
    if (addOnsOf(tapped.uniqueId).length + quantity > materialMax) {
      return toast(texts.index_materials_tips_restrict);
    }
    if (metaType === 1) return;
    if (!fittingDrinks.has(tapped.uniqueId)) return toast(texts.index_reverse_election_tip);
    const isSame = drink?.uniqueId === tapped.uniqueId && drink.unit === tapped.unit;
    setDrink(isSame ? null : tapped);
  };

  const close = () => {
    props.onCloseSelectSpecAction();
    reportSeen();
  };

  const addProductToBagAction = () => {
    // A second tap can come before the sheet is gone.
    if (!canOrder || isDone.current) return;
    if (needsDrink) return toast(texts.index_toast_tips_b);
    if (drink && !fittingDrinks.has(drink.uniqueId)) return toast(texts.index_reverse_election_tip);
    isDone.current = true;
    const { memberActivities } = bag.activities;
    const entry = entryOf(detail, { quantity, shopId: bags.shop.id }, memberActivities);
    props.onCloseSelectSpecAction();
    // The sheet is gone before the bag is drawn anew.
    setTimeout(() => {
      if (!drink) bag.select(entry.uniqueId);
      const way = drink ? { selectedType: 'RE' as const, pIds: [drink.uniqueId] } : {};
      bags.changeShoppingBagItem(memberActivities, entry.uniqueId, quantity, entry, {
        ...way,
        isParty,
      });
      if (redemption) {
        bag.offers.setIsOpen(false);
        bags.toggleDetail(isParty);
      }
      const data = { ...goodsFields(entry, bags.buyWay), buyQuantity_var: quantity };
      track(IEventName.ADD_TO_BAG, '加入购物袋', data);
      Analytics.postUserBase({
        type: 'click',
        data: {
          eventId: '1.3.6.7',
          goodsid: detail.productId,
          catid: detail.categoryId,
          skunum: quantity,
        },
      });
      reportSeen();
    });
  };

  const isBlocked = !canOrder || needsDrink;
  return (
    <Card
      groups={detail.accessoryList.length}
      isSoldOutForever={detail.isSoldOutForever !== 0}
      hasDrinks={isAddOn && drinks.length > 0}
      isLoading={!dataLoaded}
      failure={props.failure}
      retry={props.retry}
      onClose={close}
    >
      <View style={styles.gallery}>
        {dataLoaded ? (
          <Gallery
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
            <Icon src="/img/index/menupopup_btn_share_normal.png" style={styles.button} />
          </Tappable>
        ) : null}
      </View>

      <ScrollView style={styles.body} contentContainerStyle={styles.content}>
        <View style={styles.nameLine}>
          <Text role="heading" style={styles.name}>
            {detail.name}
          </Text>
          {detail.nameImage ? <Icon src={detail.nameImage} style={styles.nameImage} /> : null}
          {detail.showTrademark ? (
            <Icon src="/img/common/brand-icon.png" style={styles.brand} />
          ) : null}
        </View>
        <Labels detail={detail} noDelivery={texts.index_no_support_delivery} />
        {detail.description ? (
          <>
            <Text style={styles.caption}>{texts.index_tea_description}</Text>
            <Text style={styles.description}>{wholeWords(detail.description)}</Text>
          </>
        ) : null}
        {detail.accessoryList.map((group) => (
          <ChoiceGroup
            key={`${group.type}${group.id}`}
            group={group}
            isUntaxed={isUntaxed}
            onPress={tapValue}
          />
        ))}
        {isMenu && isAddOn && drinks.length ? (
          <AddOnDrinks
            drinks={drinks}
            fitting={fittingDrinks}
            isAlone={metaType === 1}
            chosen={drink}
            onPress={tapDrink}
          />
        ) : null}
        <ProductComments productId={detail.productId} />
      </ScrollView>

      {isMenu && detail.isSoldOutForever !== 0 ? null : (
        <View style={styles.footer}>
          <View style={styles.sum}>
            <View style={styles.words}>
              <Price detail={detail} isUntaxed={isUntaxed} />
              <Text numberOfLines={isMenu ? 2 : undefined} style={styles.attributes}>
                {optionsText(detail.attributeStr)}
              </Text>
            </View>
            {isMenu ? (
              <View style={isBlocked && styles.blocked}>
                <AdderSubtracter
                  of={detail.name}
                  count={quantity}
                  invalid={isBlocked}
                  minusImg={picture('round_minus')}
                  addImg={picture(redemption ? 'round_add_disabled' : 'round_add_normal')}
                  onMinusAction={remove}
                  onAddAction={add}
                />
              </View>
            ) : null}
          </View>
          <Button
            text={
              isMenu
                ? detail.hasStock
                  ? texts.index_add_to_cart
                  : texts.index_sold_out
                : texts.combo_meal_confirm_order
            }
            aria-disabled={isBlocked}
            style={isBlocked && styles.blocked}
            onPress={isMenu ? addProductToBagAction : props.onComboConfirmSelect}
          />
        </View>
      )}
    </Card>
  );
});

const picture = (name: string) => placeholderPicture.replace('icon_placeholder', name);

interface CardProps extends SheetRoom, Pick<Props, 'failure' | 'retry'> {
  onClose: () => void;
  children: ReactNode;
}

/** Zooms in, takes its place, and shows grey lines until there is something to read. */
const Card = observer(({ failure, retry, onClose, children, ...room }: CardProps) => {
  const { top, bottom } = placementOf(room, useSafeAreaInsets());
  const zoom = useRef(new Animated.Value(0)).current;
  const veil = useRef(new Animated.Value(1)).current;
  const inset = useRef(new Animated.ValueXY({ x: top, y: bottom })).current;
  const { isLoading } = room;
  const [isVeiled, setIsVeiled] = useState(isLoading);

  useEffect(() => {
    const end = { toValue: 1, duration: 200, useNativeDriver: false };
    Animated.timing(zoom, end).start();
  }, [zoom]);
  useEffect(() => {
    const easing = Easing.inOut(Easing.ease);
    const move = { toValue: { x: top, y: bottom }, duration: 300, easing, useNativeDriver: false };
    Animated.timing(inset, move).start();
  }, [inset, top, bottom]);
  useEffect(() => {
    if (isLoading) return;
    const away = { toValue: 0, duration: 200, useNativeDriver: false };
    Animated.timing(veil, away).start(() => setIsVeiled(false));
  }, [veil, isLoading]);

  const points = { inputRange: [0, 750], outputRange: [0, scalePx2dp(750)] };
  return (
    <Animated.View
      style={[
        styles.card,
        {
          top: inset.x.interpolate(points),
          bottom: inset.y.interpolate(points),
          transform: [{ scale: zoom.interpolate({ inputRange: [0, 1], outputRange: [0.9, 1] }) }],
          // It can be seen from its first frame: the tap is answered at once.
          opacity: zoom.interpolate({ inputRange: [0, 1], outputRange: [0.6, 1] }),
        },
      ]}
    >
      {children}
      {isVeiled ? (
        <Animated.View
          aria-busy
          style={[styles.veil, { opacity: veil }, !isLoading && styles.letsThrough]}
        >
          <View style={styles.greyPicture} />
          <View style={styles.greyLine} />
          <View style={[styles.greyLine, styles.shortLine]} />
          {isLoading && retry ? (
            <View style={styles.waiting}>
              <AskAgain hasFailed={!!failure} reason={reasonOf(failure)} retry={retry} />
            </View>
          ) : null}
        </Animated.View>
      ) : null}
      <Tappable aria-label={commonTexts.close} hitSlop={8} style={styles.close} onPress={onClose}>
        <Icon src="/img/index/round_close_btn.png" style={styles.button} />
      </Tappable>
    </Animated.View>
  );
});

interface GalleryProps {
  detail: ProductDetailData;
  imgIndex: number | null;
  onTurn?: () => void;
}

function Gallery({ detail, imgIndex, onTurn }: GalleryProps) {
  const { imagesList, images, imageURL, videos } = detail;
  const slides = imagesList.length ? imagesList : images;
  const swiper = useRef<SwiperHandle>(null);
  const slide = slideOf(imgIndex, videos);
  useEffect(() => {
    if (slide !== null) swiper.current?.scrollTo(slide);
  }, [slide]);

  if (!slides.length) {
    const uri = imageURL || placeholderPicture;
    return <Slide uri={uri} />;
  }
  const urls = slides.map(({ url }) => url).filter(Boolean);
  return (
    <SwiperAdapter
      ref={swiper}
      width={u(cardWidth)}
      height={u(galleryHeight)}
      autoplay
      circular
      indicatorDots
      indicatorActiveColor={colors.gold}
      current={slide ?? 0}
      onChange={onTurn}
    >
      {slides.map(({ id, url }, index) => (
        <Tappable
          key={`${id}-${url}`}
          aria-label={`${detail.name} ${index + 1} / ${slides.length}`}
          onPress={() => urls.length && void previewImage({ urls, currentUrl: url })}
        >
          <Slide uri={url || placeholderPicture} />
        </Tappable>
      ))}
    </SwiperAdapter>
  );
}

/** The whole product. Its ground goes on beside it: there the picture's edges are drawn out. */
const Slide = ({ uri }: { uri: string }) => (
  <View style={styles.picture}>
    <View style={[styles.side, { left: 0 }]}>
      <Image style={[styles.edge, { right: 0 }]} source={{ uri }} alt="" resizeMode="stretch" />
    </View>
    <View style={[styles.side, { right: 0 }]}>
      <Image style={[styles.edge, { left: 0 }]} source={{ uri }} alt="" resizeMode="stretch" />
    </View>
    <Image style={styles.picture} source={{ uri }} alt="" resizeMode="contain" />
  </View>
);

function Labels({ detail, noDelivery = '' }: { detail: ProductDetailData; noDelivery?: string }) {
  const labels = [
    ...detail.labels,
    ...(detail.supportTakeaway ? [] : [{ id: 10086, name: noDelivery, label_color: colors.gold }]),
  ];
  if (!labels.length) return null;
  return (
    <View style={styles.labels}>
      {labels.map(({ id, name, label_color: color = colors.gold }) => (
        <Text key={id} style={[styles.label, { backgroundColor: `${color}2E` }]}>
          {name}
        </Text>
      ))}
    </View>
  );
}

const Price = observer(
  ({ detail, isUntaxed }: { detail: ProductDetailData; isUntaxed: boolean }) => {
    const texts = useLang('index');
    const { shoppingBagStore: bags } = useStores();
    const { paid, regular, reduced } = unitPrice(detail.price, isUntaxed ? 'none' : 'inShop');
    return (
      <View style={styles.prices}>
        <Text style={styles.price}>{bags.money(paid)}</Text>
        {reduced === undefined ? null : <Text style={styles.struck}>{bags.money(regular)}</Text>}
        {bags.isShowUnIncludeTaxPrice ? (
          <Text style={styles.note}>
            ({isUntaxed ? texts.index_unInclude_tax_price : menuTexts.includeTaxPrice})
          </Text>
        ) : null}
      </View>
    );
  },
);

const styles = createStyles({
  card: {
    position: 'absolute',
    left: 20,
    width: cardWidth,
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  gallery: { height: galleryHeight, backgroundColor: colors.ground },
  picture: { width: cardWidth, height: galleryHeight },
  side: {
    position: 'absolute',
    width: (cardWidth - galleryHeight) / 2 + 1,
    height: galleryHeight,
    overflow: 'hidden',
  },
  // Mirrored, so that edge meets edge.
  edge: { position: 'absolute', width: 1500, height: galleryHeight, transform: [{ scaleX: -1 }] },
  share: { position: 'absolute', top: 12, left: 12 },
  close: { position: 'absolute', top: 12, right: 12 },
  button: { width: 28, height: 28 },
  body: { flex: 1 },
  content: { paddingHorizontal: 16, paddingTop: 14, paddingBottom: 20 },
  nameLine: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 4 },
  name: type.heading,
  nameImage: { width: 36, height: 16 },
  brand: { width: 14, height: 14 },
  labels: { marginTop: 8, flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  label: {
    ...type.mark,
    paddingHorizontal: 5,
    paddingVertical: 2,
    borderRadius: 3,
    overflow: 'hidden',
    color: colors.text,
  },
  caption: { ...type.text, marginTop: 14, color: colors.quiet },
  description: { ...type.text, marginTop: 4 },
  footer: {
    paddingHorizontal: 16,
    paddingTop: 10,
    paddingBottom: 14,
    gap: 10,
    borderTopWidth: 0.5,
    borderTopColor: colors.line,
  },
  sum: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1 },
  prices: { flexDirection: 'row', alignItems: 'baseline', flexWrap: 'wrap', gap: 6 },
  price: type.heading,
  struck: { ...type.note, textDecorationLine: 'line-through' },
  note: type.mark,
  attributes: { ...type.note, marginTop: 2 },
  blocked: { opacity: 0.5 },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: '#fff', gap: 14 },
  letsThrough: { pointerEvents: 'none' },
  greyPicture: { height: galleryHeight, backgroundColor: colors.disabled },
  greyLine: { height: 18, marginHorizontal: 16, borderRadius: 4, backgroundColor: colors.disabled },
  shortLine: { width: 160 },
  // Below the toast that tells of the failure.
  waiting: { alignItems: 'center', gap: 14, paddingTop: 56, paddingHorizontal: 16 },
});
