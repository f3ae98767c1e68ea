import { observer } from 'mobx-react-lite';
import { useCallback, useRef, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { createStyles, textScale, u } from '#/framework/units';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { wholeWords } from '#/lang/wholeWords';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import type { MenuCategoryEntry } from '#/rules/menu/menuData';
import { heightOf } from '../head/menuTop';
import { useMenuEvents } from '../menuEvents';
import { isLargeText } from './rowShape';

interface Props {
  menu: MenuCategoryEntry[];
  /** How far the column can slide down and out of view, in points. */
  below?: number;
  onSwitch: (category: MenuCategoryEntry) => void;
}

/** Empty space at the end, because the bag bar covers the bottom of the column. */
const endHeight = 150;

/** The menu's categories. Taps here and the position of the product list move the highlight. */
export const CategoryMenu = observer(({ menu, below = 0, onSwitch }: Props) => {
  /** Null until a category is chosen: the first one is highlighted. */
  const [selected, setSelected] = useState<number | null>(null);
  const scroller = useRef<ScrollView>(null);
  const places = useRef(new Map<number, number>());
  const height = useRef(0);

  const latest = useRef(onSwitch);
  latest.current = onSwitch;
  const follow = (id: number) => {
    setSelected(id);
    const top = places.current.get(id);
    if (top === undefined) return;
    scroller.current?.scrollTo({ y: Math.max(0, top - height.current / 3) });
  };
  useMenuEvents({
    [eventNames.categoryLinkageId]: follow,
    [eventNames.maiZengAnchor]: (id) => {
      const category = menu.find((entry) => entry.id === id);
      if (category) onSwitch(category);
      follow(id);
    },
    [eventNames.resetMenuList]: () => setSelected(null),
  });

  const place = useCallback((id: number, top: number) => {
    places.current.set(id, top);
  }, []);
  const press = useCallback((category: MenuCategoryEntry) => {
    latest.current(category);
    setSelected(category.id);
  }, []);

  return (
    <ScrollView
      ref={scroller}
      role="tablist"
      style={styles.column}
      showsVerticalScrollIndicator={false}
      onLayout={({ nativeEvent }) => {
        height.current = nativeEvent.layout.height;
      }}
    >
      {menu.map((category, index) => (
        <Category
          key={category.id}
          category={category}
          isSelected={selected === null ? index === 0 : selected === category.id}
          onPlace={place}
          onPress={press}
        />
      ))}
      <View style={{ height: below + u(endHeight) }} />
    </ScrollView>
  );
});

interface CategoryProps {
  category: MenuCategoryEntry;
  isSelected: boolean;
  onPlace: (id: number, top: number) => void;
  onPress: (category: MenuCategoryEntry) => void;
}

/** A component of its own, so that a moving highlight rerenders only two categories. */
const Category = observer(({ category, isSelected, onPlace, onPress }: CategoryProps) => {
  const { id, name, bgColor, categoryImageUrl } = category;
  const corner = cornerOf(category);
  return (
    <Tappable
      role="tab"
      aria-selected={isSelected}
      aria-label={corner ? `${name} ${corner.text}` : name}
      style={[
        styles.category,
        !!corner && [styles.withCorner, { paddingTop: u(heightOf(14, 5)) }],
        isLargeText(textScale()) && styles.large,
        isSelected && styles.selected,
        !!bgColor && { backgroundColor: bgColor },
      ]}
      onLayout={({ nativeEvent }) => onPlace(id, nativeEvent.layout.y)}
      onPress={() => onPress(category)}
    >
      {isSelected ? <View style={styles.bar} /> : null}
      {corner ? (
        <Text
          numberOfLines={1}
          maxFontSizeMultiplier={1.5}
          style={[styles.corner, { color: corner.color, backgroundColor: corner.ground }]}
        >
          {corner.text}
        </Text>
      ) : null}
      {categoryImageUrl ? <PlainImage style={styles.picture} uri={categoryImageUrl} /> : null}
      <Text
        style={[
          styles.name,
          LangStore._lang === 'ja-JP' && styles.dense,
          isSelected && styles.selectedName,
        ]}
      >
        {wholeWords(name, true)}
      </Text>
    </Tappable>
  );
});

/** The category's own label, or else its member discount. */
function cornerOf({ label, isShowMemberActivity, activityName, hasStock }: MenuCategoryEntry) {
  if (label?.type === 1) {
    return { text: label.name, color: label.label_color, ground: `${label.label_color}33` };
  }
  return isShowMemberActivity && activityName && hasStock
    ? { text: activityName, color: '#fff', ground: '#F66767' }
    : null;
}

const styles = createStyles({
  column: {
    flex: 1,
    backgroundColor: colors.ground,
    // In a browser, scrolling past the end would move the products.
    ...({ overscrollBehavior: 'contain' } as object),
  },
  category: {
    minHeight: 56,
    paddingHorizontal: 6,
    paddingVertical: 12,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
  },
  /** Room for five large Chinese letters in a line. */
  large: { paddingHorizontal: 1 },
  withCorner: { paddingBottom: 11 },
  selected: { backgroundColor: '#fff' },
  bar: {
    position: 'absolute',
    left: 0,
    top: 14,
    bottom: 14,
    width: 4,
    borderRadius: 2,
    backgroundColor: colors.gold,
  },
  corner: {
    position: 'absolute',
    top: 0,
    right: 0,
    maxWidth: '100%',
    lineHeight: 14,
    paddingHorizontal: 4,
    borderBottomLeftRadius: 6,
    fontSize: 9,
    overflow: 'hidden',
  },
  picture: { width: 18, height: 18 },
  name: { ...type.note, color: colors.text, textAlign: 'center' },
  /** Small enough for the longest Japanese words. */
  dense: { marginHorizontal: -1, fontSize: 11 },
  selectedName: { fontWeight: '600', color: colors.ink },
});
