import { observer } from 'mobx-react-lite';
import { Navigator } from '#/adapter/navigate';
import type { DeliveryAddress } from '#/api/records/address';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { useLang } from '#/store/context';
import {
  CurrentAddressCard,
  MoreRow,
  NoPlaceCard,
  PartyAddressCard,
  PartyShopCard,
  PlaceholderCards,
} from './PartyCards';
import type { usePartyAddresses, usePartyShops } from './places';

const openShops = () => Navigator.to(url(routes.chooseShop, { creatParty: 1 }));
const openAddresses = () => Navigator.to(url(routes.shoppingAddress, { isParty: 1 }));
const addAddress = () => Navigator.to(url(routes.insertAddress, { isParty: 1 }));

export const PickupPlaces = observer((props: ReturnType<typeof usePartyShops>) => {
  const { shops, selected, select } = props;
  const { party_no_shop, party_self_select, party_more_shop } = useLang('party');
  if (!shops) return <PlaceholderCards />;
  if (!shops.length) {
    return <NoPlaceCard text={party_no_shop} link={party_self_select} onPress={openShops} />;
  }
  return (
    <>
      {shops.map((shop) => (
        <PartyShopCard key={shop.id} shop={shop} isSelected={shop === selected} onSelect={select} />
      ))}
      <MoreRow text={party_more_shop} onPress={openShops} />
    </>
  );
});

interface DeliveryProps extends ReturnType<typeof usePartyAddresses> {
  /** The menu's current delivery address. If set, it is the only choice. */
  takeoutAddress: DeliveryAddress | null;
  shopName?: string;
}

export const DeliveryPlaces = observer((props: DeliveryProps) => {
  const { addresses, selected, select, takeoutAddress, shopName } = props;
  const { party_no_address, party_add_address, party_other_address } = useLang('party');
  if (!takeoutAddress && !addresses) return <PlaceholderCards />;
  if (!takeoutAddress && !addresses?.length) {
    return <NoPlaceCard text={party_no_address} link={party_add_address} onPress={addAddress} />;
  }
  return (
    <>
      {takeoutAddress ? (
        <CurrentAddressCard address={takeoutAddress} shopName={shopName} />
      ) : (
        addresses?.map((address) => (
          <PartyAddressCard
            key={address.id}
            address={address}
            isSelected={address === selected}
            onSelect={select}
          />
        ))
      )}
      <MoreRow text={party_other_address} onPress={openAddresses} />
    </>
  );
});
