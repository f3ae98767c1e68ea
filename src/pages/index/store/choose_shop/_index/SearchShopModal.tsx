import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { FlatList, StyleSheet, Text, TextInput, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { getSystemInfoSync, isIos, setViewHeight } from '#/adapter/systemUtil';
import type { ShopRecord } from '#/api/records/shop';
import { getStoreBySearch } from '#/api/shop';
import type { AreaSelection } from '#/components/shop/areaSelection';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { emit } from '#/framework/pageResults';
import { createStyles } from '#/framework/units';
import { BottomLine } from '#/kit/BottomLine';
import { Icon } from '#/kit/Icon';
import { SlideModal } from '#/kit/SlideModal';
import { Tappable } from '#/platform/Tappable';
import { soundShop } from '#/rules/shop/soundShop';
import { useLang } from '#/store/context';
import { listIn } from '#/utils/shape';
import { isForCustomers } from './AreaShops';

interface Props {
  visible?: boolean;
  onCancelClick?: () => void;
}

const typingPause = 500;
const longestAddress = 28;

/** The shops of the latest answer. Deleting the text takes them away at once. */
function useFoundShops() {
  const [search, setSearch] = useState({ name: '', pause: 0 });
  const [found, setFound] = useState<ShopRecord[]>();
  useEffect(() => {
    const name = search.name.trim();
    if (!name) return setFound(undefined);
    let isLate = false;
    const timer = setTimeout(async () => {
      const { code, data } = await getStoreBySearch({ name });
      const shops = code === 0 ? listIn(data, soundShop) : undefined;
      if (!isLate) setFound((shops ?? []).filter(isForCustomers));
    }, search.pause);
    return () => {
      isLate = true;
      clearTimeout(timer);
    };
  }, [search]);
  return { keyword: search.name, found, setSearch };
}

const areaOf = (shop: ShopRecord): AreaSelection => ({
  country: { name: shop.country ?? '', name_en: '', code: shop.country_code },
  city: {
    name: shop.city,
    name_en: shop.city,
    city_code: shop.city_code,
    is_current: shop.is_current_city ? 1 : 0,
  },
  district: { name: shop.district, name_en: shop.district, code: shop.district_code ?? '' },
  shop,
});

const shortened = (address: string) =>
  address.length > longestAddress ? `${address.slice(0, longestAddress)}...` : address;

const SearchShop = observer(({ onCancelClick }: Props) => {
  const texts = useLang('index');
  const { keyword, found, setSearch } = useFoundShops();
  const pick = (shop: ShopRecord) => {
    emit(eventNames.storeSelectArea, areaOf(shop));
    onCancelClick?.();
  };
  return (
    <>
      <View style={styles.header}>
        <View style={styles.field}>
          <Icon src="/img/common/search-icon.png" style={styles.icon} />
          <TextInput
            autoFocus
            role="searchbox"
            aria-label={texts.common_search}
            placeholder={texts.common_search}
            placeholderTextColor={colors.quiet}
            returnKeyType="search"
            autoCorrect={false}
            value={keyword}
            style={styles.input}
            onChangeText={(name) => setSearch({ name, pause: typingPause })}
            onSubmitEditing={({ nativeEvent }) => setSearch({ name: nativeEvent.text, pause: 0 })}
          />
          {!!keyword && (
            <Tappable
              aria-label={texts.index_search_clear_text}
              hitSlop={12}
              onPress={() => setSearch({ name: '', pause: 0 })}
            >
              <Icon src="/img/common/image-delete.png" style={styles.icon} />
            </Tappable>
          )}
        </View>
        <Tappable hitSlop={12} onPress={onCancelClick}>
          <Text style={styles.cancel}>{texts.common_cancel}</Text>
        </Tappable>
      </View>
      {found?.length === 0 ? (
        <BottomLine
          height={setViewHeight(116)}
          src={getSrc('/img/components/modal/modal_default_n.png')}
          imageStyle={styles.nothing}
          content={texts.store_no_result}
        />
      ) : (
        <FlatList
          data={found}
          keyExtractor={({ id }) => String(id)}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.rows}
          renderItem={({ item }) => (
            <Tappable style={styles.row} onPress={() => pick(item)}>
              <Text numberOfLines={1} style={styles.name}>
                {item.name} · {item.province}
              </Text>
              <Text numberOfLines={1} style={styles.address}>
                {shortened(item.address)}
              </Text>
            </Tappable>
          )}
        />
      )}
    </>
  );
});

/** Finds a shop by its name, wherever it is. The list of shops then opens at it. */
export const SearchShopModal = ({ visible = false, onCancelClick }: Props) => (
  <SlideModal
    name={useLang('index').common_search}
    visible={visible}
    animationType="none"
    backgroundColor="#fff"
    onBackPress={onCancelClick}
  >
    {visible && (
      <View
        style={{ flex: 1, paddingTop: getSystemInfoSync().statusBarHeight + (isIos() ? 4 : 0) }}
      >
        <SearchShop onCancelClick={onCancelClick} />
      </View>
    )}
  </SlideModal>
);

const styles = createStyles({
  header: {
    height: 58,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
  },
  field: {
    flex: 1,
    height: 36,
    paddingHorizontal: 12,
    borderRadius: 18,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    backgroundColor: colors.ground,
  },
  icon: { width: 16, height: 16 },
  input: {
    flex: 1,
    minWidth: 0,
    height: 36,
    padding: 0,
    fontSize: 14,
    color: colors.ink,
    outlineWidth: 0,
  },
  cancel: { fontSize: 14, color: colors.ink },
  nothing: { marginTop: -200 },
  rows: { paddingBottom: 50 },
  row: {
    marginHorizontal: 16,
    paddingVertical: 13,
    gap: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
  name: { fontSize: 15, fontWeight: '500', color: colors.ink },
  address: { fontSize: 12, color: colors.quiet },
});
