import { observer } from 'mobx-react-lite';
import { Image, Text } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Box, DialogButtons } from '#/kit/Box';
import { useLang } from '#/store/context';

/** Tells that no shop delivers to the chosen address. */
export const ShoppingAddressModal = observer(
  ({ closeModalStatus }: { closeModalStatus?: () => void }) => {
    const texts = useLang('address');
    const title = texts.shopping_address_cant_delivery;
    return (
      <Box name={title} style={styles.box} onClose={closeModalStatus}>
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
        <DialogButtons choices={[{ text: texts.common_i_know, onPress: closeModalStatus }]} />
      </Box>
    );
  },
);

const styles = createStyles({
  // The middle of the card stands 30 above the middle of the page.
  box: { marginBottom: 60 },
  picture: { width: 255, height: 154 },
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
});
