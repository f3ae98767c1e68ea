import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Foot } from '#/kit/Foot';
import { textStyles, type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { clausesText, together } from '#/lang/phrases';
import { useLang, useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';
import { partyTexts } from '#/texts/party';
import type { Settling } from './Settling';
import type { RoomParts } from './view';

interface Props extends Pick<RoomParts, 'room' | 'shop'> {
  settling: Settling;
}

export const PayBar = observer(({ room, shop, settling }: Props) => {
  const texts = useLang('party');
  const { index_settle_accounts } = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const { totalPrice, minePrice, isMaster } = room;
  if (totalPrice <= 0) return null;
  // The menu shows prices without tax in Japan.
  const tax = bags.isShowUnIncludeTaxPrice && menuTexts.includeTaxPrice;
  const mine = together(texts.party_mine, bags.money(minePrice));
  return (
    <Foot style={styles.bar}>
      <View style={styles.words}>
        <View style={styles.amounts}>
          <Text style={textStyles.title}>{bags.money(totalPrice)}</Text>
          {minePrice ? (
            <Text style={textStyles.note}>{LangStore.template(partyTexts.ownShare, { mine })}</Text>
          ) : null}
        </View>
        <Text style={styles.tip}>{clausesText(tax, texts.party_pay_number_check)}</Text>
      </View>
      {isMaster && (
        <Button
          aria-disabled={!shop.isWithinLimit || shop.invalidGoodsList.length > 0}
          text={index_settle_accounts}
          style={styles.settle}
          onPress={settling.onClickSettlement}
        />
      )}
    </Foot>
  );
});

const styles = createStyles({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1 },
  amounts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 4 },
  tip: { ...type.note, color: colors.red },
  settle: { minWidth: 120 },
});
