import { observer } from 'mobx-react-lite';
import { FlatList, Text, View } from 'react-native';
import { getSrc } from '../../../../../adapter/imageUtil';
import { Navigator } from '../../../../../adapter/navigate';
import { BottomLine } from '../../../../../components/BottomLine';
import { FailedPage } from '../../../../../components/FailedPage';
import { Icon } from '../../../../../components/Icon';
import { ItemShop } from '../../../../../components/shop/ItemShop';
import { NoMoreLine } from '../../../../../components/shop/NoMoreLine';
import { ShopListSkeleton } from '../../../../../components/shop/ShopListSkeleton';
import { colors } from '../../../../../config/colors';
import { createStyles, u } from '../../../../../framework/units';
import { Tappable } from '../../../../../platform/Tappable';
import { useLang } from '../../../../../store/context';
import type { AreaShops } from './AreaShops';
import type { ShopChoice } from './ShopChoice';

interface Props {
  list: AreaShops;
  choice: ShopChoice;
  onOpenSearchModal: () => void;
}

/** The shops of an area, and the ways to other shops. */
export const TabSelectShop = observer(({ list, choice, onOpenSearchModal }: Props) => {
  const texts = useLang('index');
  const { shops, selected, area } = list;
  const district = area?.district ?? texts.store_all_district ?? '--';
  return (
    <>
      <View style={styles.bar}>
        <Tappable hitSlop={10} style={styles.area} onPress={() => Navigator.to(list.areaPage)}>
          <Text numberOfLines={1} style={styles.areaText}>
            {`${area?.city ?? texts.store_default_city ?? ''} ${district}`}
          </Text>
          <Icon src="/img/common/black_arrow_right.png" style={styles.arrow} />
        </Tappable>
        <Tappable hitSlop={8} style={styles.search} onPress={onOpenSearchModal}>
          <Icon src="/img/common/search-icon.png" style={styles.searchIcon} />
          <Text style={styles.searchText}>{texts.common_search}</Text>
        </Tappable>
      </View>
      {list.hasFailed ? (
        <FailedPage retry={() => void list.retry()} />
      ) : (
        <FlatList
          style={styles.list}
          contentContainerStyle={styles.content}
          data={shops}
          extraData={selected}
          keyExtractor={({ id }) => String(id)}
          ListEmptyComponent={shops ? <NoShop /> : <ShopListSkeleton count={3} />}
          ListFooterComponent={shops?.length ? <NoMoreLine /> : null}
          renderItem={({ item, index }) => (
            <ItemShop
              shop={item}
              index={index}
              selectIndex={selected}
              onItemClick={(shop) => {
                list.focus(shop, index);
                choice.choose(shop);
              }}
            />
          )}
        />
      )}
    </>
  );
});

const NoShop = observer(() => (
  <BottomLine
    height={u(280)}
    src={getSrc('/img/components/modal/modal_default_n.png')}
    imageStyle={styles.nothing}
    content={useLang('index').store_no_result}
  />
));

const styles = createStyles({
  bar: {
    height: 52,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    backgroundColor: '#fff',
  },
  area: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  areaText: { flexShrink: 1, fontSize: 15, fontWeight: '600', color: colors.ink },
  arrow: { width: 12, height: 12 },
  search: {
    height: 32,
    minWidth: 92,
    paddingHorizontal: 14,
    borderRadius: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    backgroundColor: colors.ground,
  },
  searchIcon: { width: 15, height: 15 },
  searchText: { fontSize: 13, color: colors.quiet },
  list: { flex: 1, backgroundColor: '#F6F6F6' },
  content: { paddingTop: 12 },
  nothing: { width: 116, height: 116 },
});
