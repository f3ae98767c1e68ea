import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { LocationAdapter } from '#/adapter/location';
import { makePhoneCall } from '#/adapter/systemUtil';
import type { OrderShop } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

/** Who makes the drinks, and how to get there. */
export const ShopAddressRow = observer(({ shop }: { shop: OrderShop }) => {
  const texts = useLang('code');
  const { name, address = '', city = '', district = '', contact_phone, latitude, longitude } = shop;
  const showWay = () =>
    LocationAdapter.openLocation({
      latitude: Number(latitude),
      longitude: Number(longitude),
      name,
      address: `${city}${district}${address}`,
    });
  return (
    <View style={styles.row}>
      <View style={styles.about}>
        <Text style={styles.name}>{name}</Text>
        <Text style={styles.address}>{address}</Text>
      </View>
      {!!contact_phone && (
        <Tappable
          aria-label={texts.take_btn_call_store}
          style={styles.button}
          onPress={() => void makePhoneCall({ phoneNumber: contact_phone })}
        >
          <Icon src="/img/order/icon_phone.png" style={styles.icon} />
        </Tappable>
      )}
      {!!latitude && (
        <Tappable aria-label={texts.take_goto_store} style={styles.button} onPress={showWay}>
          <Icon src="/img/order/icon_map.png" style={styles.icon} />
        </Tappable>
      )}
    </View>
  );
});

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 6 },
  about: { flex: 1, gap: 2 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '600', color: colors.ink },
  address: { fontSize: 12, lineHeight: 17, color: colors.quiet },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 24, height: 24 },
});
