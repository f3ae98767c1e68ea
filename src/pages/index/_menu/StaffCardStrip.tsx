import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { commonTexts } from '#/texts/common';

export const staffStripHeight = 44;

/** Link to the shop's inspection reports. Customers can close it. */
export const StaffCardStrip = observer(({ onClose }: { onClose: () => void }) => {
  const texts = useLang('index');
  const { shop } = useStores().shoppingBagStore;
  return (
    <View style={styles.strip}>
      <Tappable
        role="link"
        style={styles.card}
        onPress={() => Navigator.to(url(routes.shopReport, { shopId: shop.id }))}
      >
        <Icon src="/img/common/menu_icon_check.png" style={styles.mark} />
        <Text numberOfLines={1} style={styles.text}>
          {texts.index_check_ice_report}
        </Text>
        <Icon src="/img/common/icon-right-arrow.png" style={styles.arrow} />
      </Tappable>
      <Tappable aria-label={commonTexts.close} hitSlop={6} style={styles.close} onPress={onClose}>
        <Icon src="/img/index/round-cancel.png" style={styles.closeIcon} />
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  strip: {
    height: staffStripHeight - 8,
    marginHorizontal: 16,
    marginBottom: 8,
    borderRadius: 8,
    flexDirection: 'row',
    backgroundColor: colors.hint,
  },
  card: { flex: 1, paddingLeft: 10, flexDirection: 'row', alignItems: 'center', gap: 6 },
  mark: { width: 16, height: 16 },
  text: { ...type.note, flexShrink: 1, color: colors.link },
  arrow: { width: 12, height: 12 },
  close: { width: 36, alignItems: 'center', justifyContent: 'center' },
  closeIcon: { width: 16, height: 16 },
});
