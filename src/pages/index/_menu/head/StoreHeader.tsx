import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { pickUp } from '#/components/shop/pickUp';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { usePageShow } from '#/framework/shown';
import { hasLargeText } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { ZvSwitch } from '#/kit/ZvSwitch';
import { placeText } from '#/lang/receiver';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';
import { changePartyShop } from '../party/changePartyShop';
import { shopNameHeight } from './menuTop';
import { useStoreStar } from './storeStar';

const pickup = 0;
const delivery = 1;

interface Props {
  /** The menu belongs to a group order. */
  isParty?: boolean;
  isShowSearch: boolean;
  handleToggleSearch: (open: boolean) => void;
  /** The link that opened the menu asked for delivery (1) or pickup (2). */
  initTakeawayStatus?: number;
  /**
   * Shown beside the name, and shrinks to what the name leaves. Large texts and addresses leave no
   * room for it.
   */
  tag?: ReactNode;
}

/**
 * The position of the switch between pickup and delivery. Delivery lasts only if the customer
 * chooses an address.
 */
function useWay(initTakeawayStatus: number) {
  const stores = useStores();
  const { shoppingBagStore: store } = stores;
  const [isChoosing, setIsChoosing] = useState(false);
  // Runs when the customer returns from the addresses, with or without one.
  usePageShow(() => setIsChoosing(false));
  useEffect(() => {
    if (initTakeawayStatus === 2) store.setTakeoutAddress(null);
  }, [initTakeawayStatus, store]);

  const choose = (chosen: number) => {
    setIsChoosing(chosen === delivery);
    if (chosen === pickup) return pickUp(stores);
    // Lets the switch finish its animation.
    setTimeout(() => Navigator.to(url(routes.shoppingAddress, { isShowUselessAddress: 0 })), 200);
  };
  return { way: isChoosing || store.takeoutAddress ? delivery : pickup, choose };
}

/** The shop that makes the drinks, and how the customer gets them. */
export const StoreHeader = observer((props: Props) => {
  const { isParty = false, isShowSearch, handleToggleSearch } = props;
  const { initTakeawayStatus = 0 } = props;
  const isLarge = hasLargeText();
  const { user, shoppingBagStore: store } = useStores();
  const texts = useLang('index');
  const { index_self_pick, index_takeaway } = texts;
  const { way, choose } = useWay(initTakeawayStatus);
  const star = useStoreStar();

  const { shop, takeoutAddress, isShowShopDetailInfo: isOpen } = store;
  const tag = isLarge || takeoutAddress ? null : props.tag;
  const party = isParty ? user.partyOrder : null;
  const address = way === delivery ? takeoutAddress : null;
  const shownAddress = isParty ? null : address;
  // Abroad, delivery is chosen at the checkout. The switch is still shown then, as the only way
  // back to pickup from the menu.
  const hasSwitch = !isParty && (!store.isOverseasShop || !!takeoutAddress);

  const changePlace = () => {
    if (isParty) return changePartyShop({ user });
    Navigator.to(
      address ? url(routes.shoppingAddress, { addressId: address.id }) : routes.chooseShop,
    );
    if (isOpen) store.setIsShowShopDetailInfo();
  };

  const openSearch = () => {
    if (isShowSearch) return;
    const loginCallBack = () => handleToggleSearch(true);
    void user.checkLoginPipeline({ loginCallBack });
  };

  return (
    <View style={[styles.header, isLarge && styles.inLines]}>
      {!isParty && !takeoutAddress && (
        <Tappable
          role="checkbox"
          aria-label={menuTexts.favouriteShop}
          aria-checked={star.isStarred}
          hitSlop={{ top: 10, bottom: 10, left: 14, right: 4 }}
          onPress={star.toggle}
        >
          <Icon
            src={`/img/common/star_${star.isStarred ? 'active' : 'normal'}.png`}
            style={styles.icon}
          />
        </Tappable>
      )}
      <View style={[styles.middle, isLarge && styles.line]}>
        <Tappable
          style={[styles.place, { minHeight: shopNameHeight() }, !tag && styles.wide]}
          onPress={changePlace}
        >
          {shownAddress && <Icon src="/img/order/order_icon_address@3x.png" style={styles.icon} />}
          <Text numberOfLines={isLarge ? undefined : 1} style={styles.name}>
            {shownAddress ? placeText(shownAddress) : shop.name}
          </Text>
          {isParty && (
            <Text style={styles.tag}>{party?.addressId ? index_takeaway : index_self_pick}</Text>
          )}
          <Icon src="/img/common/black_arrow_right.png" style={styles.arrow} />
        </Tappable>
        {tag}
      </View>
      {isParty && (
        <Tappable hitSlop={6} style={styles.search} onPress={openSearch}>
          <Icon src="/img/index/nav_icon_search.png" style={styles.searchIcon} />
          <Text style={styles.searchText}>{texts.common_search}</Text>
        </Tappable>
      )}
      {hasSwitch && index_self_pick && index_takeaway && (
        <ZvSwitch
          labels={[index_self_pick, index_takeaway]}
          currentIndex={way}
          onClickItemAction={choose}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  header: {
    paddingTop: 2,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    backgroundColor: '#fff',
  },
  // The name has a line of its own, and the switch or the search the next one.
  inLines: { flexWrap: 'wrap', paddingBottom: 8 },
  middle: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  line: { flexBasis: '80%' },
  place: {
    flexShrink: 0,
    maxWidth: '74%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
  },
  wide: { flexGrow: 1, maxWidth: '100%' },
  icon: { width: 18, height: 18 },
  name: { ...type.item, flexShrink: 1, fontWeight: '600' },
  tag: {
    ...type.note,
    paddingHorizontal: 5,
    borderRadius: 4,
    overflow: 'hidden',
    color: colors.link,
    backgroundColor: '#FBF3EA',
  },
  arrow: { width: 12, height: 12 },
  search: {
    minHeight: 30,
    borderRadius: 15,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    backgroundColor: colors.ground,
  },
  searchIcon: { width: 15, height: 15 },
  searchText: type.label,
});
