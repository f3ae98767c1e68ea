import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { type } from './type';

export const ZvTabHeight = 81;

interface Props<Tab extends { title?: string }> {
  tabList?: Tab[];
  current?: number;
  /** "between" spreads the titles over the width. */
  gravity?: 'left' | 'right' | 'between';
  /** Colour of the current title and its indicator. */
  selectedColor?: string;
  onClick?: (tab: Tab, index: number) => void;
}

/**
 * Milliseconds between taps. Longer than the slide of the panes, so that one ends before the next
 * begins.
 */
const pause = 500;

function Header<Tab extends { title?: string }>({
  tabList = [],
  current = 0,
  gravity = 'between',
  selectedColor = colors.ink,
  onClick,
}: Props<Tab>) {
  const lock = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(lock.current), []);

  const tap = (tab: Tab, index: number) => {
    if (lock.current) return;
    lock.current = setTimeout(() => {
      lock.current = undefined;
    }, pause);
    onClick?.(tab, index);
  };

  return (
    <View
      role="tablist"
      style={[styles.row, gravity === 'left' && styles.left, gravity === 'right' && styles.right]}
    >
      {tabList.map((tab, index) => {
        const selected = index === current;
        return (
          <Tappable
            // biome-ignore lint/suspicious/noArrayIndexKey: a tab is its place.
            key={index}
            role="tab"
            aria-selected={selected}
            hitSlop={{ left: 8, right: 8 }}
            style={styles.tab}
            onPress={() => tap(tab, index)}
          >
            <View style={styles.bar} />
            <Text
              numberOfLines={2}
              style={[styles.title, selected && [styles.selected, { color: selectedColor }]]}
            >
              {tab.title}
            </Text>
            <View style={[styles.bar, selected && { backgroundColor: selectedColor }]} />
          </Tappable>
        );
      })}
    </View>
  );
}

export const TabHeader = observer(Header) as typeof Header;

const styles = createStyles({
  row: {
    minHeight: 44,
    boxSizing: 'content-box',
    flexDirection: 'row',
    justifyContent: 'space-around',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
    backgroundColor: '#fff',
  },
  left: { justifyContent: 'flex-start', paddingLeft: 8 },
  right: { justifyContent: 'flex-end' },
  tab: { flexShrink: 1, marginHorizontal: 8, justifyContent: 'space-between' },
  bar: { height: 2 },
  title: { ...type.label, color: colors.quiet, textAlign: 'center' },
  selected: { fontWeight: '600' },
});
