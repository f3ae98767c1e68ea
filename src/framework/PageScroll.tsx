import { useState } from 'react';
import { RefreshControl, ScrollView, type ScrollViewProps } from 'react-native';
import { ScrollEnd } from './ScrollEnd';

export interface PageScrollProps extends Omit<ScrollViewProps, 'refreshControl'> {
  /** Called when the page is pulled down; the indicator stays until the promise settles. */
  onRefresh?: () => Promise<unknown>;
}

/** Content of a page that scrolls down to the lower end of the window, or to the page's foot. */
export function PageScroll({ onRefresh, children, ...props }: PageScrollProps) {
  const [refreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    setRefreshing(true);
    await onRefresh?.().catch(() => {});
    setRefreshing(false);
  };
  const control = onRefresh && <RefreshControl refreshing={refreshing} onRefresh={refresh} />;
  return (
    <ScrollView {...props} refreshControl={control}>
      {children}
      <ScrollEnd />
    </ScrollView>
  );
}
