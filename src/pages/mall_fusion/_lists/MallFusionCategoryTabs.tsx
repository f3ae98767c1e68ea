import { observer } from 'mobx-react-lite';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles, u } from '#/framework/units';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';

export interface MallCategoryTab {
  id: number | string;
  category: string;
}

export const tabsHeight = () => u(52);

interface Props {
  dataSource: readonly MallCategoryTab[];
  selected: string;
  onSelectTabAction: (id: string) => void;
  /** Scroll position, which is kept when the tabs are drawn in another place. */
  moved: { current: number };
}

/** Category tabs in one row. Scrolls to the chosen one. */
export const MallFusionCategoryTabs = observer((props: Props) => {
  const { dataSource, selected, onSelectTabAction, moved } = props;
  const scroller = useRef<ScrollView>(null);
  const width = useRef(0);
  const places = useRef(new Map<string, { x: number; width: number }>()).current;

  useLayoutEffect(() => {
    scroller.current?.scrollTo({ x: moved.current, animated: false });
  }, [moved]);

  const reveal = (id: string) => {
    const place = places.get(id);
    if (!place || !width.current) return;
    const isInView =
      place.x >= moved.current && place.x + place.width <= moved.current + width.current;
    if (!isInView) scroller.current?.scrollTo({ x: place.x - (width.current - place.width) / 2 });
  };
  const latest = useRef(reveal);
  latest.current = reveal;
  useEffect(() => latest.current(selected), [selected]);

  return (
    <ScrollView
      ref={scroller}
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      // A tap on the status bar should scroll the goods, not the tabs.
      scrollsToTop={false}
      scrollEventThrottle={16}
      style={styles.strip}
      contentContainerStyle={styles.tabs}
      onScroll={({ nativeEvent }) => {
        moved.current = nativeEvent.contentOffset.x;
      }}
      onLayout={({ nativeEvent }) => {
        width.current = nativeEvent.layout.width;
      }}
      onContentSizeChange={() => reveal(selected)}
    >
      {dataSource.map(({ id, category }) => {
        const isSelected = String(id) === selected;
        return (
          <Tappable
            key={id}
            role="tab"
            aria-selected={isSelected}
            aria-label={category}
            style={styles.tab}
            onLayout={({ nativeEvent }) => places.set(String(id), nativeEvent.layout)}
            onPress={() => onSelectTabAction(String(id))}
          >
            <Text numberOfLines={1} style={[styles.name, isSelected && styles.selected]}>
              {category}
            </Text>
            {isSelected ? <View style={styles.bar} /> : null}
          </Tappable>
        );
      })}
    </ScrollView>
  );
});

const styles = createStyles({
  strip: { flexGrow: 0, height: 52, backgroundColor: '#fff' },
  tabs: { paddingHorizontal: 16, gap: 32 },
  tab: { height: 52, maxWidth: 180, justifyContent: 'center' },
  name: { ...type.text, fontSize: 15 },
  selected: { ...type.item, fontWeight: '600' },
  bar: {
    position: 'absolute',
    bottom: 8,
    alignSelf: 'center',
    width: 20,
    height: 2,
    borderRadius: 1,
    backgroundColor: colors.gold,
  },
});
