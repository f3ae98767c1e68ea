import { observer } from 'mobx-react-lite';
import { startTransition, useEffect, useRef, useState } from 'react';
import { Text, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Analytics } from '#/api/analytics';
import type { ApiResponse } from '#/api/client';
import type { HotSearch, SearchProduct } from '#/api/records/search';
import { getHotSearch, getUserSearch } from '#/api/user';
import { IEventName, IEventType } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { PageModal } from '#/framework/PageModal';
import { useReconnect } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { FootRoom } from '#/kit/FootRoom';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { useRounds } from '#/kit/useRounds';
import { Tappable } from '#/platform/Tappable';
import { TextField } from '#/platform/TextField';
import type { MenuSection } from '#/rules/menu/menuData';
import { useLang, useStores } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { floor } from '#/utils/asyncUtil';
import { cutText } from '#/utils/cutText';
import { SearchList } from './SearchList';

interface Props {
  products: MenuSection[];
  /** Scrolls the menu to a product. */
  onProductPositioning: (productId: number) => void;
  handleToggleSearch: (open: boolean) => void;
}

const typingPause = 800;
const { TRACK } = IEventType;

function useHotSearches() {
  const { shoppingBagStore } = useStores();
  const shopId = shoppingBagStore.shop.id;
  const [hot, setHot] = useState<HotSearch[]>([]);
  const { round, setHasFailed } = useRounds();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each round asks again.
  useEffect(() => {
    if (!shopId) return;
    let isLate = false;
    void getHotSearch({ shopId }).then(({ code, data }) => {
      if (isLate) return;
      setHasFailed(code !== 0);
      if (code !== 0) return;
      const list = data ?? [];
      setHot(list);
      for (const { productId, productName, type = 0 } of list) {
        const buyWay_var = shoppingBagStore.buyWay;
        const goods = { goodsId_var: String(productId), goodsName_var: productName };
        const data = { ...goods, buyWay_var, hot_Type: type };
        void Analytics.event(IEventName.HOT_VIEW, '热门推荐曝光', { type: TRACK, data });
      }
    });
    return () => {
      isLate = true;
    };
  }, [shopId, shoppingBagStore, round]);
  return hot;
}

/** Searches once the customer stops typing. The last results stay until new ones arrive. */
function useSearch(query: string) {
  const { shoppingBagStore } = useStores();
  const shopId = shoppingBagStore.shop.id;
  const [answer, setAnswer] = useState<{ query: string; found: SearchProduct[] }>();
  const [failure, setFailure] = useState<ApiResponse>();
  const latest = useRef({});
  const search = async () => {
    if (!shopId) return;
    const own = {};
    latest.current = own;
    const response = await getUserSearch({ shopId, key: query });
    if (latest.current !== own) return;
    setFailure(response.code === 0 ? undefined : response);
    if (response.code !== 0) return;
    const found = response.data ?? [];
    // Keeps typing responsive while the results render.
    startTransition(() => setAnswer({ query, found }));
    for (const { productId, productName } of found) {
      const data = {
        searchContent: cutText(query, 8),
        goodsId_var: String(productId),
        goodsName_var: productName,
        buyWay_var: shoppingBagStore.buyWay,
      };
      void Analytics.event(IEventName.SEARCH_WORDS_MATCH, '分词匹配数量计数', {
        type: TRACK,
        data,
      });
    }
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: searches once for each query.
  useEffect(() => {
    if (!shopId || !query) return;
    const timer = setTimeout(() => void search(), typingPause);
    return () => {
      clearTimeout(timer);
      latest.current = {};
      setFailure(undefined);
    };
  }, [shopId, query]);
  useReconnect(() => void search(), !!failure);
  return { answer, failure, search };
}

/** The search for products, shown over the menu. */
export const MenuSearch = observer((props: Props) => {
  const { products, onProductPositioning, handleToggleSearch } = props;
  const texts = useLang('index');
  const [text, setText] = useState('');
  const query = text.trim();
  const { top } = useSafeAreaInsets();
  const hot = useHotSearches();
  const { answer, failure, search } = useSearch(query);
  const input = useRef<TextInput>(null);
  const [openedAt] = useState(Date.now);

  const close = () => {
    if (hot.length) {
      const data = { duration_var: floor((Date.now() - openedAt) / 1000, 2) };
      void Analytics.event(IEventName.HOT_STAYTIME, '热门推荐停留时长', { type: TRACK, data });
    }
    handleToggleSearch(false);
  };
  const clear = () => {
    setText('');
    input.current?.focus();
  };

  return (
    <PageModal name={texts.index_search_goods} onClose={close}>
      <View style={[styles.overlay, { top }]}>
        <View style={styles.bar}>
          <View style={styles.field}>
            <Icon src="/img/common/search-icon.png" style={styles.icon} />
            <TextField
              ref={input}
              autoFocus
              role="searchbox"
              aria-label={texts.index_search_goods}
              placeholder={` ${hot[0]?.productName ?? ''}`}
              placeholderTextColor={colors.quiet}
              maxLength={20}
              returnKeyType="search"
              autoCorrect={false}
              value={text}
              style={styles.input}
              onChangeText={setText}
            />
            {text ? (
              <Tappable aria-label={commonTexts.clearText} hitSlop={12} onPress={clear}>
                <Icon src="/img/common/image-delete.png" style={styles.icon} />
              </Tappable>
            ) : null}
          </View>
          <Tappable hitSlop={12} onPress={close}>
            <Text style={styles.cancel}>{texts.index_search_button_cancel}</Text>
          </Tappable>
        </View>
        <SearchList
          products={products}
          query={query}
          answer={answer}
          failure={failure}
          search={search}
          hot={hot}
          onPicked={(productId) => {
            onProductPositioning(productId);
            close();
          }}
        />
        <FootRoom />
      </View>
    </PageModal>
  );
});

const styles = createStyles({
  overlay: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    backgroundColor: '#fff',
  },
  bar: { height: 50, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center', gap: 14 },
  field: {
    flex: 1,
    height: 36,
    borderRadius: 18,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    backgroundColor: colors.ground,
  },
  icon: { width: 16, height: 16 },
  input: { ...type.label, flex: 1, minWidth: 0, height: 36, padding: 0, outlineWidth: 0 },
  cancel: type.label,
});
