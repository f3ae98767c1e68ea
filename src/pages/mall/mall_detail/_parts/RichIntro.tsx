import { Fragment, type ReactNode } from 'react';
import { Text, type TextStyle, View } from 'react-native';
import { getSystemInfoSync } from '#/adapter/systemUtil';
import { createStyles, u } from '#/framework/units';
import { textStyles } from '#/kit/type';
import { WideImage } from '#/kit/WideImage';
import { type RichNode, richNodes } from './richNodes';

const isInLine = ({ kind }: RichNode) => kind === 'text' || kind === 'words';

const words = (node: RichNode, key: number): ReactNode => {
  if (node.kind === 'text') return <Fragment key={key}>{node.text}</Fragment>;
  if (node.kind === 'picture') return null;
  return (
    <Text key={key} style={node.style}>
      {node.children.map(words)}
    </Text>
  );
};

/**
 * Combines neighbouring inline nodes into one `Text`. As in HTML, nested texts inherit the style of
 * a block.
 */
function draw(nodes: RichNode[], style: TextStyle): ReactNode[] {
  const pieces: RichNode[][] = [];
  for (const node of nodes) {
    const last = pieces.at(-1);
    if (last?.[0] && isInLine(node) && isInLine(last[0])) last.push(node);
    else pieces.push([node]);
  }
  return pieces.map((piece, key) => {
    const [node] = piece;
    if (!node) return null;
    if (node.kind === 'picture') {
      const most = getSystemInfoSync().windowWidth - u(32);
      const width = Math.min(most, u(node.width ?? 375));
      // biome-ignore lint/suspicious/noArrayIndexKey: a piece is its place
      return <WideImage key={key} uri={node.src} width={width} />;
    }
    if (node.kind === 'block') {
      return (
        // biome-ignore lint/suspicious/noArrayIndexKey: a piece is its place
        <View key={key} style={styles.block}>
          {draw(node.children, { ...style, ...node.style })}
        </View>
      );
    }
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: a piece is its place
      <Text key={key} style={[textStyles.text, style]}>
        {piece.map(words)}
      </Text>
    );
  });
}

/** A description with pictures, from the server's JSON. */
export const RichIntro = ({ json }: { json?: string }) => (
  <View style={styles.block}>{draw(richNodes(json), {})}</View>
);

const styles = createStyles({ block: { gap: 10 } });
