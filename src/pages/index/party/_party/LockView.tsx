import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import type { Settling } from './Settling';

/** Asks a master who has left the checkout to pay, or to unlock the group order for changes. */
export const LockView = observer(({ settling }: { settling: Settling }) => {
  const texts = useLang('party');
  return (
    <View style={styles.cover}>
      <Icon src="/img/party/icon-lock.png" style={styles.picture} />
      <Text style={styles.text}>{texts.party_order_lock_tips}</Text>
      <Button text={texts.party_order_unlock} onPress={settling.unLockOrder} />
      <Tappable role="link" hitSlop={10} onPress={settling.goSettememtPage}>
        <Text style={styles.link}>{texts.party_order_no_unlock}</Text>
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  cover: {
    ...StyleSheet.absoluteFill,
    zIndex: layers.obstacle,
    alignItems: 'center',
    paddingTop: 96,
    paddingHorizontal: 32,
    backgroundColor: '#fff',
  },
  picture: { width: 200, height: 167 },
  text: { ...type.text, marginTop: 24, marginBottom: 32, textAlign: 'center' },
  link: { ...type.label, marginTop: 20, color: colors.link },
});
