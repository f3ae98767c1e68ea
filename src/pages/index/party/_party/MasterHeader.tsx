import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { clausesText, together } from '#/lang/phrases';
import { placeText } from '#/lang/receiver';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { Avatar } from './Avatar';
import { Arrow, ModeTag, ShopLine } from './ShopLine';
import type { RoomParts } from './view';

const shownFaces = 5;

interface Props extends RoomParts {
  onShare: () => void;
}

export const MasterHeader = observer(({ room, shop, actions, onShare }: Props) => {
  const texts = useLang('party');
  return (
    <Block>
      {room.isTakeaway ? (
        <DeliveryLines shop={shop} actions={actions} />
      ) : (
        <ShopLine info={shop.info} isTakeaway={false} isMaster onPress={actions.changeShop} />
      )}
      <Faces room={room} />
      <View style={styles.buttons}>
        <Button
          kind="quiet"
          size="medium"
          text={texts.party_cancel_order}
          style={styles.button}
          onPress={actions.onClickCancelButton}
        />
        <Button
          kind="second"
          size="medium"
          text={texts.party_invite_friends}
          style={styles.button}
          onPress={onShare}
        />
      </View>
    </Block>
  );
});

const DeliveryLines = observer(({ shop, actions }: Pick<RoomParts, 'shop' | 'actions'>) => {
  const { party_takeaway_tips } = useLang('party');
  const { takeoutAddress } = useStores().shoppingBagStore;
  const address = takeoutAddress ?? shop.pageAddress;
  const { shopName } = shop.info ?? {};
  return (
    <View style={styles.delivery}>
      <Tappable style={styles.line} onPress={actions.changeAddress}>
        <Icon src="/img/common/address_distance.icon.png" style={styles.sign} />
        <Text numberOfLines={1} style={styles.address}>
          {address && placeText(address)}
        </Text>
        <Arrow />
        <View style={styles.gap} />
        <ModeTag isTakeaway />
      </Tappable>
      <Tappable style={styles.line} onPress={actions.changeShop}>
        <Icon src="/img/party/list_icon_mendian_gray1.png" style={styles.sign} />
        <Text numberOfLines={1} style={styles.shop}>
          {shopName ? together(shopName, party_takeaway_tips) : ' '}
        </Text>
        <Arrow />
      </Tappable>
    </View>
  );
});

/** Shows the members who have begun to choose, and how many are ready. */
const Faces = observer(({ room }: Pick<RoomParts, 'room'>) => {
  const texts = useLang('party');
  const active = room.memberList?.filter(({ status }) => status === 1 || status === 2) ?? [];
  const ready = active.filter(({ status }) => status === 2).length;
  const choosing = active.length - ready;
  const progress = clausesText(
    ready > 0 && together(ready, texts.party_added_items),
    choosing > 0 && together(choosing, texts.party_member_pending),
  );
  return (
    <View style={styles.faces}>
      {active.slice(0, shownFaces).map(({ userId, userImage }, index) => (
        <Avatar key={userId ?? index} uri={userImage} isSmall />
      ))}
      <Text style={[styles.count, active.length > 0 && styles.besideFaces]}>
        {progress || texts.party_nothing}
      </Text>
    </View>
  );
});

const styles = createStyles({
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
  delivery: { gap: 8 },
  line: { minHeight: 24, flexDirection: 'row', alignItems: 'center', gap: 6 },
  gap: { flex: 1 },
  sign: { width: 16, height: 16 },
  address: { ...type.item, flexShrink: 1 },
  shop: { ...type.text, flexShrink: 1 },
  faces: { minHeight: 36, flexDirection: 'row', alignItems: 'center' },
  count: { ...type.text, flex: 1 },
  besideFaces: { marginLeft: 16 },
});
