import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { AdapterButton } from '#/kit/AdapterButton';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { useLang, useStores } from '#/store/context';
import type { Settling } from './Settling';
import type { RoomParts } from './view';

interface Props extends Pick<RoomParts, 'room' | 'shop'> {
  settling: Settling;
}

/** What it all costs; the master goes on from here. */
export const PayBar = observer(({ room, shop, settling }: Props) => {
  const texts = useLang('party');
  const { index_settle_accounts } = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const { totalPrice, minePrice, isMaster } = room;
  if (totalPrice <= 0) return null;
  const isReady = shop.isWithinLimit && !shop.invalidGoodsList.length;
  const mine = LangStore.template(texts.party_mine, { price: bags.money(minePrice) });
  return (
    <View style={styles.foot}>
      <View style={styles.bar}>
        <View style={styles.words}>
          <View style={styles.amounts}>
            <Text style={styles.total}>{bags.money(totalPrice)}</Text>
            {minePrice ? <Text style={styles.mine}>{mine}</Text> : null}
          </View>
          <Text style={styles.tip}>{texts.party_pay_number_check}</Text>
        </View>
        {isMaster && (
          <Tappable
            aria-disabled={!isReady}
            style={[styles.settle, !isReady && styles.waiting]}
            onPress={settling.onClickSettlement}
          >
            <Text numberOfLines={1} style={styles.settleText}>
              {index_settle_accounts}
            </Text>
          </Tappable>
        )}
      </View>
      <AdapterButton isOnlyEmpty />
    </View>
  );
});

const styles = createStyles({
  foot: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    zIndex: layers.bagBar,
    backgroundColor: '#fff',
    boxShadow: '0 -2px 10px rgba(0, 0, 0, 0.06)',
  },
  bar: {
    minHeight: 60,
    paddingHorizontal: 16,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
  },
  words: { flex: 1 },
  amounts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 4 },
  total: { fontSize: 20, lineHeight: 26, fontWeight: '600', color: colors.ink },
  mine: { fontSize: 12, lineHeight: 17, color: colors.text },
  tip: { fontSize: 11, lineHeight: 15, color: colors.red },
  settle: {
    minWidth: 112,
    height: 44,
    paddingHorizontal: 16,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  waiting: { backgroundColor: '#C2C2C2' },
  settleText: { fontSize: 16, fontWeight: '600', color: '#fff' },
});
