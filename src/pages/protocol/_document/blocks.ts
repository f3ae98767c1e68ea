import { createElement, type ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import type {
  Block,
  Blocks,
  CouponRules,
  Piece,
  PointRules,
  RuleDocument,
  WalletBlock,
} from '#/api/records/document';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { couponLooks, type Looks, pointLooks, ruleLooks, walletLooks } from './looks';

/** Finds the style for a list of class names. Only the first name counts. */
const finder =
  (looks: Looks) =>
  (classes = '') => {
    const [name = ''] = classes.split(' ');
    return Object.hasOwn(looks, name) ? looks[name] : undefined;
  };

// The parts never change places, so they need no keys.
const box = (style: StyleProp<ViewStyle>, parts: ReactNode[]) =>
  createElement(View, { style }, ...parts);
const text = (style: StyleProp<TextStyle>, ...parts: ReactNode[]) =>
  createElement(Text, { style: [styles.text, style] }, ...parts);

const bullet = 'info-point';

/** Wrapped lines of a list item align with its text, not with the bullet. */
const piece = (style: StyleProp<TextStyle>, classes: string, { val }: Piece) =>
  classes === bullet
    ? box(styles.item, [text([style, styles.bullet], '•'), text([style, styles.beside], val)])
    : text(style, val);

export function walletCharter(blocks: WalletBlock[]) {
  const look = finder(walletLooks);
  return box(
    styles.page,
    blocks.map((block) => {
      if (!('listArr' in block)) {
        const lines = block.values.map(({ val }) => text(look(block.className), val));
        return box(undefined, lines);
      }
      const paragraphs = block.listArr.map(({ className, values }) => {
        const runs = values.map((run) =>
          createElement(Text, { style: look(run.className) }, run.val),
        );
        return text(look(className), ...runs);
      });
      return box(look(block.type), paragraphs);
    }),
  );
}

/** Nested boxes. The content of the third level differs between documents. */
const boxes = <Content>(
  look: ReturnType<typeof finder>,
  blocks: Blocks<Content>,
  draw: (inner: Block<Content>) => ReactNode,
) =>
  box(
    styles.page,
    blocks.map((outer) =>
      box(
        look(outer.class),
        outer.values.map((middle) => box(look(middle.class), middle.values.map(draw))),
      ),
    ),
  );

export function rules({ data }: RuleDocument) {
  const look = finder(ruleLooks);
  return boxes(look, data, (inner) =>
    box(
      look(inner.class),
      inner.values.map((entry) =>
        'val' in entry
          ? text(look(inner.class), entry.val)
          : box(
              styles.row,
              entry.values.map((part) => piece(look(entry.class), entry.class, part)),
            ),
      ),
    ),
  );
}

export function pointRules(blocks: PointRules) {
  const look = finder(pointLooks);
  return boxes(look, blocks, (inner) =>
    box(
      look(inner.class),
      inner.values.map((entry) => {
        const parts = 'val' in entry ? [entry] : entry.values;
        return box(
          look(entry.class),
          parts.map((part) => text(look(part.class), part.val)),
        );
      }),
    ),
  );
}

export function couponRules(blocks: CouponRules) {
  const look = finder(couponLooks);
  return boxes(look, blocks, (inner) =>
    box(
      undefined,
      inner.values.map((part) => piece(look(inner.class), inner.class, part)),
    ),
  );
}

const styles = createStyles({
  page: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 40 },
  text: { fontSize: 14, lineHeight: 22, color: colors.text },
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 4 },
  item: { flexDirection: 'row', maxWidth: '100%' },
  bullet: { width: 12, flexShrink: 0 },
  beside: { flexShrink: 1 },
});
