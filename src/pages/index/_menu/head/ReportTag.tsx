import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import { commonTexts } from '#/texts/common';

/** Link to the shop's inspection reports. Customers can close it. */
export const ReportTag = observer(({ onClose }: { onClose: () => void }) => {
  const texts = useLang('index');
  const { shop } = useStores().shoppingBagStore;
  return (
    <View style={styles.tag}>
      <Tappable
        role="link"
        hitSlop={{ top: 12, bottom: 12 }}
        style={styles.report}
        onPress={() => Navigator.to(url(routes.shopReport, { shopId: shop.id }))}
      >
        <Text numberOfLines={1} style={styles.text}>
          {texts.index_check_ice_report}
        </Text>
      </Tappable>
      <Tappable
        aria-label={commonTexts.close}
        hitSlop={{ top: 12, bottom: 12, right: 6 }}
        style={styles.close}
        onPress={onClose}
      >
        <Icon src="/img/common/closex.png" style={styles.cross} />
      </Tappable>
    </View>
  );
});

const styles = StyleSheet.create({
  tag: {
    flexShrink: 1,
    minHeight: 20,
    borderRadius: 4,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: colors.hint,
  },
  report: { flexShrink: 1, paddingLeft: 6 },
  text: { ...type.mark, color: colors.link },
  close: { width: 20, height: 20, alignItems: 'center', justifyContent: 'center' },
  cross: { width: 9, height: 9 },
});
