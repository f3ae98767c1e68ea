import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { tell } from '#/adapter/feedback';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { useLang, useStores } from '#/store/context';
import { ModeField, ModeItem } from './ModeItem';

interface Props {
  phone?: string;
  onGetPhone: (phone: string) => void;
}

/** Room for a number as phones fill it in and contacts copy it: "+86 138 0000 0001". */
const longest = 24;

/** Asks for the phone number that the shop calls when the drinks are ready. */
export const PhonePut = observer(({ phone = '', onGetPhone }: Props) => {
  const texts = useLang('settlement');
  const { phone: own } = useStores().user.userInfo;
  return (
    <ModeItem
      title={texts.sett_phone_title}
      renderValue={
        <View style={styles.side}>
          <ModeField
            aria-label={texts.sett_phone_title}
            value={phone}
            placeholder={texts.sett_phone_placeholder}
            maxLength={longest}
            inputMode="tel"
            autoComplete="tel"
            onChangeText={onGetPhone}
          />
          {(!own || phone !== own) && (
            <Button
              kind="second"
              size="small"
              text={texts.sett_phone_btn_text}
              style={styles.button}
              onPress={() => (own ? onGetPhone(own) : tell(texts.sett_toast_get_phone_fail))}
            />
          )}
        </View>
      }
    />
  );
});

const styles = createStyles({
  // The button goes below a number that fills the row.
  side: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 10,
  },
  button: { marginVertical: 6 },
});
