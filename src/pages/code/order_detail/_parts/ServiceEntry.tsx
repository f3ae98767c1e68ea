import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { CustomerServiceButton } from '#/components/CustomerServiceButton';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { useLang, useStores } from '#/store/context';

/** Opens the customer-service chat from the page's header. */
export const ServiceEntry = observer(() => {
  const { take_cs } = useLang('code');
  const { user } = useStores();
  return (
    <CustomerServiceButton>
      <View style={styles.face}>
        <Icon src="/img/code/detail/ic_custom_service.png" style={styles.icon} />
        {user.lang !== 'en-US' && (
          // Larger text would be cut off by the header.
          <Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={styles.text}>
            {take_cs}
          </Text>
        )}
      </View>
    </CustomerServiceButton>
  );
});

const styles = createStyles({
  face: { width: 52, height: 44, marginRight: 4, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 22, height: 22 },
  text: { fontSize: 10, lineHeight: 13, color: colors.ink },
});
