import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Sheet } from '#/kit/Sheet';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  visible: boolean;
  onClickAgree: () => void;
  onClickClose: () => void;
}

const green = '#5FA06B';

/** Whoever has the bill split lets the wallet know who took part. */
export const SplitBillSheet = observer(({ visible, onClickAgree, onClickClose }: Props) => {
  const texts = useLang('party');
  return (
    <Sheet
      name={texts.party_application}
      visible={visible}
      style={styles.sheet}
      onClose={onClickClose}
    >
      <View style={styles.head}>
        <Icon src="/img/common/icon_placeholder.png" style={styles.logo} />
        <Text role="heading" style={styles.title}>
          {texts.party_application}
        </Text>
        <Tappable aria-label={texts.common_close} hitSlop={12} onPress={onClickClose}>
          <Icon src="/img/common/login_icon_close.png" style={styles.close} />
        </Tappable>
      </View>
      <Text style={styles.heading}>{texts.party_authorize_title}</Text>
      {[texts.party_members_info, texts.party_bill_info].map((info) => (
        <View key={info} style={styles.info}>
          <View style={styles.bullet} />
          <Text style={styles.text}>{info}</Text>
        </View>
      ))}
      <Tappable style={styles.agree} onPress={onClickAgree}>
        <Text style={styles.agreeText}>{texts.party_agree}</Text>
      </Tappable>
    </Sheet>
  );
});

const styles = createStyles({
  sheet: {
    minHeight: 326,
    padding: 20,
    gap: 14,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  logo: { width: 24, height: 24 },
  title: { flex: 1, fontSize: 15, lineHeight: 21, color: colors.ink },
  close: { width: 20, height: 20 },
  heading: { marginTop: 10, fontSize: 19, lineHeight: 26, fontWeight: '600', color: colors.ink },
  info: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  bullet: { width: 6, height: 6, borderRadius: 3, backgroundColor: green },
  text: { flex: 1, fontSize: 14, lineHeight: 20, color: colors.text },
  agree: {
    height: 46,
    marginTop: 'auto',
    borderRadius: 23,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: green,
  },
  agreeText: { fontSize: 16, fontWeight: '600', color: '#fff' },
});
