import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { findPosition } from '#/adapter/location';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { DeliveryAddress } from '#/api/records/address';
import type { ShopRecord } from '#/api/records/shop';
import { AddressAlertModal } from '#/components/shop/AddressAlertModal';
import { findDeliveryShop } from '#/components/shop/delivery';
import { ShoppingAddressModal } from '#/components/shop/ShoppingAddressModal';
import { colors } from '#/config/colors';
import { useHiddenTabBar } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { Sheet } from '#/kit/Sheet';
import { type } from '#/kit/type';
import { clausesText } from '#/lang/phrases';
import { Tappable } from '#/platform/Tappable';
import { isFar } from '#/rules/shop/delivery';
import { useLang, useStores } from '#/store/context';
import type { CurrentShop } from '#/store/currentShop';
import { partyTexts } from '#/texts/party';
import { DeliveryPlaces, PickupPlaces } from './PartyPlaces';
import { usePartyAddresses, usePartyShops } from './places';

interface Props {
  showPartModel: boolean;
  /** The menu's shop and delivery address. The address is null for pickup. */
  shop: CurrentShop | null;
  takeoutAddress: DeliveryAddress | null;
  hidePartTypeModel?: () => void;
  clickSelfPart: (shop: ShopRecord) => void;
  clickTakeawayPart: (shopId: number, addressId: number, navigate: boolean) => void;
}

const pickup = 0;
const delivery = 1;
type Mode = typeof pickup | typeof delivery;

/**
 * Asks how a new group order is received, and where. The choice is kept while the sheet is hidden.
 */
export const PartyTypeModal = observer((props: Props) => {
  const { showPartModel: isShown, shop, takeoutAddress } = props;
  const { hidePartTypeModel, clickSelfPart, clickTakeawayPart } = props;
  const texts = useLang('party');
  const { isOverseasShop } = useStores().shoppingBagStore;
  useHiddenTabBar(isShown);
  const { shopping_address_search_shop: searching } = useLang('address');
  const { sett_head_select_address: chooseAddress } = useLang('settlement');

  const [mode, setMode] = useState<Mode>(pickup);
  const occasion = isShown ? `${shop?.id}/${takeoutAddress?.id}` : '';
  const [seen, setSeen] = useState('');
  if (seen !== occasion) {
    setSeen(occasion);
    if (isShown) setMode(takeoutAddress ? delivery : pickup);
  }
  const pickups = usePartyShops(isShown && mode === pickup, shop?.id);
  const deliveries = usePartyAddresses(isShown && mode === delivery && !takeoutAddress);
  const address = takeoutAddress ?? deliveries.selected;
  // Abroad, there are cities in which no shop delivers.
  const isDelivered =
    !isOverseasShop || [shop, ...(pickups.shops ?? [])].some((near) => near?.support_takeaway);

  /** Set while asking whether this shop may deliver to an address that is far away. */
  const [farShopId, setFarShopId] = useState<number>();
  const [isNowhere, setIsNowhere] = useState(false);
  const [isStarting, setIsStarting] = useState(false);
  const run = useRef<object | null>(null);
  const endRun = () => {
    run.current = null;
    setIsStarting(false);
  };
  // A change of the choice cancels a group order that is being started.
  // biome-ignore lint/correctness/useExhaustiveDependencies: ends with what it was started for.
  useEffect(() => endRun, [occasion, mode, address?.id]);

  if (!isShown) return null;

  const startDelivery = async () => {
    if (!address || run.current) return;
    const own = {};
    run.current = own;
    setIsStarting(true);
    // The question about a distant address needs the position.
    const fix = await findPosition();
    if (run.current !== own) return;
    let place: CurrentShop | null | undefined = shop;
    if (!takeoutAddress) {
      void UiFeedback.showLoading({ title: searching });
      place = await findDeliveryShop(address);
      UiFeedback.hideLoading();
      if (run.current !== own) return;
      setIsNowhere(place === null);
    }
    endRun();
    if (!place?.id) return;
    if (isFar(fix, address)) setFarShopId(place.id);
    else clickTakeawayPart(place.id, address.id, true);
  };
  const startFarDelivery = () => {
    setFarShopId(undefined);
    if (farShopId && address?.id) clickTakeawayPart(farShopId, address.id, true);
    hidePartTypeModel?.();
  };

  const isPickup = mode === pickup;
  const places = isPickup ? pickups.shops : deliveries.addresses;
  const isChosen = isPickup ? !!pickups.selected : !!address;
  const noPlace = isPickup ? texts.party_no_shop : texts.party_no_address;
  /** What is missing before the group order can start. */
  const lack =
    !isChosen && (places?.length ? chooseAddress : places ? noPlace : texts.common_loading);
  const start = () => {
    if (lack) tell(lack);
    else if (!isPickup) void startDelivery();
    else if (pickups.selected) clickSelfPart(pickups.selected);
  };

  return (
    <>
      <Sheet name={texts.party_party_title} onClose={() => hidePartTypeModel?.()}>
        <View role="tablist" style={styles.tabs}>
          <Tab
            isActive={isPickup}
            title={texts.party_self_party}
            icon={
              isPickup
                ? '/img/index/list_icon_mendian1.png'
                : '/img/party/list_icon_mendian_gray1.png'
            }
            marker="/img/index/party_span.png"
            onPress={() => setMode(pickup)}
          />
          {isDelivered && (
            <Tab
              isActive={!isPickup}
              title={texts.party_takeaway_party}
              remark={texts.party_type_title_a}
              icon={
                isPickup
                  ? '/img/party/list_icon_waimai_gray1.png'
                  : '/img/index/list_icon_waimai1.png'
              }
              marker="/img/index/party_span_right1.png"
              onPress={() => setMode(delivery)}
            />
          )}
        </View>
        <Text role="heading" style={styles.title}>
          {isPickup ? texts.party_selected_shop : texts.party_delivery_address}
        </Text>
        <ScrollView role="radiogroup" style={styles.places} contentContainerStyle={styles.content}>
          {isPickup ? (
            <PickupPlaces {...pickups} />
          ) : (
            <DeliveryPlaces {...deliveries} takeoutAddress={takeoutAddress} shopName={shop?.name} />
          )}
        </ScrollView>
        <Text style={styles.note}>{partyTexts.madeAtOnce}</Text>
        <View style={styles.buttons}>
          <Button
            kind="second"
            text={texts.party_decline}
            style={styles.button}
            onPress={hidePartTypeModel}
          />
          <Button
            text={texts.party_creat_order}
            aria-label={lack ? clausesText(texts.party_creat_order, lack) : undefined}
            isAtWork={isStarting}
            aria-disabled={!!lack}
            style={styles.button}
            onPress={start}
          />
        </View>
      </Sheet>
      <AddressAlertModal
        show={farShopId !== undefined}
        data={address}
        changeAddr={() => setFarShopId(undefined)}
        confirm={startFarDelivery}
      />
      {isNowhere ? <ShoppingAddressModal closeModalStatus={() => setIsNowhere(false)} /> : null}
    </>
  );
});

