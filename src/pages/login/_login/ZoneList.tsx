import { observer } from 'mobx-react-lite';
import { useMemo, useRef } from 'react';
import { SectionList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Zone, ZoneSection } from '#/api/records/agreement';
import { colors } from '#/config/colors';
import { PageScroll } from '#/framework/PageScroll';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useStores } from '#/store/context';

interface Props {
  data: ZoneSection[];
  onSelect: (code: number) => void;
}

const headingHeight = 30;
const rowHeight = 50;

const nameFields: Record<string, 'zh' | 'zh_hk' | 'en'> = {
  'zh-HK': 'zh_hk',
  'zh-MO': 'zh_hk',
  'en-US': 'en',
};

/**
 * Heights and offsets of all rows. The list counts a footer for each section, which has no height
 * here.
 */
function layoutOf(sections: ZoneSection[]) {
  const lengths = sections.flatMap(({ data }) => [headingHeight, ...data.map(() => rowHeight), 0]);
  let offset = 0;
  return lengths.map((length, index) => {
    const row = { length, offset, index };
    offset += length;
    return row;
  });
}

/** Countries in sections, with an index at the side to jump to one. */
export const ZoneList = observer(({ data, onSelect }: Props) => {
  const { user } = useStores();
  const { bottom } = useSafeAreaInsets();
  const list = useRef<SectionList<Zone, ZoneSection>>(null);
  const layout = useMemo(() => layoutOf(data), [data]);
  const name = nameFields[user.lang] ?? 'zh';
  if (!data.length) return null;

  const jump = (sectionIndex: number) =>
    list.current?.scrollToLocation({ sectionIndex, itemIndex: 0, animated: false });

  return (
    <View style={styles.room}>
      <SectionList<Zone, ZoneSection>
        ref={list}
        renderScrollComponent={(scroll) => <PageScroll {...scroll} />}
        sections={data}
        extraData={name}
        initialNumToRender={20}
        stickySectionHeadersEnabled
        keyExtractor={({ code }, place) => `${code}-${place}`}
        getItemLayout={(_, index) => layout[index] ?? { length: 0, offset: 0, index }}
        renderSectionHeader={({ section }) => (
          <View style={styles.heading}>
            <Text maxFontSizeMultiplier={1.4} style={styles.category}>
              {section.category}
            </Text>
          </View>
        )}
        renderItem={({ item }) => (
          <Tappable style={styles.row} onPress={() => onSelect(item.code)}>
            <Text numberOfLines={1} style={styles.name}>
              {item[name] || item.zh}
            </Text>
            <Text style={styles.code}>+{item.code}</Text>
          </Tappable>
        )}
      />
      <View style={[styles.index, { bottom }]}>
        {data.slice(1).map(({ category }, place) => (
          <Tappable
            key={category}
            aria-label={category}
            style={styles.letter}
            onPress={() => jump(place + 1)}
          >
            <Text maxFontSizeMultiplier={1.2} style={styles.letterText}>
              {category}
            </Text>
          </Tappable>
        ))}
      </View>
    </View>
  );
});

/** Sizes in points, which don't scale with the window. */
const styles = StyleSheet.create({
  room: { flex: 1 },
  heading: {
    height: headingHeight,
    justifyContent: 'center',
    paddingHorizontal: 24,
    backgroundColor: '#fff',
  },
  category: { ...type.label, color: colors.link },
  row: {
    height: rowHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingLeft: 24,
    paddingRight: 48,
  },
  name: { ...type.item, flex: 1 },
  code: { ...type.text, fontVariant: ['tabular-nums'] },
  index: { position: 'absolute', top: 0, right: 0, justifyContent: 'center' },
  letter: { flexShrink: 1, height: 22, width: 36, alignItems: 'center', justifyContent: 'center' },
  letterText: { ...type.note, fontWeight: '600', color: colors.link },
});
