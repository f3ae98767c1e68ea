import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { DeliveryAddress } from '#/api/records/address';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Box, DialogButtons } from '#/kit/Box';
import { Icon } from '#/kit/Icon';
import { LangStore } from '#/lang/langStore';
import { placeText, receiverText } from '#/lang/receiver';
import { isFarAway } from '#/rules/shop/delivery';
import { kilometres } from '#/rules/shop/distance';
import { useLang, useStores } from '#/store/context';

interface Props {
  show?: boolean;
  data?: DeliveryAddress;
  changeAddr?: () => void;
  confirm?: () => void;
}

/** Asks whether the drinks really go to this address. Its host shows and hides it. */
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
        <Text style={styles.address}>{placeText(data)}</Text>
        <Text style={styles.receiver}>{receiverText(data, data.sex !== 'male')}</Text>
      </View>
      {isFar && (
        <View style={styles.warning}>
          <Icon src="/img/index/distance_warning.png" style={styles.icon} />
          <Text style={styles.warningText}>
            {LangStore.template(texts.takeaways_alert_distance, {
              distance: kilometres(data.distance ?? 0),
            })}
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
  title: { fontSize: 17, fontWeight: '600', textAlign: 'center', color: colors.ink },
  box: { marginTop: 16, padding: 14, gap: 6, borderRadius: 8, backgroundColor: colors.ground },
  address: { fontSize: 15, lineHeight: 21, fontWeight: '500', color: colors.ink },
  receiver: { fontSize: 13, lineHeight: 18, color: colors.text },
  warning: { marginTop: 12, flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 16, height: 16 },
  warningText: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: colors.red },
});
