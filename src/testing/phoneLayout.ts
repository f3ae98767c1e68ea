import { act, screen } from '@testing-library/react-native';
import { Dimensions, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import * as yoga from 'yoga-layout/load';

/*
 * Phones lay out pages with Yoga, which differs from the CSS of browsers. This does so with what a test has rendered.
 */

type Element = ReturnType<typeof screen.toJSON>;

// Yoga loads itself with `fetch`, which each test replaces.
const loading = yoga.loadYoga().then(({ Config, Node }) => {
  // As React Native sets it up.
  const config = Config.create();
  config.setPointScaleFactor(3);
  config.setErrata(yoga.Errata.All);
  return () => Node.create(config);
});

const kinds: Record<string, object> = {
  alignContent: yoga.Align,
  alignItems: yoga.Align,
  alignSelf: yoga.Align,
  boxSizing: yoga.BoxSizing,
  display: yoga.Display,
  flexDirection: yoga.FlexDirection,
  flexWrap: yoga.Wrap,
  justifyContent: yoga.Justify,
  overflow: yoga.Overflow,
  positionType: yoga.PositionType,
};
const sides: [style: RegExp, setter: string, sides: object][] = [
  [/^margin(.*)/, 'setMargin', yoga.Edge],
  [/^padding(.*)/, 'setPadding', yoga.Edge],
  [/^border(.*)Width/, 'setBorder', yoga.Edge],
  [/^(?:inset|(left|top|right|bottom|start|end))$/, 'setPosition', yoga.Edge],
  [/^(?:gap|(row|column)Gap)$/, 'setGap', yoga.Gutter],
];

/** Yoga writes "flex-start" as FlexStart. */
const named = (word: string) =>
  word.replace(/(?:^|-)(.)/g, (_, letter: string) => letter.toUpperCase());

/** Calls `node.setMargin(Edge.Left, 8)` for `marginLeft: 8`, and `node.setWidth(8)` for `width: 8`. */
function setStyle(node: yoga.Node, style: string, value: unknown) {
  const setters = node as unknown as Record<string, (...values: unknown[]) => void>;
  for (const [pattern, setter, all] of sides) {
    const [found, side] = pattern.exec(style) ?? [];
    if (found) return setters[setter]?.(Reflect.get(all, named(side || 'all')), value);
  }
  const all = kinds[style];
  // Colours and the like have no setter.
  setters[`set${named(style)}`]?.(all ? Reflect.get(all, named(String(value))) : value);
}

const textOf = (node: Element): string =>
  typeof node === 'string' ? node : (node.children ?? []).map(textOf).join('');

/** About how large a text is. */
function sizeOf(text: string, style: TextStyle, room: number, mostLines = Infinity) {
  const { fontSize = 14, lineHeight = fontSize * 1.2 } = style;
  const widthOf = (letter: string) => (letter < '\u2e80' ? 0.55 : 1) * fontSize;
  let [width, lines] = [0, 0];
  for (const line of text.split('\n')) {
    const needed = [...line].reduce((sum, letter) => sum + widthOf(letter), 0);
    width = Math.max(width, Math.min(needed, room));
    lines += Math.max(1, Math.ceil(needed / Math.max(room, fontSize)));
  }
  return { width, height: Math.min(lines, mostLines) * lineHeight };
}

/** Returns the places of all elements. */
export async function layOut() {
  const create = await loading;
  const all: { node: yoga.Node; onLayout?: (event: object) => void; content?: string }[] = [];

  function build(element: Element, added?: StyleProp<TextStyle>, isInRow = false) {
    const { type, props, children } = element;
    const node = create();
    // Tests render lists without React Native's own styles.
    const isList = type === 'RCTScrollView';
    const flexDirection = props.horizontal ? 'row' : 'column';
    const list = { flexGrow: 1, flexShrink: 1, flexDirection, overflow: 'scroll' } as const;
    const style = StyleSheet.flatten<TextStyle>([isList && list, added, props.style]);
    const { position: positionType, ...others } = style;
    for (const [name, value] of Object.entries({ ...others, positionType }))
      if (value != null) setStyle(node, name, value);
    // React Native has a newer Yoga. This one forgets `minHeight` when it measures a column.
    if (style.flex && style.minHeight && !isInRow) setStyle(node, 'flexBasis', style.minHeight);

    if (style.display === 'none') return node;
    const isText = type === 'Text' || type === 'TextInput';
    const words = textOf(element) || props.value || props.placeholder || props['aria-label'] || '';
    // A picture may get its height once it has loaded. What begins outside the window is larger on purpose.
    const isChecked = style.height !== 0 && !(Number(style.left) < 0);
    const content = isChecked && (isText ? words : props.source?.[0]?.uri);
    all.push({ node, onLayout: props.onLayout, content });
    if (isText) {
      node.setMeasureFunc((width) =>
        sizeOf(words, style, Number.isNaN(width) ? Infinity : width, props.numberOfLines),
      );
      return node;
    }
    const inList = isList && [{ flexDirection } as const, props.contentContainerStyle];
    const isRow = !!style.flexDirection?.startsWith('row');
    for (const child of children ?? [])
      if (child.type !== 'RCTRefreshControl')
        node.insertChild(build(child, inList, isRow), node.getChildCount());
    return node;
  }

  const { width, height } = Dimensions.get('window');
  const root = build({ type: 'View', props: {}, children: [screen.toJSON()].flat() });
  root.calculateLayout(width, height, yoga.Direction.LTR);
  const places = all.map(({ node, ...one }) => ({ ...one, place: node.getComputedLayout() }));
  root.freeRecursive();
  return places;
}

/**
 * Tells elements their sizes, as a phone does. Returns the texts, pictures and fields that nobody could see there, or
 * that are wider than the window.
 */
export async function misfits() {
  let elements = await layOut();
  let told = '';
  // An element that knows its size may change that of others. Some pages need several rounds until all sizes stay.
  for (let round = 0; round < 20; round += 1) {
    const asking = elements.filter(({ onLayout }) => onLayout);
    const sizes = JSON.stringify(asking);
    if (sizes === told) break;
    told = sizes;
    await act(async () => {
      for (const { onLayout, place } of asking) {
        const layout = { ...place, x: place.left, y: place.top };
        onLayout?.({ persist() {}, nativeEvent: { layout } });
      }
    });
    elements = await layOut();
  }
  const most = Dimensions.get('window').width;
  return elements.flatMap(({ content, place: { width, height } }) =>
    content && (width < 1 || height < 1 || width > most)
      ? [`${content} is ${Math.round(width)} points wide and ${Math.round(height)} high`]
      : [],
  );
}
