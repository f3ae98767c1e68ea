import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useRef, useState } from 'react';
import { FlatList, Text, useWindowDimensions, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import type { ShopRecord } from '#/api/records/shop';
import { ShopMap, type ShopMarker } from '#/components/map/ShopMap';
import { ItemShop } from '#/components/shop/ItemShop';
import { ShopListSkeleton } from '#/components/shop/ShopListSkeleton';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles, u } from '#/framework/units';
import { AskAgain } from '#/kit/AskAgain';
import { BottomLine } from '#/kit/BottomLine';
import { FailedPage } from '#/kit/FailedPage';
import { Icon } from '#/kit/Icon';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { OutdatedNote } from '#/kit/OutdatedNote';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { menuTexts } from '#/texts/menu';
import type { AreaShops } from './AreaShops';
import type { ShopChoice } from './ShopChoice';

interface Props {
  list: AreaShops;
  choice: ShopChoice;
  onOpenSearchModal: () => void;
}

const mapHeight = 244;

const placeOf = ({ latitude, longitude }: ShopRecord) => ({
  latitude: Number(latitude),
  longitude: Number(longitude),
});

const markerOf = (shop: ShopRecord, isFocused: boolean): ShopMarker => ({
  ...placeOf(shop),
  id: shop.id,
  alpha: 1,
  iconPath: getSrc('/img/choose_store/icon-marker-default.png', -1),
  callout: { content: `${shop.name} >`, display: isFocused ? 'ALWAYS' : 'BYCLICK' },
});

type PartProps = Pick<Props, 'list' | 'choice'>;

/** Map of the listed shops, which customers can fold. */
const FoldingMap = observer(({ list, choice }: PartProps) => {
  const texts = useLang('index');
  const [isExpand, setIsExpand] = useState(true);
  const { shops = [], focused, centre } = list;
  const fold = isExpand ? texts.store_map_off : texts.store_map_open;
  const { height: windowHeight } = useWindowDimensions();
  const icon = isExpand ? 'menu_icon_shouqi_normal' : 'menu_icon_zhankai_normal';
  return (
    <>
      <ShopMap
        {...(centre && placeOf(centre))}
        height={isExpand ? Math.min(u(mapHeight), windowHeight * 0.35) : 0}
        markers={shops.map((shop) => markerOf(shop, shop === focused))}
        useGoogle={AppConfig.isSingapore(list.country)}
        onMarkerTap={(id) => list.lookAt(id)}
        onCalloutTap={(id) => {
          const shop = shops.find((one) => one.id === id);
          if (shop) choice.choose(shop);
        }}
      />
      <Tappable
        aria-expanded={isExpand}
        hitSlop={4}
        style={styles.fold}
        onPress={() => setIsExpand(!isExpand)}
      >
        <Text style={textStyles.note}>{fold}</Text>
        <Icon src={`/img/index/${icon}.png`} style={styles.arrow} />
      </Tappable>
    </>
  );
});

/** Rows that fill the window, with some to spare. */
const firstRows = 10;
/** Milliseconds until the list is asked again for the place of a row that it is drawing. */
const patience = 100;
/** A list that is out of view never finds out. */
const mostTries = 20;

