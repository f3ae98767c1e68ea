import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { commonTexts } from '#/texts/common';

/** Leads to the reports of the shop; the customer can put it away. */
export const StaffCardStrip = observer(({ onClose }: { onClose: () => void }) => {
  const texts = useLang('index');
  const { shop } = useStores().shoppingBagStore;
  return (
    <View style={styles.strip}>
      <Tappable
        role="link"
        aria-label={texts.index_check_ice_report}
        style={styles.card}
        onPress={() => Navigator.to(url(routes.shopReport, { shopId: shop.id }))}
      >
        <Icon src="/img/index/staff_card_index1.png" style={styles.picture} />
      </Tappable>
      <Tappable aria-label={commonTexts.close} style={styles.close} onPress={onClose}>
        <Icon src="/img/index/round-cancel.png" style={styles.closeIcon} />
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  strip: { height: 55, paddingHorizontal: 12, justifyContent: 'center' },
  card: { height: 48, borderRadius: 8, overflow: 'hidden' },
  picture: { width: '100%', height: 48, resizeMode: 'cover' },
  close: {
    position: 'absolute',
    right: 14,
    top: 0,
    bottom: 0,
    width: 30,
    alignItems: 'center',
    justifyContent: 'center',
  },
  closeIcon: { width: 16, height: 16 },
});
