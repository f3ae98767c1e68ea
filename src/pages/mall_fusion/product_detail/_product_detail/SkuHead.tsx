import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { moneyOfFen } from '#/adapter/money';
import type { MallItemRecord, MallOptionGroup, MallSku } from '#/api/records/mall';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { pictureOfVariant } from '#/rules/bag/mallVariants';
import { commonTexts } from '#/texts/common';

interface Props {
  item: MallItemRecord;
  /** The chosen variant, if there are any. */
  sku?: MallSku;
  groups: readonly MallOptionGroup[];
  onClose: () => void;
}

export const SkuHead = observer(({ item, sku, groups, onClose }: Props) => {
  const { salePrice, labelPrice = salePrice } = sku ?? item;
  return (
    <View style={styles.head}>
      <PlainImage style={styles.picture} uri={pictureOfVariant(sku, groups) ?? item.thumbnail} />
      <View style={styles.words}>
        <Text role="heading" numberOfLines={2} style={styles.name}>
          {item.name}
        </Text>
        {item.subName ? (
          <Text numberOfLines={2} style={styles.subName}>
            {item.subName}
          </Text>
        ) : null}
        <Text style={styles.price}>
          {moneyOfFen(salePrice, 'cents')}
          {labelPrice === salePrice ? null : (
            <>
              {'  '}
              <Text style={styles.struck}>{moneyOfFen(labelPrice, 'cents')}</Text>
            </>
          )}
        </Text>
      </View>
      <Tappable aria-label={commonTexts.close} hitSlop={10} style={styles.close} onPress={onClose}>
        <Icon src="/img/index/round_close_btn.png" style={styles.closeIcon} />
      </Tappable>
    </View>
  );
});

const styles = createStyles({
  head: { flexDirection: 'row', gap: 12, padding: 16, paddingRight: 48 },
  picture: { width: 96, height: 96, borderRadius: 8, backgroundColor: colors.ground },
  words: { flex: 1, gap: 2 },
  name: type.item,
  subName: type.note,
  price: { ...type.heading, marginTop: 'auto' },
  struck: { ...type.note, fontWeight: '400', textDecorationLine: 'line-through' },
  close: { position: 'absolute', top: 16, right: 16 },
  closeIcon: { width: 20, height: 20 },
});
