import { observer } from 'mobx-react-lite';
import { type ReactElement, type Ref, useRef, useState } from 'react';
import { FlatList, type FlatListProps, View } from 'react-native';
import { UiFeedback } from '#/adapter/uiFeedback';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { windowWidth } from '#/platform/windowWidth';
import { useLang, useStores } from '#/store/context';
import { AskAgain } from './AskAgain';
import { FailedPage } from './FailedPage';
import { NoMoreLine } from './NoMoreLine';
import { OutdatedNote } from './OutdatedNote';
import type { PagedRecords } from './PagedRecords';
import { Spinner } from './Spinner';

export interface PagedListProps<T>
  extends Pick<
    FlatListProps<T>,
    | 'columnWrapperStyle'
    | 'contentContainerStyle'
    | 'getItemLayout'
    | 'initialNumToRender'
    | 'ListHeaderComponent'
    | 'numColumns'
    | 'onScroll'
    | 'style'
    | 'testID'
  > {
  ref?: Ref<FlatList<T>>;
  list: PagedRecords<T>;
  /** Draws a row, which rerenders when an observable that it reads changes. */
  renderItem: (record: T) => ReactElement;
  /** Shown until the first page has loaded. */
  skeleton?: ReactElement;
  /** Shown if there are no records. */
  empty: ReactElement;
  /** Shown below the last row. */
  end?: ReactElement | null;
}

interface RowProps<T> {
  record: T;
  draw: (record: T) => ReactElement;
}

/**
 * The list rerenders all rows at every scroll step. Unchanged rows skip that, unless the window is
 * resized.
 */
const Row = observer(<T,>({ record, draw }: RowProps<T>) => {
  windowWidth();
  return draw(record);
});

/**
 * A list that loads more as the customer scrolls, and refreshes when pulled down. Its parent must
 * limit its height.
 */
export const PagedList = observer(<T,>(props: PagedListProps<T>) => {
  const { list, renderItem, skeleton, empty, end = <NoMoreLine />, ...rest } = props;
  const { records } = list;
  const { common_reload_failed } = useLang('common');
  const { user } = useStores();

  const latest = useRef(renderItem);
  latest.current = renderItem;
  const [draw] = useState(() => (record: T) => latest.current(record));

  /**
   * After an error, the customer has to retry. Otherwise the app would ask a failing server
   * endlessly.
   */
  const goOn = () => {
    if (!list.hasFailed) void list.loadMore();
  };
  const heights = useRef({ window: 0, content: 0 }).current;
  /** A list that is shorter than its window can't be scrolled, so it loads more by itself. */
  const measure = (known: Partial<typeof heights>) => {
    Object.assign(heights, known);
    if (heights.content <= heights.window) goOn();
  };

  /** The page shows its login only once, so that another list of it may already have done so. */
  const retry = () =>
    list.needsLogin && !user.isMember
      ? user.checkLoginPipeline({
          isCheckApi: false,
          loginCallBack: () => void list.loadMore(),
        })
      : list.loadMore();

  const refresh = async () => {
    const hasCome = await list.refresh();
    if (!hasCome && list.records.length) {
      void UiFeedback.showToast({ title: common_reload_failed ?? '' });
    }
    return hasCome;
  };

  const foot = () => {
    if (list.hasFailed) {
      return (
        <View style={styles.failed}>
          <FailedPage reason={list.reason} needsLogin={list.needsLogin} retry={retry} />
        </View>
      );
    }
    const waiting = <Spinner style={styles.waiting} />;
    if (!list.isComplete && !records.length) {
      return (
        <View style={styles.first}>
          {!skeleton && waiting}
          <AskAgain retry={() => list.restart()} />
          {skeleton}
        </View>
      );
    }
    if (!list.isComplete) return waiting;
    return records.length ? end : empty;
  };

  return (
    <>
      <FlatList
        {...rest}
        data={records}
        keyExtractor={(record) => String(list.keyOf(record))}
        renderItem={({ item }) => <Row record={item} draw={draw} />}
        // Renders a few rows at a time, well before they come into view, to keep scrolling smooth.
        windowSize={9}
        maxToRenderPerBatch={2}
        updateCellsBatchingPeriod={16}
        renderScrollComponent={(scroll) => <PageScroll {...scroll} onRefresh={refresh} />}
        ListFooterComponent={foot()}
        onEndReachedThreshold={0.5}
        onEndReached={goOn}
        onLayout={({ nativeEvent }) => measure({ window: nativeEvent.layout.height })}
        onContentSizeChange={(_, content) => measure({ content })}
      />
      {list.isOutOfDate && records.length > 0 && (
        <OutdatedNote reason={list.refusal} loadedAt={list.loadedAt} retry={refresh} />
      )}
    </>
  );
});

const styles = createStyles({
  waiting: { padding: 24 },
  first: { gap: 12 },
  failed: { paddingVertical: 40 },
});
