import { observer } from 'mobx-react-lite';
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
        <>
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
        </>
      }
    />
  );
});

const styles = createStyles({ button: { marginLeft: 10 } });
