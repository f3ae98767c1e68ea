import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { shopAddress } from '#/components/shop/shopAddress';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Box, DialogButtons } from '#/kit/Box';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { distanceAway } from '#/rules/shop/distance';
import { useLang, useStores } from '#/store/context';
import { commonTexts } from '#/texts/common';

interface Props {
  isShow?: boolean;
  onNearbyShopModalConfirmPress: () => void;
  /** The customer wants another shop. */
  onNearbyShopModalCancelPress: () => void;
  onNearbyShopModalClose: () => void;
}

/** Has the customer confirm the shop, because others are close to it. */
export const SecondConfirmationModal = observer((props: Props) => {
  const { isShow = false, onNearbyShopModalClose: close } = props;
  const texts = useLang('settlement');
  const { shop } = useStores().shoppingBagStore;
  if (!isShow) return null;
  const { name, distance } = shop;
  return (
    <Box name={texts.sett_modal_title} onClose={close}>
      <Text role="heading" style={styles.title}>
        {texts.sett_modal_title}
      </Text>
      <View style={styles.shop}>
        <View style={styles.line}>
          <Icon src="/img/index/index_shop_address.png" style={styles.icon} />
          <Text style={styles.name}>{name}</Text>
        </View>
        {!!distance && (
          <Text style={styles.distance}>
            {distanceAway(Number(distance), texts.sett_modal_distance)}
          </Text>
        )}
        <Text style={textStyles.text}>{shopAddress(shop)}</Text>
      </View>
      <DialogButtons
        choices={[
          { text: texts.sett_btn_change_store, onPress: props.onNearbyShopModalCancelPress },
          { text: texts.sett_btn_isOk_store, onPress: props.onNearbyShopModalConfirmPress },
        ]}
      />
      <Tappable aria-label={commonTexts.close} hitSlop={10} style={styles.close} onPress={close}>
        <Icon src="/img/party/close1.png" style={styles.cross} />
      </Tappable>
    </Box>
  );
});

const styles = createStyles({
  title: { ...type.heading, marginHorizontal: 20, textAlign: 'center' },
  shop: { marginTop: 16, padding: 14, gap: 6, borderRadius: 10, backgroundColor: colors.ground },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 18, height: 18 },
  name: { ...type.item, flexShrink: 1 },
  distance: {
    ...type.note,
    alignSelf: 'flex-start',
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: 4,
    overflow: 'hidden',
    color: colors.link,
    backgroundColor: colors.hint,
  },
  close: { position: 'absolute', top: 16, right: 16 },
  cross: { width: 18, height: 18 },
});
