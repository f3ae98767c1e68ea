import { type ReactNode, useState } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';
import { getPageRemainingHeight } from '#/adapter/systemUtil';

interface Props {
  /** Height of the panes. Default: the remaining height of the page. */
  height?: DimensionValue;
  backgroundColor?: string;
  children?: ReactNode;
}

/** Holds the panes of a page's tabs. Later changes of its size and colour have no effect. */
export function TabPaneGroup({ height, backgroundColor, children }: Props) {
  const [size] = useState({ height: height || getPageRemainingHeight(), backgroundColor });
  return <View style={[styles.group, size]}>{children}</View>;
}

const styles = StyleSheet.create({
  group: { width: '100%', flexGrow: 1, flexShrink: 1, overflow: 'hidden' },
});
