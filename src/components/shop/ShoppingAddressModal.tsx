import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { createStyles } from '#/framework/units';
import { Box, DialogButtons } from '#/kit/Box';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { useLang } from '#/store/context';

/** Tells that no shop delivers to the chosen address. */
export const ShoppingAddressModal = observer(
  ({ closeModalStatus }: { closeModalStatus?: () => void }) => {
    const texts = useLang('address');
    const title = texts.shopping_address_cant_delivery;
    return (
      <Box name={title} style={styles.box} onClose={closeModalStatus}>
        <PlainImage
          style={styles.picture}
          uri={getSrc('/img/index/tankuang_illu_wufapeisong.png', -1)}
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
  // Puts the card 30 above the middle of the page.
  box: { marginBottom: 60 },
  picture: { width: 255, height: 154 },
  title: { ...type.heading, marginTop: 12, textAlign: 'center' },
  content: { ...type.text, marginTop: 8, textAlign: 'center' },
});
