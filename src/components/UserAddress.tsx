import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { DeliveryAddress } from '#/api/records/address';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles } from '#/kit/type';
import { labelText } from '#/lang/phrases';
import { contactText, placeText, receiverText } from '#/lang/receiver';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  mallAddress: DeliveryAddress | null;
  choose: () => void;
  /** Shown until an address is chosen. */
  missing?: string;
  /** Label of the line with the recipient. */
  receiver?: string;
}

/** Opens the address book for goods of the department store. Flash sales have their own. */
export const chooseMallAddress = (chosen: DeliveryAddress | null, isSeckill = false) =>
  Navigator.to(
    url(routes.shoppingAddress, {
      isShowUselessAddress: 1,
      mallShowAddress: true,
      addressId: chosen?.id ?? -1,
      isSeckill,
      mall: 1,
    }),
  );

/** The delivery address of a parcel. A tap chooses another one. */
export const UserAddress = observer((props: Props) => {
  const { mallAddress, choose, receiver } = props;
  const texts = useLang('settlement');
  const { missing = texts.sett_head_select_address } = props;
  const place = mallAddress && placeText(mallAddress);
  const { name, phone } = mallAddress ?? {};
  return (
    <Tappable role="link" style={styles.row} onPress={choose}>
      <Icon src="/img/index/location.png" style={styles.pin} />
      <View style={styles.words}>
        <Text style={[textStyles.item, !place && styles.missing]}>{place || missing}</Text>
        {!!name && (
          <Text style={textStyles.text}>
            {receiver
              ? labelText(receiver, contactText(name, phone))
              : receiverText(mallAddress ?? {})}
          </Text>
        )}
      </View>
      <Icon src="/img/common/more-arrow-right.png" style={styles.arrow} />
    </Tappable>
  );
});

const styles = createStyles({
  row: { minHeight: 52, paddingVertical: 10, flexDirection: 'row', alignItems: 'center', gap: 10 },
  pin: { width: 18, height: 18 },
  missing: { color: colors.link },
  words: { flex: 1, gap: 2 },
  arrow: { width: 14, height: 14, marginRight: -3 },
});
