import { observer } from 'mobx-react-lite';
import {
  type ReactNode,
  type Ref,
  startTransition,
  useCallback,
  useEffect,
  useImperativeHandle,
  useMemo,
  useReducer,
  useRef,
  useState,
} from 'react';
import {
  Animated,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  type ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { type AppEventPayloads, AppEvents } from '#/adapter/appEvents';
import { tell } from '#/adapter/feedback';
import { track } from '#/api/analytics';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { eventNames } from '#/config/names';
import { useIsPageInView } from '#/framework/shown';
import { createStyles, u } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { PlainView } from '#/platform/Plain';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import type { MenuCategoryEntry, MenuProductRow, MenuSection } from '#/rules/menu/menuData';
import { useLang, useStores } from '#/store/context';
import { type RedemptionPayload, showSelectSpecificationView } from '#/store/menu/menuProductCache';
import { useMenuEvents } from '../menuEvents';
import { CategoryMenu } from './CategoryMenu';
import { adsHeight, ListAds, type MenuAd } from './ListAds';
import {
  adsAnchor,
  anchorOf,
  cover,
  findAnchor,
  grow,
  heights,
  itemAt,
  type ListItem,
  type ListLayout,
  layOut,
} from './listLayout';
import { MenuProductItem } from './ProductItem';
import { categoriesWidth, edge, productsWidth } from './rowShape';

interface Props {
  menu: MenuCategoryEntry[];
  products: MenuSection[];
  soldOutList: Record<number, MenuProductRow[]>;
  viewProductsAds: MenuAd[];
  /**
   * Content above the categories and products, which scrolls with them. `headHeight` is in points.
   */
  head?: ReactNode;
  headHeight?: number;
  onProductPositioning: (productId: number, anchor?: string) => void;
  isParty?: boolean;
}

/**
 * Milliseconds in which the list scrolls to a tapped category. The highlight ignores what it
 * passes.
 */
const jumpTime = 2000;

/**
 * Least height of the page's header and tab bar in points. They leave the list less than the window.
 */
const barsHeight = 100;

/** Milliseconds without movement after which the list counts as resting. */
const restAfter = 150;

/**
 * Browsers keep the categories in view by sticky positioning, because a script would lag a frame
 * behind.
 */
const isBrowser = Platform.OS === 'web';

/** Least space below the last product, because the bag bar covers the end of the list. */
const endHeight = 110;

/**
 * Ads that arrive after the menu wait until the customer has left the page at the top of the list.
 * Otherwise, they would move products away under the finger, or from where the customer has left them.
 */
function useSteadyAds(latest: MenuAd[], isScrolled: () => boolean) {
  const isInView = useIsPageInView();
  const [ads, setAds] = useState(latest);
  const canMove = !isInView && !isScrolled();
  if (latest !== ads && (canMove || adsHeight(latest) === adsHeight(ads))) setAds(latest);
  return ads;
}

/** The menu, with categories on the left and their products on the right. */
export const MenuProductList = observer((props: Props) => {
  const { menu, products, soldOutList } = props;
  const { head, headHeight: top = 0, isParty = false } = props;
  const { shoppingBagStore: bags } = useStores();
  const [unfolded, setUnfolded] = useState<ReadonlySet<number>>(new Set());
  const list = useRef<ScrollView>(null);
  const jumping = useRef(false);
  const seenCategory = useRef(0);
  const pending = useRef('');

  const texts = useLang('index');
  const { currency, shownTax, shopClosedAndSupportAppoint: isClosed } = bags;
  const { memberActivity: discount } = bags.bagOf(isParty).activities;
  const textScale = Math.max(1, useWindowDimensions().fontScale);
  const adsScale = productsWidth(textScale) / productsWidth(1);
  /** How far the list is scrolled, and the scale at which that was measured. */
  const scrolledTo = useRef({ distance: -top / u(1), unit: u(1) });
  const ads = useSteadyAds(props.viewProductsAds, () => scrolledTo.current.distance > 0);
  const headerHeight = adsHeight(ads) * adsScale;
  const layout = useMemo(
    () =>
      layOut({
        products,
        soldOutList,
        unfolded,
        headerHeight,
        setting: { texts, currency, shownTax, textScale, isClosed, discount },
      }),
    [
      products,
      soldOutList,
      unfolded,
      headerHeight,
      texts,
      currency,
      shownTax,
      textScale,
      isClosed,
      discount,
    ],
  );
  const moveItems = useRef<(distance: number) => void>(null);
  const [scrolled] = useState(() => new Animated.Value(0));
  // The phone moves the categories without React, which looks for a moving finger's button where it
  // last rendered them. After a scroll by finger, it renders them anew; iPhones skip that after others.
  const [, noteMoved] = useReducer((times: number) => times + 1, 0);
  /** Height of the list, in points. */
  const [height, setHeight] = useState(useWindowDimensions().height);
  const listEnd = layout.offsets.at(-1) ?? 0;
  const lastHeader = layout.items.findLastIndex(({ kind }) => kind === 'header');
  /** Space below the products, so that even the last category can scroll to the top. */
  const end = Math.max(endHeight, height / u(1) - listEnd + (layout.offsets[lastHeader] ?? 0));
  const { events } = AppEvents.getInstance();
  /** The shop's details unfold below `head`. */
  const isTelling = bags.isShowShopDetailInfo;
  useEffect(() => {
    if (isTelling) list.current?.scrollTo({ y: 0, animated: false });
  }, [isTelling]);

  /** Returns the category at the anchor. */
  const scrollTo = (anchor: string) => {
    const index = findAnchor(layout, anchor);
    const isTop = index < 0 || anchor === adsAnchor;
    const y = isTop ? 0 : top + u(layout.offsets[index] ?? 0);
    list.current?.scrollTo({ y, animated: true });
    return layout.items[index]?.section;
  };

  const selectSpecification = useCallback(
    (row: MenuProductRow, categoryName: string, payload?: RedemptionPayload) => {
      bags.bagOf(isParty).openProduct({ ...row, category_name: categoryName }, payload);
      const data = {
        goodsId_var: String(row.id),
        goodsName_var: row.name,
        fstCat_var: categoryName,
        buyWay_var: bags.buyWay,
      };
      track(IEventName.GOODS_CLICK, '点击商品', data);
    },
    [isParty, bags],
  );

  const fold = useCallback((id: number, isOpen?: boolean) => {
    setUnfolded((before) => {
      const after = new Set(before);
      if (isOpen ?? !before.has(id)) after.add(id);
      else after.delete(id);
      return after;
    });
  }, []);

  const goTo = (anchor: string) => {
    const section = scrollTo(anchor);
    if (!section) return;
    seenCategory.current = section.id;
    events.trigger(eventNames.categoryLinkageId, section.id);
  };

  const openSheet = (
    ...[productId, onSuccess, onError, payload]: AppEventPayloads['showSelectSpecEvent']
  ) => {
    const row = products.flatMap(({ data }) => data).find(({ id }) => id === Number(productId));
    if (!row) return onError?.();
    selectSpecification(row, row.category_name, payload);
    onSuccess?.();
  };

  useMenuEvents({
    [eventNames.resetMenuList]: () => props.onProductPositioning(0, adsAnchor),
    [eventNames.showSelectSpecEvent]: openSheet,
    [eventNames.rnOnProductPostioning]: (anchor) => anchor && goTo(anchor),
    [eventNames.openCategorySoldOutMore]: (place) => {
      fold(place.category_id, place.product_id ? true : undefined);
      if (place.product_id) pending.current = anchorOf(place.product_id, true);
    },
  });

  // A sold-out product can be scrolled to only after its category has unfolded.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the list has another layout.
  useEffect(() => {
    if (!pending.current) return;
    const anchor = pending.current;
    pending.current = '';
    goTo(anchor);
  }, [layout]);

  const switchMenu = (category: MenuCategoryEntry) => {
    if (!jumping.current) {
      jumping.current = true;
      setTimeout(() => {
        jumping.current = false;
      }, jumpTime);
    }
    seenCategory.current = category.id;
    scrollTo(anchorOf(category.id, false));
  };

  /** Keeps the same products in view when a phone is unfolded. */
  const stay = () => {
    const { distance, unit } = scrolledTo.current;
    if (unit === u(1)) return;
    scrolledTo.current.unit = u(1);
    list.current?.scrollTo({ y: top + u(distance), animated: false });
  };

  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    if (scrolledTo.current.unit !== u(1)) return;
    // Read once, because in a browser each access forces a layout.
    const { y } = nativeEvent.contentOffset;
    const distance = (y - top) / u(1);
    scrolledTo.current.distance = distance;
    moveItems.current?.(distance);
    if (jumping.current) return;
    // Browsers and phones round the place, so that a list can stop just before a category.
    const section = itemAt(layout, distance + 2)?.section;
    if (!section || section.id === seenCategory.current) return;
    seenCategory.current = section.id;
    events.trigger(eventNames.categoryLinkageId, section.id);
  };

  const { onProductPositioning } = props;
  const { index_search_no_goods: missing } = texts;
  const position = useCallback(
    (id: number, isProduct: boolean) => {
      if (isProduct) showSelectSpecificationView({ productId: id, onError: () => tell(missing) });
      // Without an anchor, the page first unfolds the category of a sold-out product.
      onProductPositioning(id, isProduct ? undefined : anchorOf(id, false));
    },
    [onProductPositioning, missing],
  );

  const place = { nativeEvent: { contentOffset: { y: scrolled } } };
  const belowHead = scrolled.interpolate({
    inputRange: [0, Math.max(1, top)],
    outputRange: [top, 0],
    extrapolate: 'clamp',
  });
  // iPhones put off a new `belowHead` until the list scrolls, or any animated value is set.
  const [nudge] = useState(() => new Animated.Value(0, { useNativeDriver: !isBrowser }));
  useEffect(() => nudge.setValue(top), [nudge, top]);

  const column = { width: u(categoriesWidth(textScale)) };
  const categories = <CategoryMenu menu={menu} below={top} onSwitch={switchMenu} />;

  return (
    <View style={styles.menu} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      {isBrowser ? null : (
        <Animated.View
          style={[styles.categories, column, { transform: [{ translateY: belowHead }] }]}
        >
          {categories}
        </Animated.View>
      )}
      <Animated.ScrollView
        ref={list}
        style={styles.list}
        onScroll={
          isBrowser ? follow : Animated.event([place], { useNativeDriver: true, listener: follow })
        }
        onContentSizeChange={stay}
        onMomentumScrollEnd={noteMoved}
        scrollEnabled={!isTelling}
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
      >
        {head}
        {isBrowser ? (
          <View style={[styles.sticky, column, { height, marginBottom: -height }]}>
            {categories}
          </View>
        ) : null}
        <View
          style={[styles.items, { marginLeft: column.width + u(edge), height: u(listEnd + end) }]}
        >
          <View style={[styles.ads, { transform: [{ scale: adsScale }] }]}>
            <ListAds ads={ads} onProductPositioning={position} />
          </View>
          <Items
            ref={moveItems}
            layout={layout}
            above={top / u(1)}
            isParty={isParty}
            onFold={fold}
            onSelect={selectSpecification}
          />
        </View>
      </Animated.ScrollView>
    </View>
  );
});