interface TabProps {
  isActive: boolean;
  title?: string;
  remark?: string;
  icon: string;
  marker: string;
  onPress: () => void;
}

const Tab = ({ isActive, title, remark, icon, marker, onPress }: TabProps) => (
  <Tappable
    role="tab"
    aria-selected={isActive}
    style={[styles.tab, isActive && styles.activeTab]}
    onPress={onPress}
  >
    <View style={styles.tabLine}>
      <Icon src={icon} style={styles.tabIcon} />
      <Text style={[styles.tabTitle, isActive && styles.activeTitle]}>{title}</Text>
    </View>
    {remark ? <Text style={styles.remark}>{remark}</Text> : null}
    {isActive ? <Icon src={marker} style={styles.marker} /> : null}
  </Tappable>
);

const styles = createStyles({
  tabs: { flexDirection: 'row', backgroundColor: '#EFECE8' },
  tab: { flex: 1, minHeight: 62, padding: 8, alignItems: 'center', justifyContent: 'center' },
  activeTab: { borderTopLeftRadius: 16, borderTopRightRadius: 16, backgroundColor: '#fff' },
  tabLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  tabIcon: { width: 22, height: 22 },
  tabTitle: { ...type.item, flexShrink: 1, color: colors.text },
  activeTitle: { fontWeight: '600', color: colors.ink },
  remark: { ...type.note, textAlign: 'center' },
  marker: { position: 'absolute', bottom: 2, width: 28, height: 4 },
  title: { ...type.label, marginTop: 14, marginHorizontal: 16, marginBottom: 10 },
  // Keeps the height, and so the tabs' place, whatever the tab holds.
  places: { flexGrow: 0, flexShrink: 1, height: 348 },
  content: { paddingHorizontal: 16 },
  note: { ...type.note, paddingTop: 12, paddingHorizontal: 16, textAlign: 'center' },
  button: { flex: 1, alignSelf: 'auto' },
  buttons: { paddingHorizontal: 16, paddingVertical: 12, flexDirection: 'row', gap: 12 },
});
