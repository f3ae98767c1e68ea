import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { LocationAdapter } from '#/adapter/location';
import { makePhoneCall } from '#/adapter/systemUtil';
import type { OrderShop } from '#/api/records/order';
import { shopAddress } from '#/components/shop/shopAddress';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  shop: OrderShop;
  /** Hides the address and the map, which delivery orders don't need. */
  isDelivered?: boolean;
  onTap?: (button: 'CONTACT_SHOP' | 'SHOP_LOCATION') => void;
}

export const ShopRow = observer(({ shop, isDelivered = false, onTap }: Props) => {
  const texts = useLang('code');
  const { name, address = '', contact_phone, latitude, longitude } = shop;
  const call = () => {
    onTap?.('CONTACT_SHOP');
    void makePhoneCall({ phoneNumber: contact_phone ?? '' });
  };
  const showWay = () => {
    onTap?.('SHOP_LOCATION');
    const place = { latitude: Number(latitude), longitude: Number(longitude) };
    LocationAdapter.openLocation({ ...place, name, address: shopAddress(shop) });
  };
  return (
    <View style={styles.row}>
      <View style={styles.about}>
        <Text role="heading" style={styles.name}>
          {name}
        </Text>
        {!isDelivered && !!address && <Text style={styles.address}>{address}</Text>}
      </View>
      {!!contact_phone && (
        <Tappable
          aria-label={texts.take_btn_call_store}
          hitSlop={6}
          style={styles.call}
          onPress={call}
        >
          <Icon src="/img/order/icon_phone.png" style={styles.icon} />
          {isDelivered && <Text style={styles.callText}>{texts.take_btn_call_store}</Text>}
        </Tappable>
      )}
      {!isDelivered && !!latitude && (
        <Tappable aria-label={texts.take_goto_store} hitSlop={6} onPress={showWay}>
          <Icon src="/img/order/icon_map.png" style={styles.icon} />
        </Tappable>
      )}
    </View>
  );
});

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingBottom: 12 },
  about: { flex: 1, gap: 2 },
  name: type.item,
  address: type.note,
  call: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  callText: type.label,
  icon: { width: 32, height: 32 },
});