interface ItemProps {
  isParty: boolean;
  onFold: (category: number) => void;
  onSelect: (row: MenuProductRow, categoryName: string) => void;
}

interface ItemsProps extends ItemProps {
  layout: ListLayout;
  /** Height of what scrolls above the products. */
  above: number;
  /** Call this with the scroll distance of the list. */
  ref: Ref<(distance: number) => void>;
}

/**
 * Renders the visible items at once, and those around them step by step while the app is idle. All
 * positions are known in advance, so nothing is measured and new items don't move others.
 */
const Items = ({ layout, above, ref, ...props }: ItemsProps) => {
  const height = (useWindowDimensions().height - barsHeight) / u(1);
  const [span, setSpan] = useState({ from: 0, to: 0 });
  const top = useRef(-above);
  const isMoving = useRef(false);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(rest.current), []);

  const draw = () => {
    const view = { top: top.current, height };
    const covering = cover(layout, span, view);
    if (covering !== span) setSpan(covering);
    else startTransition(() => setSpan(grow(layout, span, view, isMoving.current)));
  };
  const latest = useRef(draw);
  latest.current = draw;
  // Each render triggers the next until nothing is missing.
  useEffect(draw, [layout, span, height]);
  useImperativeHandle(ref, () => (distance) => {
    top.current = distance;
    isMoving.current = true;
    clearTimeout(rest.current);
    rest.current = setTimeout(() => {
      isMoving.current = false;
      latest.current();
    }, restAfter);
    draw();
  });

  const { from, to } = cover(layout, span, { top: top.current, height });
  return (
    <PlainView role="list" style={styles.rows}>
      {layout.items.slice(from, to).map((item, index) => (
        <Item key={item.key} item={item} top={layout.offsets[from + index] ?? 0} {...props} />
      ))}
    </PlainView>
  );
};

