import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { DeliveryAddress } from '#/api/records/address';
import type { ShopDistance } from '#/api/records/shop';
import { getDistanceWithShop } from '#/api/shop';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { useRounds } from '#/kit/useRounds';
import { placeText, receiverText } from '#/lang/receiver';
import type { Texts } from '#/lang/texts';
import { Tappable } from '#/platform/Tappable';
import { type ModeType, modeType } from '#/rules/checkout/records';
import { distanceAway } from '#/rules/shop/distance';
import { locationOf } from '#/rules/shop/position';
import { useLang, useStores } from '#/store/context';

interface Props {
  selectMode?: ModeType;
  zolveaAddress?: DeliveryAddress | null;
  isParty?: boolean;
  onSelectMode: (mode: ModeType) => void;
}

export const HeaderAddress = observer((props: Props) => {
  const { selectMode = modeType.STORE, zolveaAddress, isParty = false, onSelectMode } = props;
  const texts = useLang('settlement');
  const { shop } = useStores().shoppingBagStore;
  const isPickup = selectMode === modeType.STORE;
  const destination = zolveaAddress ? placeText(zolveaAddress) : texts.sett_head_select_address;
  const title = isPickup ? shop.name : destination;
  const isMissing = !isPickup && !zolveaAddress;

  const choose = () =>
    Navigator.to(
      isPickup
        ? routes.chooseShop
        : url(routes.shoppingAddress, { isShowUselessAddress: 1, addressId: zolveaAddress?.id }),
    );

  return (
    <View style={styles.header}>
      {!isParty && !AppConfig.isJapan(shop.country_code) && (
        <ModeSwitch selectMode={selectMode} onSelectMode={onSelectMode} />
      )}
      {isParty ? (
        <View style={styles.place}>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.mode}>{isPickup ? texts.sett_self_pick : texts.sett_takeaway}</Text>
        </View>
      ) : (
        <Tappable role="link" hitSlop={{ top: 8 }} style={styles.place} onPress={choose}>
          <Text style={[styles.title, isMissing && styles.missing]}>{title}</Text>
          <Icon src="/img/common/more-arrow-right.png" style={styles.arrow} />
        </Tappable>
      )}
      {isPickup ? (
        <WayToShop />
      ) : (
        <View style={styles.way}>
          <Text style={styles.about}>
            {zolveaAddress?.name ? receiverText(zolveaAddress) : texts.sett_head_out_hint}
          </Text>
        </View>
      )}
    </View>
  );
});

const ModeSwitch = observer(
  ({ selectMode, onSelectMode }: Required<Pick<Props, 'selectMode' | 'onSelectMode'>>) => {
    const texts = useLang('settlement');
    const { shop } = useStores().shoppingBagStore;
    const refusal = (mode: ModeType) => {
      if (!shop.support_takeaway) return texts.sett_toast_un_out;
      if (shop.only_takeaway && mode === modeType.STORE) return texts.sett_toast_only_out;
      return Number(shop.takeaway_status) ? undefined : texts.sett_toast_cut_store;
    };
    const select = (mode: ModeType) => {
      const title = refusal(mode);
      if (title) void UiFeedback.showToast({ title });
      else onSelectMode(mode);
    };
    const modes = [
      { mode: modeType.STORE, name: texts.sett_self_pick },
      { mode: modeType.TAKEOUT, name: texts.sett_takeaway },
    ];
    return (
      <View role="radiogroup" style={styles.switch}>
        {modes.map(({ mode, name }) => {
          const isSelected = mode === selectMode;
          return (
            <Tappable
              key={mode}
              role="radio"
              aria-checked={isSelected}
              hitSlop={{ top: 3, bottom: 3 }}
              style={[styles.segment, isSelected && styles.selected]}
              onPress={() => select(mode)}
            >
              <Text style={[textStyles.text, isSelected && styles.selectedText]}>{name}</Text>
            </Tappable>
          );
        })}
      </View>
    );
  },
);

/** Shows the way to the shop. A tap opens the map. */
const WayToShop = observer(() => {
  const texts = useLang('settlement');
  const { shoppingBagStore, user } = useStores();
  const { latitude = '', longitude = '', name = '', address = '' } = shoppingBagStore.shop;
  const { userLocation, lang, isMember } = user;
  const origin = isMember && userLocation.latitude ? locationOf(userLocation) : '';
  const way = useWay(origin, locationOf({ longitude, latitude }), lang);
  const open = () =>
    LocationAdapter.openLocation({
      latitude: Number(latitude),
      longitude: Number(longitude),
      name,
      address,
    });
  return (
    <Tappable role="link" hitSlop={{ bottom: 12 }} style={styles.way} onPress={open}>
      <Icon src="/img/index/localtion-icon2.png" style={styles.pin} />
      <Text style={styles.about}>{wayText(texts, way)}</Text>
    </Tappable>
  );
});

function useWay(origin: string, destination: string, lang: string) {
  const [known, setKnown] = useState<{ asked: string; way?: ShopDistance | null }>();
  const { round, setHasFailed } = useRounds();
  // The language counts too, because the server translates the names of the stations.
  const asked = [origin, destination, lang, round].join();
  useEffect(() => {
    if (!origin) return;
    let isAwaited = true;
    void getDistanceWithShop({ origin, destination }).then(({ code, data }) => {
      if (!isAwaited) return;
      setHasFailed(code !== 0);
      setKnown({ asked, way: code === 0 ? data : null });
    });
    return () => {
      isAwaited = false;
    };
  }, [asked, origin, destination, setHasFailed]);
  return known?.asked === asked ? known.way : null;
}

/** Metres up to which the distance on foot is shown. */
const walk = 1000;
/** Metres from which no station is shown any more. */
const ride = 5000;

/** Describes short ways by their distance, and longer ones by the station near the shop. */
function wayText(texts: Texts<'settlement'>, way?: ShopDistance | null) {
  const distance = Number(way?.distance ?? Number.NaN);
  const station = way?.nearby_subway ?? way?.nearby_bus;
  if (distance < walk || (distance && !station)) {
    return distanceAway(distance, texts.sett_walk_distance);
  }
  if (!station || distance <= walk || distance >= ride) return texts.sett_distance_df;
  const { name, distance: rest } = station;
  return distanceAway(Number(rest), texts.sett_station_distance, { station: name });
}

const styles = createStyles({
  header: { paddingTop: 8, paddingBottom: 6 },
  switch: {
    height: 44,
    padding: 3,
    marginBottom: 6,
    borderRadius: 22,
    flexDirection: 'row',
    backgroundColor: colors.disabled,
  },
  segment: { flex: 1, borderRadius: 19, alignItems: 'center', justifyContent: 'center' },
  selected: { backgroundColor: colors.ink },
  selectedText: { fontWeight: '600', color: '#fff' },
  place: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { ...type.heading, flexShrink: 1 },
  missing: { color: colors.link },
  arrow: { width: 16, height: 16 },
  mode: {
    ...type.note,
    flexShrink: 0,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: 4,
    color: colors.link,
    backgroundColor: colors.hint,
  },
  way: {
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
  },
  pin: { width: 14, height: 14 },
  about: { ...type.text, flexShrink: 1 },
});
