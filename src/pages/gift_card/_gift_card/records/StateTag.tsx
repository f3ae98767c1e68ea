import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';
import type { CardState } from './cardStates';

/** Padding of the card around the tag. The tag extends to the card's right edge. */
export const cardPadding = 16;

export const StateTag = observer(({ state }: { state: CardState }) => {
  const texts = useLang('vopp');
  const { text, color, ground: backgroundColor } = state;
  return <Text style={[styles.tag, { color, backgroundColor }]}>{texts[text]}</Text>;
});

const styles = createStyles({
  tag: {
    ...type.note,
    marginRight: -cardPadding,
    paddingVertical: 3,
    paddingLeft: 10,
    paddingRight: cardPadding,
    borderTopLeftRadius: 12,
    borderBottomLeftRadius: 12,
  },
});
