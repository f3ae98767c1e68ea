import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { useLang, useStores } from '#/store/context';
import { Tick } from './Tick';

/** The insulated bag for drinks, which the customer may deselect. */
export const ShoppingBagBoxFeeItem = observer(() => {
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  return (
    <View style={styles.row}>
      <Tick
        checked={bags.isSelectPackingFee}
        name={texts.index_box_fee}
        onPress={() => bags.setIsSelectPackingFee()}
      />
      <Icon src="/img/index/popup_icon_insulation_bags_normal.png" style={styles.picture} />
      <View style={styles.words}>
        <Text style={styles.name}>{texts.index_box_fee}</Text>
        <Text style={styles.text}>{texts.index_box_fee_tip}</Text>
        <Text style={styles.price}>
          {together(bags.money(bags.shownPackingFee), bags.taxNote(bags.packingFee))}
        </Text>
      </View>
    </View>
  );
});

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 10,
  },
  picture: { width: 60, height: 60 },
  words: { flex: 1, gap: 2 },
  name: type.label,
  text: type.note,
  price: type.item,
});
