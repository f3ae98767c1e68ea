import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { DeliveryAddress } from '../../api/records/address';
import { colors } from '../../config/colors';
import { createStyles } from '../../framework/units';
import { useLang, useStores } from '../../store/context';
import { LangStore } from '../../store/lang';
import { Icon } from '../Icon';
import { kilometres } from './distance';

interface Props {
  show?: boolean;
  data?: DeliveryAddress;
  changeAddr?: () => void;
  confirm?: () => void;
}

const farKilometres = 5;

/** Asks whether the drinks really go to this address. Its host shows and hides it. */
export const AddressAlertModal = observer(({ show = false, data, changeAddr, confirm }: Props) => {
  const { user } = useStores();
  const texts = useLang('address');
  if (!show || !data) return null;

  const { address, description, name, sex, phone } = data;
  const title = sex === 'male' ? texts.common_sir : texts.common_lady;
  const distance = kilometres(data.distance ?? 0);
  const isFar = user.userLocation.latitude !== 0 && Number(distance) >= farKilometres;

  return (
    <View style={styles.layer}>
      <View role="dialog" aria-modal aria-label={texts.takeaways_alert_title} style={styles.card}>
        <Text role="heading" style={styles.title}>
          {texts.takeaways_alert_title}
        </Text>
        <View style={styles.box}>
          <Text style={styles.address}>{`${address} ${description}`}</Text>
          <Text style={styles.receiver}>
            {LangStore.template(texts.takeaways_alert_receiver, { name, title, phone })}
          </Text>
        </View>
        {isFar && (
          <View style={styles.warning}>
            <Icon src="/img/index/distance_warning.png" style={styles.icon} />
            <Text style={styles.warningText}>
              {LangStore.template(texts.takeaways_alert_distance, { distance })}
            </Text>
          </View>
        )}
        <View style={styles.buttons}>
          <Pressable
            role="button"
            style={({ pressed }) => [styles.button, pressed && styles.pressed]}
            onPress={() => changeAddr?.()}
          >
            <Text style={styles.text}>{texts.takeaways_alert_change}</Text>
          </Pressable>
          <Pressable
            role="button"
            style={({ pressed }) => [styles.button, styles.strong, pressed && styles.pressed]}
            onPress={() => confirm?.()}
          >
            <Text style={[styles.text, styles.strongText]}>{texts.takeaways_alert_confirm}</Text>
          </Pressable>
        </View>
      </View>
    </View>
  );
});

const styles = createStyles({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: 500,
    justifyContent: 'center',
    backgroundColor: 'rgba(52, 52, 52, 0.57)',
  },
  card: { marginHorizontal: 28, padding: 20, borderRadius: 12, backgroundColor: '#fff' },
  title: { fontSize: 17, fontWeight: '600', textAlign: 'center', color: colors.ink },
  box: { marginTop: 16, padding: 14, gap: 6, borderRadius: 8, backgroundColor: colors.ground },
  address: { fontSize: 15, lineHeight: 21, fontWeight: '500', color: colors.ink },
  receiver: { fontSize: 13, lineHeight: 18, color: colors.text },
  warning: { marginTop: 12, flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 16, height: 16 },
  warningText: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: colors.red },
  buttons: { marginTop: 20, flexDirection: 'row', gap: 12 },
  button: {
    flex: 1,
    minHeight: 42,
    paddingHorizontal: 8,
    paddingVertical: 6,
    borderRadius: 21,
    borderWidth: 1,
    borderColor: colors.gold,
    alignItems: 'center',
    justifyContent: 'center',
  },
  strong: { backgroundColor: colors.gold },
  pressed: { opacity: 0.7 },
  text: { fontSize: 15, textAlign: 'center', color: colors.link },
  strongText: { fontWeight: '600', color: '#fff' },
});
