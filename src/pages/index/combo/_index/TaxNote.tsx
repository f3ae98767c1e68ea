import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { textStyles } from '#/kit/type';
import { useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';

/** Behind a price: where the menu's are without tax, those of a set hold it. */
export const TaxNote = observer(() => {
  const { shoppingBagStore: bags } = useStores();
  if (!bags.isShowUnIncludeTaxPrice) return null;
  return <Text style={textStyles.mark}>({menuTexts.includeTaxPrice})</Text>;
});
