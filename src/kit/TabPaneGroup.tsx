import { type ReactNode, useState } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';
import { getPageRemainingHeight } from '#/adapter/systemUtil';

interface Props {
  /** By default what the parent leaves. */
  height?: DimensionValue;
  backgroundColor?: string;
  children?: ReactNode;
}

/** Holds the panes of a page's tabs, of which one is in view. Its size and colour stay as they were at first. */
export function TabPaneGroup({ height, backgroundColor, children }: Props) {
  const [size] = useState({ height: height || getPageRemainingHeight(), backgroundColor });
  return <View style={[styles.group, size]}>{children}</View>;
}

const styles = StyleSheet.create({
  group: { width: '100%', flexGrow: 1, flexShrink: 1, overflow: 'hidden' },
});
