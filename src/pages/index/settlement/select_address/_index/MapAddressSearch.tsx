import { observer } from 'mobx-react-lite';
import { FlatList, useWindowDimensions, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { ShopMap } from '#/components/map/ShopMap';
import { createStyles, u } from '#/framework/units';
import { AskAgain } from '#/kit/AskAgain';
import { Button } from '#/kit/Button';
import { FootRoom } from '#/kit/FootRoom';
import { Icon } from '#/kit/Icon';
import { reasonOf } from '#/kit/reason';
import { SafeAreaWrapper } from '#/kit/SafeAreaWrapper';
import { SlideModal } from '#/kit/SlideModal';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { addressTexts } from '#/texts/address';
import { MapKeywordSearch } from './MapKeywordSearch';
import { MapPlaceItem } from './MapPlaceItem';
import { MapSearchBar } from './MapSearchBar';
import type { PlaceChoice } from './PlaceChoice';

const mapHeight = 225;

/** Shows a map, with a list of the places around its centre to choose from. */
export const MapAddressSearch = observer(({ choice }: { choice: PlaceChoice }) => {
  const texts = useLang('selectAddress');
  const { addresses, selected, isShowKeywordSearch, centre, position } = choice;
  const shownHeight = Math.min(u(mapHeight), useWindowDimensions().height * 0.3);
  const closeSearch = () => choice.showKeywordSearch(false);
  return (
    <View style={styles.page}>
      <ShopMap
        height={isShowKeywordSearch ? 0 : shownHeight}
        {...centre}
        markers={[
          {
            ...position,
            id: 1,
            iconPath: getSrc('/img/index/menu_icon_addresslocation.png', -1),
            width: u(38.85),
            height: u(43.05),
          },
        ]}
      />
      <Tappable
        aria-label={addressTexts.backToPlace}
        style={[styles.recentre, { top: shownHeight - u(51) }]}
        onPress={() => choice.recentre()}
      >
        <Icon src="/img/index/menu_icon_currentlocation.png" style={styles.recentreIcon} />
      </Tappable>

      <MapSearchBar
        disabled
        placeholder={texts.search_address}
        onInputClick={() => choice.showKeywordSearch(true)}
      />
      <FlatList
        style={styles.list}
        data={addresses}
        extraData={selected}
        keyExtractor={({ id }, index) => `${index} ${id}`}
        ListEmptyComponent={
          choice.failure ? (
            <View style={styles.failed}>
              <AskAgain hasFailed reason={reasonOf(choice.failure)} retry={choice.start} />
            </View>
          ) : null
        }
        ListFooterComponent={<View style={styles.end} />}
        renderItem={({ item }) => (
          <MapPlaceItem
            address={item}
            selected={item === selected}
            onClickAction={() => choice.select(item.id)}
          />
        )}
      />
      <View style={styles.strip} />
      <Button
        aria-disabled={!selected}
        text={texts.common_ensure}
        style={styles.confirm}
        onPress={() => choice.confirmAction()}
      />

      <SlideModal
        name={texts.search_address}
        visible={isShowKeywordSearch}
        animationType="none"
        backgroundColor="#fff"
        onBackPress={closeSearch}
      >
        {isShowKeywordSearch && (
          <SafeAreaWrapper>
            <MapKeywordSearch
              curCity={choice.curCity}
              onSelectAddress={(entry) => void choice.selectAddressAction(entry)}
              onCancelClick={closeSearch}
            />
            <FootRoom />
          </SafeAreaWrapper>
        )}
      </SlideModal>
    </View>
  );
});

const styles = createStyles({
  page: { flex: 1, backgroundColor: '#fff' },
  recentre: { position: 'absolute', right: 16 },
  recentreIcon: { width: 40, height: 40 },
  list: { flex: 1 },
  failed: { alignItems: 'center', gap: 12, padding: 32 },
  end: { height: 69 },
  strip: { height: 96 },
  confirm: { position: 'absolute', bottom: 20, left: 20, right: 20 },
});
