import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { DeliveryAddress } from '#/api/records/address';
import type { ShopRecord } from '#/api/records/shop';
import { TeaProgress } from '#/components/shop/TeaProgress';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { placeText, receiverText } from '#/lang/receiver';
import { Tappable } from '#/platform/Tappable';
import { busyColor, busyPercent, busyText } from '#/rules/shop/busyLevel';
import { cityLabel } from '#/rules/shop/delivery';
import { distanceFromYou } from '#/rules/shop/distance';
import { isResting } from '#/rules/shop/resting';
import { getShopState } from '#/rules/shop/shopState';
import { useLang } from '#/store/context';

interface CardProps {
  isSelected: boolean;
  /** Without it, the card can't be selected. */
  onPress?: () => void;
  children: ReactNode;
}

const Card = ({ isSelected, onPress, children }: CardProps) => (
  <Tappable
    role="radio"
    aria-checked={isSelected}
    disabled={!onPress}
    style={[styles.card, isSelected && styles.selected]}
    onPress={onPress}
  >
    {children}
    {isSelected ? (
      <View style={styles.corner}>
        <Icon src="/img/choose_store/checked.png" style={styles.check} />
      </View>
    ) : null}
  </Tappable>
);

interface ShopProps {
  shop: ShopRecord;
  isSelected: boolean;
  onSelect: (shop: ShopRecord) => void;
}

export const PartyShopCard = observer(({ shop, isSelected, onSelect }: ShopProps) => {
  const state = getShopState(shop, 0);
  const percent = busyPercent(shop, state);
  return (
    <Card isSelected={isSelected} onPress={() => onSelect(shop)}>
      <View style={styles.head}>
        <Text numberOfLines={2} style={styles.name}>
          {shop.name}
        </Text>
        {shop.distance ? (
          <Text style={styles.distance}>{distanceFromYou(shop.distance)}</Text>
        ) : null}
      </View>
      {isResting(state) ? null : (
        <TeaProgress progress={percent} color={busyColor(percent, state)} text={busyText(shop)} />
      )}
      <View style={styles.line}>
        <Icon src="/img/common/address_distance.icon.png" style={styles.pin} />
        <Text numberOfLines={2} style={styles.fact}>
          {shop.address}
        </Text>
      </View>
    </Card>
  );
});

interface AddressProps {
  address: DeliveryAddress;
  isSelected: boolean;
  onSelect: (address: DeliveryAddress) => void;
}

export const PartyAddressCard = observer(({ address, isSelected, onSelect }: AddressProps) => {
  const { party_takeaway_default_address } = useLang('party');
  const receiver = receiverText(address);
  const labels = [
    address.is_default === 1 && party_takeaway_default_address,
    cityLabel(address.complete_address),
  ];
  return (
    <Card isSelected={isSelected} onPress={() => onSelect(address)}>
      <Text style={styles.name}>{receiver}</Text>
      <View style={styles.place}>
        {labels.map((label) =>
          label ? (
            <Text key={label} style={styles.label}>
              {label}
            </Text>
          ) : null,
        )}
        <Text style={styles.fact}>{placeText(address)}</Text>
      </View>
    </Card>
  );
});

interface CurrentProps {
  address: DeliveryAddress;
  shopName?: string;
}

/** The menu's current delivery address. */
export const CurrentAddressCard = observer(({ address, shopName = '' }: CurrentProps) => {
  const { index_send_deliver } = useLang('index');
  return (
    <Card isSelected>
      <Text style={styles.name}>{placeText(address)}</Text>
      <Text style={styles.fact}>{receiverText(address)}</Text>
      <Text style={styles.deliverer}>{together(shopName, index_send_deliver)}</Text>
    </Card>
  );
});

/** Shown instead of cards if there are none, with a link to add one. */
export const NoPlaceCard = (props: { text?: string; link?: string; onPress: () => void }) => (
  <View style={[styles.card, styles.empty]}>
    <Text style={styles.fact}>{props.text}</Text>
    <Tappable role="link" hitSlop={10} style={styles.more} onPress={props.onPress}>
      <Text style={styles.link}>{props.link}</Text>
      <Icon src="/img/party/icon-arrow-yellow.png" style={styles.arrow} />
    </Tappable>
  </View>
);

export const MoreRow = ({ text, onPress }: { text?: string; onPress: () => void }) => (
  <Tappable role="link" style={[styles.more, styles.moreRow]} onPress={onPress}>
    <Text style={styles.fact}>{text}</Text>
    <Icon src="/img/party/icon-arrow-gary.png" style={styles.arrow} />
  </Tappable>
);

export const PlaceholderCards = () => (
  <View aria-busy>
    <View style={[styles.card, styles.placeholder]} />
    <View style={[styles.card, styles.placeholder]} />
  </View>
);

const styles = createStyles({
  card: {
    marginBottom: 10,
    padding: 12,
    borderWidth: 1,
    borderColor: colors.line,
    borderRadius: 10,
    gap: 6,
    overflow: 'hidden',
    backgroundColor: '#fff',
  },
  selected: { borderColor: colors.gold, backgroundColor: '#FFFCF8' },
  corner: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    borderLeftWidth: 24,
    borderLeftColor: 'transparent',
    borderBottomWidth: 24,
    borderBottomColor: colors.gold,
  },
  check: { position: 'absolute', top: 11, right: 1, width: 11, height: 11 },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  name: { ...type.item, flexShrink: 1, flexGrow: 1 },
  distance: type.note,
  line: { paddingRight: 16, flexDirection: 'row', alignItems: 'flex-start', gap: 4 },
  pin: { width: 13, height: 13, marginTop: 2 },
  fact: { ...type.note, flexShrink: 1, color: colors.text },
  place: { paddingRight: 16, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  label: {
    ...type.mark,
    paddingHorizontal: 5,
    borderRadius: 3,
    color: colors.link,
    backgroundColor: '#FBF3EA',
  },
  deliverer: { ...type.note, paddingRight: 16, color: colors.link },
  empty: { minHeight: 110, alignItems: 'center', justifyContent: 'center' },
  more: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 2 },
  moreRow: { paddingVertical: 8 },
  link: { ...type.label, color: colors.link },
  arrow: { width: 13, height: 13 },
  placeholder: { height: 86, borderColor: colors.ground, backgroundColor: colors.ground },
});
