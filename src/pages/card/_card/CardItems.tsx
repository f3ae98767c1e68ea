import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { SavedCard } from '#/api/records/card';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { textStyles, type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface CardProps {
  item: SavedCard;
  /** Shows the button that removes the card. */
  show: boolean;
  delAction: (card: SavedCard) => void;
}

export const BankCardItem = observer(({ item, show, delAction }: CardProps) => {
  const texts = useLang('bank_card');
  return (
    <View style={styles.row}>
      <View style={[styles.tile, styles.card]}>
        <Text style={styles.brand}>{item.cardType.toUpperCase()}</Text>
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.number}>
          {item.maskedAccountNumber}
        </Text>
      </View>
      {show && (
        <Tappable style={styles.remove} onPress={() => delAction(item)}>
          <Text style={styles.removeText}>{texts.bank_card_unbind}</Text>
        </Tappable>
      )}
    </View>
  );
});

export const AddCardItem = observer(({ addAction }: { addAction: () => void }) => {
  const texts = useLang('bank_card');
  return (
    <Tappable style={[styles.tile, styles.add]} onPress={addAction}>
      <Icon src="/img/my/add.png" style={styles.plus} />
      <Text style={textStyles.label}>{texts.bank_card_add}</Text>
    </Tappable>
  );
});

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', marginBottom: 12 },
  tile: { height: 120, borderRadius: 12 },
  card: { flex: 1, padding: 20, justifyContent: 'space-between', backgroundColor: '#3A5A86' },
  brand: { ...type.item, color: '#fff' },
  number: { ...type.title, fontVariant: ['tabular-nums'], color: '#fff' },
  remove: { width: 84, height: 120, alignItems: 'center', justifyContent: 'center' },
  removeText: { ...type.label, color: colors.red },
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.quiet,
    backgroundColor: '#fff',
  },
  plus: { width: 20, height: 20 },
});
