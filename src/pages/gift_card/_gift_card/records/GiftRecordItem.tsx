import { Text, View } from 'react-native';
import { CardFace } from '#/components/giftCard/CardFace';
import { faceValue } from '#/components/giftCard/faceValue';
import { createStyles, textScale, u } from '#/framework/units';
import { Button } from '#/kit/Button';
import { type } from '#/kit/type';
import { Tappable } from '#/platform/Tappable';
import type { CardState } from './cardStates';
import { type Info, InfoLine } from './InfoLine';
import { cardPadding, StateTag } from './StateTag';

interface RowButton {
  text?: string;
  isMain?: boolean;
  onPress: () => void;
}

export interface GiftRecordRowConfig {
  card: { cardName: string; cardAmount?: string; imagePath: string };
  state?: CardState;
  info: Info[];
  buttons?: RowButton[];
  /** Makes the whole row tappable. */
  onPress?: () => void;
}

/** A card in a list of bought, sent or received cards. */
export const GiftRecordItem = (props: GiftRecordRowConfig) => {
  const { card, state, info, buttons, onPress } = props;
  const content = (
    <>
      <View style={styles.card}>
        <CardFace src={card.imagePath} style={styles.picture} />
        <View style={[styles.about, { minWidth: u(66) * textScale() }]}>
          <Text style={styles.name}>{card.cardName}</Text>
          <Text style={styles.amount}>{faceValue(card.cardAmount)}</Text>
        </View>
        {state && <StateTag state={state} />}
      </View>
      <View style={styles.info}>
        {info.map((line) => (
          <InfoLine key={line.label} {...line} />
        ))}
      </View>
      {buttons && (
        <View style={styles.buttons}>
          {buttons.map(({ isMain, ...button }) => (
            <Button key={button.text} {...button} size="small" kind={isMain ? 'main' : 'second'} />
          ))}
        </View>
      )}
    </>
  );
  if (!onPress) return <View style={styles.row}>{content}</View>;
  return (
    <Tappable role="link" style={styles.row} onPress={onPress}>
      {content}
    </Tappable>
  );
};

const styles = createStyles({
  row: {
    marginTop: 12,
    marginHorizontal: 16,
    padding: cardPadding,
    gap: 12,
    borderRadius: 12,
    backgroundColor: '#fff',
  },
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    alignItems: 'flex-start',
    gap: 12,
  },
  picture: { width: 96 },
  about: { flex: 1, gap: 4 },
  name: type.item,
  amount: { ...type.label, fontVariant: ['tabular-nums'] },
  info: { gap: 4 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 8 },
});
