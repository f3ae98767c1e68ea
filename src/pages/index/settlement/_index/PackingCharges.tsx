import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { SquareTag } from '#/kit/SquareTag';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

/** Whether the bag that keeps drinks cool is wanted, for pickup and for delivery. */
type PackingChoice = Record<'store' | 'take_out', boolean>;

interface Props {
  selectMode?: keyof PackingChoice;
  selectPack: PackingChoice;
  /** Finished, with its currency. */
  packPrice: string;
  onClick: (selectPack: PackingChoice) => void;
}

export const PackingCharges = observer((props: Props) => {
  const { selectMode = 'store', selectPack, packPrice, onClick } = props;
  const texts = useLang('settlement');
  const isChosen = selectPack[selectMode];
  return (
    <Tappable
      role="checkbox"
      aria-checked={isChosen}
      style={styles.row}
      onPress={() => onClick({ ...selectPack, [selectMode]: !isChosen })}
    >
      <View style={styles.about}>
        <View style={styles.head}>
          <Text style={styles.title}>{texts.sett_box_fee}</Text>
          <SquareTag word={texts.sett_box_fee_tag} bgColor={colors.gold} />
        </View>
        <Text style={styles.tip}>{texts.sett_box_fee_tip1}</Text>
      </View>
      <Text style={styles.price}>{packPrice}</Text>
      <Icon
        src={`/img/common/${isChosen ? 'round_black_ok' : 'gouxuankuang'}.png`}
        style={styles.tick}
      />
    </Tappable>
  );
});

const styles = createStyles({
  row: { minHeight: 56, paddingVertical: 8, flexDirection: 'row', alignItems: 'center', gap: 8 },
  about: { flex: 1, gap: 2 },
  head: { flexDirection: 'row', alignItems: 'center' },
  title: { fontSize: 14, lineHeight: 20, color: colors.ink },
  tip: { fontSize: 12, lineHeight: 17, color: colors.link },
  price: { fontSize: 14, fontVariant: ['tabular-nums'], color: colors.ink },
  tick: { width: 20, height: 20 },
});
