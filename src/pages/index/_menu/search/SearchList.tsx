import { observer } from 'mobx-react-lite';
import { type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { getSystemInfoSync } from '#/adapter/systemUtil';
import { UiFeedback } from '#/adapter/uiFeedback';
import { Analytics } from '#/api/analytics';
import type { ApiResponse } from '#/api/client';
import type { HotSearch, SearchProduct } from '#/api/records/search';
import { IEventName, IEventType } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { createStyles, hasLargeText } from '#/framework/units';
import { BottomLine } from '#/kit/BottomLine';
import { Icon } from '#/kit/Icon';
import { RetryButton } from '#/kit/RetryButton';
import { reasonOf } from '#/kit/reason';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import type { MenuSection } from '#/rules/menu/menuData';
import { type FoundProduct, onThisMenu } from '#/rules/menu/searchMatches';
import { useLang, useStores } from '#/store/context';
import { showSelectSpecificationView } from '#/store/menu/menuProductCache';
import { NameMarks } from './NameMarks';
import { SearchResults } from './SearchResults';
import {
  addToSearchHistory,
  clearSearchHistory,
  pickOfHistory,
  readSearchHistory,
  type SearchPick,
} from './searchHistory';

interface Props {
  products: MenuSection[];
  query: string;
  /** The latest search results and their query. */
  answer?: { query: string; found: SearchProduct[] };
  /** Response of a failed search, which `search` repeats. */
  failure?: ApiResponse;
  search: () => unknown;
  hot: HotSearch[];
  /** Runs after the menu has opened the product. */
  onPicked: (productId: number) => void;
}

const { TRACK } = IEventType;

/** Shows search results, or past and popular searches before there are any. */
export const SearchList = observer((props: Props) => {
  const { products, query, answer, failure, search, hot, onPicked } = props;
  const texts = useLang('index');
  const { shoppingBagStore } = useStores();
  const isLarge = hasLargeText();
  const [history, setHistory] = useState<Awaited<ReturnType<typeof readSearchHistory>>>([]);
  useEffect(() => void readSearchHistory().then(setHistory), []);

  const pick = (item: SearchPick) => {
    void addToSearchHistory(item).then(setHistory);
    if ((item.dataType ?? 1) !== 1) return;
    const productId = Number(item.productId);
    showSelectSpecificationView({
      productId,
      onSuccess: () => onPicked(productId),
      onError: () => {
        // The same drink has another id in another shop.
        const rows = products.flatMap(({ data }) => data);
        const same = rows.find(({ id, name }) => name === item.productName && id !== productId);
        if (same) return pick({ ...item, productId: same.id });
        void UiFeedback.showToast({ title: texts.index_search_no_goods ?? '', mask: true });
      },
    });
  };

  const goodsOf = ({ productId, productName }: SearchPick) => ({
    goodsId_var: String(productId),
    goodsName_var: productName,
    buyWay_var: shoppingBagStore.buyWay,
  });

  const pickFound = ({ images, price, ...item }: FoundProduct) => {
    pick(item);
    if (!item.productName) return;
    const data = { searchContent: item.productName };
    void Analytics.event(IEventName.SEARCH_LIST_CLICK, '搜索框点击', { type: TRACK, data });
  };
  const pickAgain = (item: SearchPick) => {
    pick(item);
    const data = goodsOf(item);
    void Analytics.event(IEventName.HISTORY_CLICK, '历史搜索点击', { type: TRACK, data });
  };
  const pickHot = ({ type = 0, nameImage, showTrademark, ...item }: HotSearch) => {
    pick(item);
    const data = { ...goodsOf(item), hot_Type: type };
    void Analytics.event(IEventName.HOT_CLICK, '热门推荐点击', { type: TRACK, data });
  };
  const forget = () => {
    setHistory([]);
    void clearSearchHistory();
    void Analytics.event(IEventName.HISTORY_DELETE_CLICK, '清空历史搜索', {
      type: TRACK,
      data: {},
    });
  };

  const latest = useRef(pickFound);
  latest.current = pickFound;
  const pickRow = useCallback((item: FoundProduct) => latest.current(item), []);

  const found = useMemo(
    () => (answer ? onThisMenu(answer.found, products) : []),
    [answer, products],
  );
  if (query && answer && found.length) {
    return <SearchResults found={found} query={answer.query} onPick={pickRow} />;
  }
  if (query && answer?.query === query) {
    return (
      <BottomLine
        height={getSystemInfoSync().windowHeight - 124}
        src={getSrc('/img/index/search_default_n.png')}
        imageStyle={styles.nothing}
        content={texts.index_search_no_goods}
      />
    );
  }
  return (
    <ScrollView
      contentContainerStyle={styles.panel}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
    >
      {failure && (
        <View style={styles.failure}>
          <Text style={styles.why}>{reasonOf(failure) ?? texts.common_reload_failed}</Text>
          {/* The search repeats itself, also while earlier results are in view. */}
          <RetryButton text={texts.common_reload} retry={search} hasFailed={false} />
        </View>
      )}
      {history.length > 0 && (
        <View>
          <View style={styles.head}>
            <Title>{texts.index_search_history}</Title>
            <Tappable hitSlop={12} style={styles.clear} onPress={forget}>
              <Icon src="/img/common/delete.png" style={styles.bin} />
              <Text style={styles.clearText}>{texts.index_search_button_clear}</Text>
            </Tappable>
          </View>
          <View style={[styles.labels, !isLarge && styles.twoRows]}>
            {history.slice(0, isLarge ? 3 : undefined).map((entry) => {
              const item = pickOfHistory(entry);
              return <Label key={entry.id} product={item} onPress={() => pickAgain(item)} />;
            })}
          </View>
        </View>
      )}
      {hot.length > 0 && (
        <View>
          <Title>{texts.index_search_hot_recommend}</Title>
          <View style={styles.labels}>
            {hot.map((item) => (
              <Label key={item.productId} product={item} onPress={() => pickHot(item)} />
            ))}
          </View>
        </View>
      )}
    </ScrollView>
  );
});

const Title = ({ children }: { children: ReactNode }) => (
  <Text role="heading" style={styles.title}>
    {children}
  </Text>
);

const Label = ({ product, onPress }: { product: SearchPick; onPress: () => void }) => (
  <Tappable hitSlop={5} style={styles.label} onPress={onPress}>
    <Text style={styles.labelText}>{product.productName}</Text>
    <NameMarks product={product} />
  </Tappable>
);

const styles = createStyles({
  panel: { padding: 16, gap: 28 },
  failure: { alignItems: 'center', gap: 12 },
  why: { ...type.text, textAlign: 'center' },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: type.item,
  clear: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  bin: { width: 14, height: 14 },
  clearText: type.note,
  labels: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 10 },
  twoRows: { maxHeight: 87, overflow: 'hidden' },
  label: {
    maxWidth: '100%',
    minHeight: 30,
    marginTop: 12,
    borderRadius: 15,
    paddingHorizontal: 14,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    backgroundColor: colors.ground,
  },
  labelText: { ...type.label, flexShrink: 1 },
  nothing: { marginTop: -200 },
});
