import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { asksForLogin } from '#/api/client';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { useIsPageInView } from '#/framework/shown';
import { keyInView } from '#/framework/stack';
import { createStyles } from '#/framework/units';
import { WhenLong } from '#/kit/AskAgain';
import { EmptyList } from '#/kit/EmptyList';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { PagedList } from '#/kit/PagedList';
import { Spinner } from '#/kit/Spinner';
import { useLang, useStores } from '#/store/context';
import { MallFusionGridCard, MallFusionListCard, sideBySide } from '../_goods/GoodsCards';
import { GoodsChoice } from './GoodsChoice';
import { GoodsPlace, rowHeight } from './GoodsPlace';
import { GoodsTiles } from './GoodsSkeleton';
import { type MallCategoryTab, MallFusionCategoryTabs } from './MallFusionCategoryTabs';
import { MallFusionFilterBar } from './MallFusionFilterBar';

interface Props {
  /** At least one category. */
  tabs: readonly MallCategoryTab[];
  /** Draws the content above the goods. It has to include `menu`, the tabs and orders. */
  header: (menu: ReactNode) => ReactNode;
  /** The first request has finished, successfully or not. */
  onReady: () => void;
}

/** Category tabs with the goods of the chosen category. */
export const GoodsList = observer(({ tabs, header, onReady }: Props) => {
  const { mall_fusion_no_data, mall_fusion_scroll_to_down } = useLang('mall_fusion');
  const { user } = useStores();
  const [{ goods, place }] = useState(() => {
    const choice = new GoodsChoice(
      tabs.map(({ id }) => String(id)),
      `goods-${keyInView()}`,
    );
    return { goods: choice, place: new GoodsPlace(choice) };
  });
  useEffect(() => {
    void goods.load().then(onReady);
    return goods.forget;
  }, [goods, onReady]);

  const { list, isGrid } = goods;
  const { obstacle } = list;
  const shown = useRef(list);
  useLayoutEffect(() => {
    if (shown.current !== list) place.beginAgain();
    shown.current = list;
  }, [place, list]);
  const { length } = list.records;
  useLayoutEffect(() => {
    if (length) place.comeBack();
  }, [place, length]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each answer may be followed by the next question
  useEffect(() => goods.goOn(), [goods, list, length, list.isComplete]);

  const isInView = useIsPageInView();
  useEffect(() => {
    if (!isInView || !asksForLogin(obstacle?.code)) return;
    void user.checkLoginPipeline({ loginCallBack: () => void list.refresh() });
  }, [user, list, obstacle, isInView]);

  const moved = useRef(0);
  const strip = (
    <MallFusionCategoryTabs
      dataSource={tabs}
      selected={goods.categoryId}
      onSelectTabAction={(categoryId) => void goods.choose({ categoryId })}
      moved={moved}
    />
  );
  const menu = (
    <View onLayout={({ nativeEvent }) => place.measure({ tabs: nativeEvent.layout.y })}>
      <View style={styles.tabs}>
        <Pinned place={place} isHere={false}>
          {strip}
        </Pinned>
      </View>
      <MallFusionFilterBar goods={goods} />
    </View>
  );
  const height = rowHeight(isGrid);

  return (
    <View
      style={styles.page}
      onLayout={({ nativeEvent }) => place.measure({ window: nativeEvent.layout.height })}
    >
      <PagedList
        ref={place.scroller}
        list={list}
        contentContainerStyle={list.isComplete && { minHeight: place.leastHeight }}
        numColumns={2}
        columnWrapperStyle={isGrid ? [sideBySide, styles.tiles, { height }] : styles.lines}
        getItemLayout={(_, index) => ({ length: height, offset: index * height, index })}
        onScroll={({ nativeEvent }) => place.moveTo(nativeEvent.contentOffset.y)}
        renderItem={(entry) =>
          goods.isGrid ? (
            <MallFusionGridCard productInfo={entry} />
          ) : (
            <MallFusionListCard productInfo={entry} />
          )
        }
        ListHeaderComponent={
          <View
            style={styles.header}
            onLayout={({ nativeEvent }) => place.measure({ rows: nativeEvent.layout.height })}
          >
            {header(menu)}
          </View>
        }
        skeleton={isGrid ? <GoodsTiles /> : undefined}
        empty={
          <EmptyList picture="/img/mall_fusion/product_default_n.png" text={mall_fusion_no_data} />
        }
        end={
          <View style={styles.end}>
            <NoMoreLine text={mall_fusion_scroll_to_down} />
          </View>
        }
      />
      <Pinned place={place} isHere>
        <View style={styles.pinned}>{strip}</View>
      </Pinned>
      <Waiting goods={goods} />
    </View>
  );
});

interface PinnedProps {
  place: GoodsPlace;
  isHere: boolean;
  children: ReactNode;
}

/** The tabs are drawn in the page, or fixed above it once they would scroll out of view. */
const Pinned = observer(({ place, isHere, children }: PinnedProps) =>
  place.isPinned === isHere ? children : null,
);

/** Shown while other goods load. The delay avoids flicker, because most responses are fast. */
const Waiting = observer(({ goods }: { goods: GoodsChoice }) => {
  const { common_loading } = useLang('common');
  if (!goods.isWaiting) return null;
  return (
    <WhenLong patience={200}>
      <View role="status" aria-label={common_loading} style={styles.waiting}>
        <Spinner />
      </View>
    </WhenLong>
  );
});

const styles = createStyles({
  page: { flex: 1 },
  header: { paddingBottom: 12 },
  tabs: { height: 52, backgroundColor: '#fff' },
  pinned: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: layers.tip,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
  tiles: { alignItems: 'flex-start' },
  lines: { flexDirection: 'column', backgroundColor: '#fff' },
  /** Space at the end, so that the bag button doesn't cover the last goods. */
  end: { height: 108 },
  waiting: {
    position: 'absolute',
    top: '45%',
    alignSelf: 'center',
    zIndex: layers.notice,
    padding: 14,
    borderRadius: 28,
    backgroundColor: '#fff',
    boxShadow: '0 2px 12px rgba(0, 0, 0, 0.12)',
    pointerEvents: 'none',
  },
});