const ShopRows = observer(({ list, choice }: PartProps) => {
  const { shops, selected, sought } = list;
  const rows = useRef<FlatList>(null);
  /** A list knows the place of a row only once it has drawn it and all rows above it. */
  const [drawn, setDrawn] = useState(firstRows);
  const tries = useRef(0);

  const seek = useCallback(() => {
    const index = list.shops?.findIndex(({ id }) => id === list.sought?.id) ?? -1;
    if (index >= 0) rows.current?.scrollToIndex({ index, viewOffset: 12 });
  }, [list]);
  useEffect(() => {
    tries.current = 0;
    if (sought) seek();
  }, [sought, seek]);

  const choose = useCallback(
    (shop: ShopRecord, index: number) => {
      list.use();
      list.focus(shop, index);
      choice.choose(shop);
    },
    [list, choice],
  );

  return (
    <FlatList
      ref={rows}
      renderScrollComponent={(scroll) => <PageScroll {...scroll} />}
      initialNumToRender={drawn}
      onScrollToIndexFailed={({ index }) => {
        setDrawn(index + firstRows);
        tries.current += 1;
        if (tries.current < mostTries) setTimeout(seek, patience);
      }}
      style={styles.list}
      contentContainerStyle={styles.content}
      data={shops}
      keyExtractor={({ id }) => String(id)}
      onScroll={({ nativeEvent }) => nativeEvent.contentOffset.y > 0 && list.use()}
      ListEmptyComponent={shops ? <NoShop /> : <OnTheirWay retry={list.retry} />}
      ListFooterComponent={shops?.length ? <NoMoreLine /> : null}
      renderItem={({ item, index }) => (
        <ItemShop
          shop={item}
          index={index}
          // Unchanged for most rows, so that a tap redraws only two.
          selectIndex={index === selected ? index : -1}
          onItemClick={choose}
        />
      )}
    />
  );
});

/** Shops of an area on a map and in a list, with links to other areas and the search. */
export const TabSelectShop = observer(({ list, choice, onOpenSearchModal }: Props) => {
  const texts = useLang('index');
  const { found, area } = list;
  const retry = () => list.retry();
  const city = area?.city ?? menuTexts.defaultCity;
  const district = area?.district;
  const place =
    LangStore.template(district ? menuTexts.district : menuTexts.wholeCity, { city, district }) ||
    `${city} ${district ?? texts.store_all_district ?? '--'}`;
  return (
    <>
      <View style={styles.bar}>
        <Tappable hitSlop={10} style={styles.area} onPress={() => Navigator.to(list.areaPage)}>
          <Text numberOfLines={1} style={styles.areaText}>
            {place}
          </Text>
          <Icon src="/img/common/black_arrow_right.png" style={styles.arrow} />
        </Tappable>
        <Tappable hitSlop={8} style={styles.search} onPress={onOpenSearchModal}>
          <Icon src="/img/common/search-icon.png" style={styles.searchIcon} />
          <Text style={styles.searchText}>{texts.common_search}</Text>
        </Tappable>
      </View>
      {found.obstacle ? (
        <FailedPage reason={found.reason} retry={retry} />
      ) : (
        <>
          <FoldingMap list={list} choice={choice} />
          <ShopRows key={list.order} list={list} choice={choice} />
          {found.isOutOfDate && (
            <OutdatedNote
              reason={found.refusal}
              loadedAt={found.loadedAt}
              retry={() => list.renew()}
            />
          )}
        </>
      )}
    </>
  );
});

const OnTheirWay = ({ retry }: { retry: () => unknown }) => (
  <>
    <ShopListSkeleton count={3} />
    <View style={styles.waiting}>
      <AskAgain retry={retry} />
    </View>
  </>
);

const NoShop = observer(() => (
  <BottomLine
    height={u(280)}
    src={getSrc('/img/components/modal/modal_default_n.png')}
    imageStyle={styles.nothing}
    content={useLang('index').store_no_result}
  />
));

const styles = createStyles({
  bar: {
    height: 52,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    backgroundColor: '#fff',
  },
  area: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  areaText: { ...type.item, flexShrink: 1 },
  arrow: { width: 12, height: 12 },
  search: {
    height: 32,
    minWidth: 92,
    paddingHorizontal: 14,
    borderRadius: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    backgroundColor: colors.ground,
  },
  searchIcon: { width: 15, height: 15 },
  searchText: { ...type.text, color: colors.quiet },
  fold: {
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    backgroundColor: '#fff',
  },
  list: { flex: 1, backgroundColor: colors.ground },
  content: { paddingTop: 12 },
  waiting: { marginTop: 8, marginHorizontal: 32, alignItems: 'center', gap: 14 },
  nothing: { width: 116, height: 116 },
});
