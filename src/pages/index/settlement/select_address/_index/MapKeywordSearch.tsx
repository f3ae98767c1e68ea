import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { FlatList } from 'react-native';
import { MapPlaceApi } from '#/api/mapPlace';
import type { MapPlace } from '#/api/records/place';
import { createStyles, u } from '#/framework/units';
import { BottomLine } from '#/kit/BottomLine';
import { reasonOf } from '#/kit/reason';
import { Searching } from '#/kit/Searching';
import { useLang } from '#/store/context';
import { addressTexts } from '#/texts/address';
import { MapPlaceItem } from './MapPlaceItem';
import { MapSearchBar } from './MapSearchBar';
import { joinAddress, type PlaceEntry } from './places';

interface Props {
  curCity: string;
  onSelectAddress: (entry: PlaceEntry) => void;
  onCancelClick?: () => void;
}

const suggestionOf = (place: MapPlace): PlaceEntry => ({
  id: place.id,
  name: place.name,
  address: joinAddress(place.pname, place.cityname, place.adname, place.address),
  location: place.location,
});

export const MapKeywordSearch = observer(({ curCity, onSelectAddress, onCancelClick }: Props) => {
  const texts = useLang('address');
  const [suggestAddresses, setSuggestAddresses] = useState<PlaceEntry[]>([]);
  const [emptyReason, setEmptyReason] = useState<string>();
  /** Text of the search under way. */
  const [sought, setSought] = useState('');
  // Number of the latest input. Responses to earlier ones are ignored.
  const lastInput = useRef(0);

  const search = async (text: string) => {
    lastInput.current += 1;
    const input = lastInput.current;
    setSought(text);
    if (!text) return;
    const answer = await MapPlaceApi.getKeywordPlaces(text, 1, curCity || '深圳');
    if (input !== lastInput.current) return;
    setSought('');
    const found = answer.code === 0 ? answer.data : undefined;
    setEmptyReason(found ? addressTexts.none : (reasonOf(answer) ?? texts.common_reload_failed));
    if (found) setSuggestAddresses(found.map(suggestionOf));
  };
  const clear = () => {
    lastInput.current += 1;
    setSought('');
    setSuggestAddresses([]);
    setEmptyReason(undefined);
  };

  const reason = emptyReason ? <BottomLine height={u(160)} content={emptyReason} /> : null;

  return (
    <>
      <MapSearchBar
        autoFocus
        isShowClearBtn
        isShowCancelBtn
        placeholder={texts.search_address}
        onInputChangeText={(text) => void search(text)}
        onClearClick={clear}
        onCancelClick={onCancelClick}
      />
      <FlatList
        data={suggestAddresses}
        keyExtractor={({ id }, index) => id || String(index)}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.rows}
        ListEmptyComponent={
          sought ? <Searching before={reason} retry={() => search(sought)} /> : reason
        }
        renderItem={({ item }) => (
          <MapPlaceItem address={item} onClickAction={() => onSelectAddress(item)} />
        )}
      />
    </>
  );
});

const styles = createStyles({ rows: { paddingBottom: 16 } });
