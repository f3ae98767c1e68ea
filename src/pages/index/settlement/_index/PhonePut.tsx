import { observer } from 'mobx-react-lite';
import { Text, TextInput, View } from 'react-native';
import { UiFeedback } from '#/adapter/uiFeedback';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';

interface Props {
  phone?: string;
  onGetPhone: (phone: string) => void;
}

/** The number that the shop calls when the drinks wait. */
export const PhonePut = observer(({ phone = '', onGetPhone }: Props) => {
  const texts = useLang('settlement');
  const { user } = useStores();
  const fillIn = () => {
    const { phone: own } = user.userInfo;
    if (own) onGetPhone(own);
    else void UiFeedback.showToast({ title: texts.sett_toast_get_phone_fail ?? '' });
  };
  return (
    <View style={styles.row}>
      <Text style={styles.title}>{texts.sett_phone_title}</Text>
      <TextInput
        aria-label={texts.sett_phone_title}
        style={styles.field}
        value={phone}
        placeholder={texts.sett_phone_placeholder}
        placeholderTextColor={colors.quiet}
        maxLength={16}
        inputMode="tel"
        autoComplete="tel"
        onChangeText={onGetPhone}
      />
      <Tappable hitSlop={8} style={styles.button} onPress={fillIn}>
        <Text style={styles.buttonText}>{texts.sett_phone_btn_text}</Text>
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { fontSize: 14, color: colors.ink },
  field: {
    flex: 1,
    minWidth: 0,
    height: 44,
    padding: 0,
    fontSize: 15,
    fontVariant: ['tabular-nums'],
    color: colors.ink,
    textAlign: 'right',
  },
  button: {
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: colors.gold,
  },
  buttonText: { fontSize: 11, lineHeight: 15, color: colors.link },
});
