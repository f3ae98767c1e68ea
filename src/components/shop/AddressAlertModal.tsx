import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { DeliveryAddress } from '#/api/records/address';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Box, DialogButtons } from '#/kit/Box';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { placeText, receiverText } from '#/lang/receiver';
import { isFarAway } from '#/rules/shop/delivery';
import { distanceAway } from '#/rules/shop/distance';
import { useLang, useStores } from '#/store/context';

interface Props {
  show?: boolean;
  data?: DeliveryAddress;
  changeAddr?: () => void;
  confirm?: () => void;
}

/** Asks the customer to confirm the delivery address. */
export const AddressAlertModal = observer(({ show = false, data, changeAddr, confirm }: Props) => {
  const { user } = useStores();
  const texts = useLang('address');
  if (!show || !data) return null;

  const isFar = user.userLocation.latitude !== 0 && isFarAway(data);

  return (
    <Box name={texts.takeaways_alert_title} onClose={changeAddr}>
      <Text role="heading" style={styles.title}>
        {texts.takeaways_alert_title}
      </Text>
      <View style={styles.box}>
        <Text style={textStyles.item}>{placeText(data)}</Text>
        <Text style={textStyles.text}>{receiverText(data, data.sex !== 'male')}</Text>
      </View>
      {isFar && (
        <View style={styles.warning}>
          <Icon src="/img/index/distance_warning.png" style={styles.icon} />
          <Text style={styles.warningText}>
            {distanceAway(Number(data.distance ?? 0), texts.takeaways_alert_distance)}
          </Text>
        </View>
      )}
      <DialogButtons
        choices={[
          { text: texts.takeaways_alert_change, onPress: changeAddr },
          { text: texts.takeaways_alert_confirm, onPress: confirm },
        ]}
      />
    </Box>
  );
});

const styles = createStyles({
  title: { ...type.heading, textAlign: 'center' },
  box: { marginTop: 16, padding: 14, gap: 6, borderRadius: 8, backgroundColor: colors.ground },
  warning: { marginTop: 12, flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 16, height: 16 },
  warningText: { ...type.text, flexShrink: 1, color: colors.red },
});
