import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { u } from '#/framework/units';
import type { ChoiceValue } from './choiceValue';
import { ItemChoice } from './ItemChoice';
import { ItemGoodsChoice } from './ItemGoodsChoice';

interface Props {
  type?: 'text' | 'goods';
  /** A new list clears the choice. */
  values?: ChoiceValue[];
  /** Ids of the entries that are chosen when the list appears. */
  first?: number[];
  /** Number of goods in a row. */
  column?: number;
  gravity?: 'center' | 'left' | 'right';
  pattern?: 'default' | 'grey';
  /** Receives all chosen entries in the order of the taps. A new handler clears the choice. */
  onChoice?: (chosen: ChoiceValue[]) => void;
}

const none: ChoiceValue[] = [];
const places = { center: 'center', left: 'flex-start', right: 'flex-end' } as const;

export function MultiChoiceList(props: Props) {
  const { type = 'text', values = none, column = 3, gravity = 'center' } = props;
  const { pattern = 'default', onChoice } = props;
  const [choice, setChoice] = useState({ values, positions: [] as number[] });
  const positions = choice.values === values ? choice.positions : [];
  const first = useRef(props.first ?? []);

  useEffect(() => {
    const chosen = first.current.map((id) => values.findIndex((entry) => entry.id === id));
    first.current = [];
    const known = chosen.filter((position) => position >= 0);
    setChoice({ values, positions: known });
    onChoice?.(known.flatMap((position) => values[position] ?? []));
  }, [values, onChoice]);

  const toggle = (position: number) => {
    const changed = positions.includes(position)
      ? positions.filter((other) => other !== position)
      : [...positions, position];
    setChoice({ values, positions: changed });
    onChoice?.(changed.flatMap((chosen) => values[chosen] ?? []));
  };

  const size = (u(375) - u(40 + 16 * (column - 1))) / column;
  return (
    <View
      style={[
        styles.list,
        { justifyContent: places[gravity], gap: type === 'goods' ? u(16) : u(10) },
      ]}
    >
      {values.map((entry, position) => {
        const item = {
          entry,
          isChosen: positions.includes(position),
          onPress: () => toggle(position),
        };
        return type === 'goods' ? (
          <ItemGoodsChoice key={entry.id} {...item} size={size} />
        ) : (
          <ItemChoice key={entry.id} {...item} isGrey={pattern === 'grey'} />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ list: { flexDirection: 'row', flexWrap: 'wrap' } });
