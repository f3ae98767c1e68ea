import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { openMenu } from '#/adapter/openLink';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';

/** The "not found" page. */
export const LostPage = observer(() => {
  const texts = useLang('vopp');
  return (
    <View style={styles.page}>
      <Icon src="/img/common/common_lost_icon.png" style={styles.picture} />
      <Text role="heading" style={styles.heading}>
        PAGE NOT FOUND
      </Text>
      <Text style={styles.text}>{texts.vopp_card_UnValid_back_home_tip}</Text>
      <Button text={texts.vopp_card_btn_immite_back} onPress={openMenu} />
    </View>
  );
});

const styles = createStyles({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 32,
    backgroundColor: '#fff',
  },
  picture: { width: 270, height: 225 },
  heading: type.title,
  text: { ...type.text, textAlign: 'center' },
});
