import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { textStyles } from '#/kit/type';
import { useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';

/** Note on prices that include tax, in shops whose menu prices don't. */
export const TaxNote = observer(() => {
  const { shoppingBagStore: bags } = useStores();
  if (!bags.isShowUnIncludeTaxPrice) return null;
  return <Text style={textStyles.mark}>{menuTexts.includeTaxPrice}</Text>;
});
