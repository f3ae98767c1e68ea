import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { textStyles } from '#/kit/type';
import { useLang, useStores } from '#/store/context';

/** Behind a price: where the menu's are without tax, those of a set hold it. */
export const TaxNote = observer(() => {
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  if (!bags.isShowUnIncludeTaxPrice) return null;
  return <Text style={textStyles.mark}>({texts.index_include_tax_price})</Text>;
});