const Item = observer(
  ({ item, top, isParty, onFold, onSelect }: ItemProps & { item: ListItem; top: number }) => {
    const { section, kind } = item;
    return (
      <PlainView role="listitem" style={[styles.item, { top: u(top), height: u(item.height) }]}>
        {kind === 'header' ? <SectionHeader section={section} /> : null}
        {kind === 'fold' ? <FoldSwitch item={item} onPress={onFold} /> : null}
        {kind === 'row' ? (
          <MenuProductItem
            product={item.row}
            shape={item.shape}
            categoryName={section.name}
            isParty={isParty}
            onSelectSpecAction={onSelect}
          />
        ) : null}
      </PlainView>
    );
  },
);

const SectionHeader = ({ section: { name, categoryAds } }: { section: MenuSection }) => (
  <View>
    <Text role="heading" numberOfLines={1} style={styles.category}>
      {name}
    </Text>
    {categoryAds.map(({ id, url }) => (
      <PlainImage key={id} style={styles.categoryAd} uri={url} resizeMode="contain" />
    ))}
  </View>
);

interface FoldProps {
  item: Extract<ListItem, { kind: 'fold' }>;
  onPress: (category: number) => void;
}

const FoldSwitch = observer(({ item, onPress }: FoldProps) => {
  const texts = useLang('index');
  const { isOpen, hidden, section } = item;
  return (
    <View style={styles.fold}>
      <Tappable aria-expanded={isOpen} style={styles.pill} onPress={() => onPress(section.id)}>
        <Text style={styles.pillText}>
          {isOpen
            ? texts.index_sold_hide
            : together(texts.index_sold_show, `(${together(hidden, texts.index_sold_uitl)})`)}
        </Text>
        <Icon src="/img/index/icon-d-gray.png" style={[styles.arrow, isOpen && styles.up]} />
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  menu: { flex: 1, overflow: 'hidden', backgroundColor: '#fff' },
  categories: { position: 'absolute', left: 0, top: 0, bottom: 0, zIndex: layers.tip },
  sticky: { position: 'sticky' as 'relative', top: 0, zIndex: layers.tip },
  // With a background, browsers don't create a layer for the texts of each row.
  list: { flex: 1, backgroundColor: '#fff' },
  items: { marginRight: edge },
  ads: { transformOrigin: 'left top' },
  // Lets taps through to the ads below.
  rows: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  item: { position: 'absolute', left: 0, right: 0 },
  category: { ...type.note, lineHeight: heights.header, fontWeight: '600', color: colors.text },
  categoryAd: { height: 82, marginBottom: 8, borderRadius: 8 },
  fold: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  pill: {
    width: '100%',
    maxWidth: 267,
    minHeight: 28,
    borderRadius: 14,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    backgroundColor: colors.ground,
  },
  pillText: { ...type.note, color: colors.text },
  arrow: { width: 10, height: 10 },
  up: { transform: [{ rotate: '180deg' }] },
});
