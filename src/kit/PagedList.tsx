import { observer } from 'mobx-react-lite';
import { type ReactElement, type Ref, useRef, useState } from 'react';
import { FlatList, type FlatListProps, View } from 'react-native';
import { UiFeedback } from '#/adapter/uiFeedback';
import { PageScroll } from '#/framework/PageScroll';
import { createStyles } from '#/framework/units';
import { windowWidth } from '#/platform/windowWidth';
import { useLang } from '#/store/context';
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
  /** A row; it redraws itself when something that it reads changes. */
  renderItem: (record: T) => ReactElement;
  /** In the shape of the first rows, until they come. */
  skeleton?: ReactElement;
  /** In place of the rows when there are none. */
  empty: ReactElement;
  /** Below the last row. */
  end?: ReactElement | null;
}

interface RowProps<T> {
  record: T;
  draw: (record: T) => ReactElement;
}

/** The list draws all its rows whenever it scrolls on; one that is the same lets that pass, in the same window. */
const Row = observer(<T,>({ record, draw }: RowProps<T>) => {
  windowWidth();
  return draw(record);
});

/** A list that grows as the customer scrolls, and is pulled down to be refreshed. It needs a height of its own. */
export const PagedList = observer(<T,>(props: PagedListProps<T>) => {
  const { list, renderItem, skeleton, empty, end = <NoMoreLine />, ...rest } = props;
  const { records } = list;
  const { common_reload_failed } = useLang('common');

  const latest = useRef(renderItem);
  latest.current = renderItem;
  const [draw] = useState(() => (record: T) => latest.current(record));

  /** What failed waits for the customer: else a server that is down would be asked without end. */
  const goOn = () => {
    if (!list.hasFailed) void list.loadMore();
  };
  const heights = useRef({ window: 0, content: 0 }).current;
  /** A list that is shorter than its window can't be scrolled to its end. */
  const measure = (known: Partial<typeof heights>) => {
    Object.assign(heights, known);
    if (heights.content <= heights.window) goOn();
  };

  const refresh = async () => {
    if (!(await list.refresh()) && list.records.length) {
      void UiFeedback.showToast({ title: common_reload_failed ?? '' });
    }
  };

  const foot = () => {
    if (list.hasFailed) {
      return (
        <View style={styles.failed}>
          <FailedPage
            reason={list.reason}
            needsLogin={list.needsLogin}
            retry={() => void list.loadMore()}
          />
        </View>
      );
    }
    const waiting = <Spinner style={styles.waiting} />;
    if (!list.isComplete && !records.length) {
      return (
        <View style={styles.first}>
          {!skeleton && waiting}
          <AskAgain retry={() => void list.restart()} />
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
        // Few at once, ahead of time: a row takes a part of a frame.
        windowSize={9}
        maxToRenderPerBatch={2}
        updateCellsBatchingPeriod={16}
        renderScrollComponent={(scroll) => <PageScroll {...scroll} onRefresh={refresh} />}
        ListFooterComponent={foot()}
        onEndReachedThreshold={0.5}
        onEndReached={goOn}
        onLayout={({ nativeEvent }) => measure({ window: nativeEvent.layout.height })}
        onContentSizeChange={(_, content) => measure({ content })}
        // What comes in above moves nothing, unless the customer is at the top.
        maintainVisibleContentPosition={{ minIndexForVisible: 0, autoscrollToTopThreshold: 10 }}
      />
      {list.isOutOfDate && <OutdatedNote reason={list.refusal} retry={() => void refresh()} />}
    </>
  );
});

const styles = createStyles({
  waiting: { padding: 24 },
  first: { gap: 12 },
  failed: { paddingVertical: 40 },
});
