import { observer } from 'mobx-react-lite';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { getSrc } from '../../adapter/imageUtil';
import { colors } from '../../config/colors';
import { createStyles } from '../../framework/units';
import { useLang } from '../../store/context';

/** Tells that no shop delivers to the chosen address. */
export const ShoppingAddressModal = observer(
  ({ closeModalStatus }: { closeModalStatus?: () => void }) => {
    const texts = useLang('address');
    const title = texts.shopping_address_cant_delivery;
    return (
      <View style={styles.layer}>
        <View role="dialog" aria-modal aria-label={title} style={styles.box}>
          <Image
            style={styles.picture}
            source={{ uri: getSrc('/img/index/tankuang_illu_wufapeisong.png', -1) }}
            alt=""
            resizeMode="contain"
          />
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
          <Text style={styles.content}>{texts.shopping_address_cant_delivery_content}</Text>
          <Pressable
            role="button"
            style={({ pressed }) => [styles.button, pressed && styles.pressed]}
            onPress={() => closeModalStatus?.()}
          >
            <Text style={styles.buttonText}>{texts.common_i_know}</Text>
          </Pressable>
        </View>
      </View>
    );
  },
);

const styles = createStyles({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: 1000,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  box: {
    width: 295,
    // The middle of the box stands 30 above the middle of the layer.
    marginBottom: 60,
    padding: 20,
    borderRadius: 12,
    alignItems: 'center',
    backgroundColor: '#fff',
  },
  picture: { width: 256, height: 154 },
  title: {
    marginTop: 12,
    fontSize: 17,
    lineHeight: 23,
    fontWeight: '600',
    textAlign: 'center',
    color: colors.ink,
  },
  content: {
    marginTop: 8,
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'center',
    color: colors.text,
  },
  button: {
    alignSelf: 'stretch',
    height: 42,
    marginTop: 20,
    borderRadius: 21,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  pressed: { opacity: 0.7 },
  buttonText: { fontSize: 15, fontWeight: '600', color: '#fff' },
});
