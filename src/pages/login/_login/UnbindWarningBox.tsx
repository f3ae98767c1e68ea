import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { PopUp } from '#/kit/PopUp';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';

/**
 * Says that the phone number belongs to another account, which only customer service can release.
 */
export const UnbindWarningBox = observer(({ onButton }: { onButton: () => void }) => {
  const texts = useLang('userCenter');
  return (
    <PopUp onColse={onButton}>
      <View style={styles.box}>
        <Text style={styles.text}>{texts.center_phone_unbind_text1}</Text>
        <Button text={texts.center_phone_unbind_text2} onPress={onButton} />
        <CustomerServiceButton>
          <Text style={styles.service}>{texts.center_phone_unbind_service}</Text>
        </CustomerServiceButton>
      </View>
    </PopUp>
  );
});

const styles = createStyles({
  box: { alignItems: 'center', paddingTop: 36, paddingHorizontal: 8 },
  text: { ...type.text, marginBottom: 24, textAlign: 'center' },
  service: { ...type.label, paddingVertical: 14, color: colors.link },
});
