import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { FlatList, StyleSheet, Text, TextInput, View } from 'react-native';
import type { ApiResponse } from '#/api/client';
import type { ShopRecord } from '#/api/records/shop';
import { getStoreBySearch } from '#/api/shopDirectory';
import type { AreaSelection } from '#/components/shop/areaSelection';
import { colors } from '#/config/colors';
import { eventNames } from '#/config/names';
import { emit } from '#/framework/pageResults';
import { createStyles } from '#/framework/units';
import { EmptyList } from '#/kit/EmptyList';
import { FailedPage } from '#/kit/FailedPage';
import { FootRoom } from '#/kit/FootRoom';
import { Icon } from '#/kit/Icon';
import { reasonOf } from '#/kit/reason';
import { SafeAreaWrapper } from '#/kit/SafeAreaWrapper';
import { Searching } from '#/kit/Searching';
import { SlideModal } from '#/kit/SlideModal';
import { textStyles, type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { commonTexts } from '#/texts/common';
import { cutText } from '#/utils/cutText';
import { isForCustomers } from './AreaShops';

interface Props {
  visible?: boolean;
  onCancelClick?: () => void;
}

const typingPause = 500;
const longestAddress = 28;

interface Found {
  shops?: ShopRecord[];
  /** Response of a failed search. */
  refusal?: ApiResponse;
  /** Another search is under way. */
  isSearching?: boolean;
}

/** Shops of the latest search. Deleting the text clears them at once. */
function useFoundShops() {
  const [search, setSearch] = useState({ name: '', pause: 0 });
  const [found, setFound] = useState<Found>({});
  useEffect(() => {
    const name = search.name.trim();
    if (!name) return setFound({});
    let isLate = false;
    const timer = setTimeout(async () => {
      setFound((before) => ({ ...before, isSearching: true }));
      const answer = await getStoreBySearch({ name });
      const shops = answer.code === 0 ? answer.data : undefined;
      if (!isLate) setFound(shops ? { shops: shops.filter(isForCustomers) } : { refusal: answer });
    }, search.pause);
    return () => {
      isLate = true;
      clearTimeout(timer);
    };
  }, [search]);
  return { keyword: search.name, ...found, setSearch };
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

const SearchShop = observer(({ onCancelClick }: Props) => {
  const texts = useLang('index');
  const { keyword, shops, refusal, isSearching, setSearch } = useFoundShops();
  const retry = () => setSearch({ name: keyword, pause: 0 });
  const pick = (shop: ShopRecord) => {
    emit(eventNames.storeSelectArea, areaOf(shop));
    onCancelClick?.();
  };
  const results = refusal ? (
    <FailedPage reason={reasonOf(refusal)} retry={retry} />
  ) : shops?.length === 0 ? (
    <EmptyList picture="/img/components/modal/modal_default_n.png" text={texts.store_no_result} />
  ) : (
    <FlatList
      data={shops}
      keyExtractor={({ id }) => String(id)}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.rows}
      renderItem={({ item }) => (
        <Tappable style={styles.row} onPress={() => pick(item)}>
          <Text numberOfLines={1} style={textStyles.label}>
            {item.name} · {item.province}
          </Text>
          <Text numberOfLines={1} style={textStyles.note}>
            {cutText(item.address, longestAddress, '...')}
          </Text>
        </Tappable>
      )}
    />
  );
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
              aria-label={commonTexts.clearText}
              hitSlop={12}
              onPress={() => setSearch({ name: '', pause: 0 })}
            >
              <Icon src="/img/common/image-delete.png" style={styles.icon} />
            </Tappable>
          )}
        </View>
        <Tappable hitSlop={12} onPress={onCancelClick}>
          <Text style={textStyles.label}>{texts.common_cancel}</Text>
        </Tappable>
      </View>
      {isSearching && !shops?.length ? <Searching before={results} retry={retry} /> : results}
    </>
  );
});

/** Search for shops by name. The list then opens at the chosen shop. */
export const SearchShopModal = observer(({ visible = false, onCancelClick }: Props) => (
  <SlideModal
    name={useLang('index').common_search}
    visible={visible}
    animationType="none"
    backgroundColor="#fff"
    onBackPress={onCancelClick}
  >
    {visible && (
      <SafeAreaWrapper>
        <SearchShop onCancelClick={onCancelClick} />
        <FootRoom />
      </SafeAreaWrapper>
    )}
  </SlideModal>
));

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
    ...type.label,
    fontWeight: '400',
    flex: 1,
    minWidth: 0,
    height: 36,
    padding: 0,
    outlineWidth: 0,
  },
  rows: { paddingBottom: 16 },
  row: {
    marginHorizontal: 16,
    paddingVertical: 13,
    gap: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.line,
  },
});
